namespace vantor.ui;

/// <summary>Lists the names of a graph's lines, each in the colour of its line.</summary>
public class LineGraphLegend : Component
{
    public readonly Dictionary<string, Label> data = [];

    public LineGraphLegend() => Flow().Named("LineGraphLegend").Gap(8).With(this);

    /// <summary>Adds a name, or updates its entry if it is already listed.</summary>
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
