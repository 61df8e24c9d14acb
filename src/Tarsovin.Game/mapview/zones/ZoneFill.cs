namespace vantor.game;

/// <summary>Marks the node that fills a zone's area.</summary>
public class ZoneFill : Component;
