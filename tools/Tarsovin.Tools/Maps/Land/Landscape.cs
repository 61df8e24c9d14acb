namespace Tarsovin.Tools;

/// <summary>The natural land of a map, without zones and roads.</summary>
public sealed class Landscape
{
    public MapSource Source { get; }
    public Waterways Water { get; }
    public Relief Relief { get; }
    public Streams Streams { get; }

    public Landscape(MapSource source)
    {
        Source = source;
        Water = new Waterways(source);
        Relief = new Relief(source, Water);
        Streams = new Streams(source, Relief, Water);
    }
}
