namespace Tarsovin.Tools;

/// <summary>The land of a map before anyone has drawn a border on it.</summary>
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
