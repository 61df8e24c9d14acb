namespace com.vantorstudios.foundation;

/// <summary>Marks a node that shows an imported SVG drawing.</summary>
public class SVGDebugMesh : Component;
