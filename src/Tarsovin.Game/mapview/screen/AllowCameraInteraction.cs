namespace vantor.engine;

/// <summary>
/// Marks a widget. While the pointer is over it or its children, the wheel and the screen's edges still move the map.
/// </summary>
public class AllowCameraInteraction : Component;
