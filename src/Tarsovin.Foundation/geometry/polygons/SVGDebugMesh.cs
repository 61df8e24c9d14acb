namespace com.vantorstudios.foundation;

/// <summary>Marks a node that shows an imported drawing.</summary>
public class SVGDebugMesh : Component;
