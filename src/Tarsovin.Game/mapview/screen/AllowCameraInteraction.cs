namespace vantor.engine;

/// <summary>
/// Marks a widget, with what is in it, over which the wheel and the screen's edges still move the map.
/// </summary>
public class AllowCameraInteraction : Component;
