namespace vantor.ui;

/// <summary>The touch front end's clock.</summary>
public class Clock2D : Clock;
