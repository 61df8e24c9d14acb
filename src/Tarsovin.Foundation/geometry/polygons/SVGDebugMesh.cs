namespace com.vantorstudios.foundation;

/// <summary>Marks a node that shows an imported SVG drawing. Not used.</summary>
public class SVGDebugMesh : Component;
