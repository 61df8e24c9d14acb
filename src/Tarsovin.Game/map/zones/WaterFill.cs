namespace vantor.game;

/// <summary>A marker for the node that draws a water body's surface. No map uses it.</summary>
public class WaterFill : Component;
