namespace vantor.game;

/// <summary>A convoy's badge on the desktop map.</summary>
public class ConvoyTokenHandle(HandleFace face) : TokenHandle(face)
{
    public ConvoyUnit? template;

    public ZoneController? destination { get; set; }
}
