namespace vantor.ui;

/// <summary>Lists a graph's lines by name, each in its colour.</summary>
public class LineGraphLegend : Component
{
    public readonly Dictionary<string, Label> data = [];

    public LineGraphLegend() => Flow().Named("LineGraphLegend").Gap(16).With(this);

    /// <summary>A name that is listed already keeps its entry.</summary>
    public void Add(string id, Color color)
    {
        if (!data.TryGetValue(id, out var entry))
            data[id] = entry = Node.Add(Theme.Caption().Named("LineGraphLegendText"));
        entry.Text = id;
        entry.Color = color;
    }

    public void UpdateEntry(string id, float value) => data.GetValueOrDefault(id)?.Text = $"{id}\t{value}";
}
