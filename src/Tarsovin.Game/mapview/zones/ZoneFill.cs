namespace vantor.game;

/// <summary>Marks a zone's fill.</summary>
public class ZoneFill : Component;
