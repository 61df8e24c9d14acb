namespace vantor.game;

/// <summary>A convoy's badge on the desktop map.</summary>
public class ConvoyTokenHandle : TokenHandle
{
    public ConvoyUnit? template;

    public ZoneController? destination { get; set; }
}
