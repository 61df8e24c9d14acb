namespace vantor.ui;

/// <summary>Lists a graph's lines by name, each in its colour.</summary>
public class LineGraphLegend : Component
{
    public readonly Dictionary<string, Label> data = [];

    public LineGraphLegend() => Flow().Named("LineGraphLegend").Gap(8).With(this);

    /// <summary>A name that is listed already keeps its entry.</summary>
    public void Add(string id, Color color, bool isDashed = false, string? english = null)
    {
        if (!data.TryGetValue(id, out var entry))
        {
            var sample = new StrokeSample();
            sample.Show(color, isDashed);
            data[id] = entry = Theme.Caption().Named("LineGraphLegendText");
            Node.Add(Row(sample, entry).Gap(4).AlignMiddle());
        }
        entry.Text = id;
        entry.English = english;
        entry.Color = color;
    }

    public void UpdateEntry(string id, float value) => data.GetValueOrDefault(id)?.Text = $"{id}\t{value}";
}
