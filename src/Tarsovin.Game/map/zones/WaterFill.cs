namespace vantor.game;

/// <summary>Marks the node that draws a water body's surface.</summary>
public class WaterFill : Component;
