namespace vantor.game;

public class ConvoyTokenHandle : TokenHandle
{
    public ConvoyUnit? template;

    public ZoneController? destination { get; set; }
}
