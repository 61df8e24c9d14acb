/*
 * Keeps figures and their widgets in two dictionaries under the same names. SetData only stores a
 * figure; DrawGraph then finds the maximum and creates or resizes the bars, so it has to run after
 * the data changes. PurgeData drops a name from both dictionaries.
 */
namespace vantor.ui;

/// <summary>Shows named durations as horizontal bars, scaled to the longest one.</summary>
public class BarChart : Component
{
    public readonly Widget rect;

    /// <summary>The debug window updates the chart only while this node is active.</summary>
    public Node parent;
    /// <summary>
    /// Called once for each new name, so a replacement affects only bars added later.
    /// </summary>
    public Func<Bar> template = () => new();
    public readonly Dictionary<string, Bar> bars = [];

    /// <summary>The length of the longest bar.</summary>
    public float chartWidth;

    public BarChart() => parent = rect = Column().Named("BarChart").Width(200).Gap(4).AlignLeft().With(this);

    public Dictionary<string, float> values { get; set; } = [];

    public float maxValue { get; set; }

    public void SetData(string name, float value) => values[name] = value;

    /// <summary>Removes every name that is not listed.</summary>
    public void PurgeData(List<string> keep)
    {
        // The union also covers names that have a value but no bar yet. ToList fixes the selection
        // before the loop removes from both dictionaries.
        foreach (string name in values.Keys.Union(bars.Keys).Except(keep).ToList())
        {
            values.Remove(name);
            if (bars.Remove(name, out var bar))
                bar.Node.Destroy();
        }
    }

    /// <summary>
    /// The appended 0 keeps Max from throwing when there are no values, and the result from being
    /// negative.
    /// </summary>
    public void CalculateMaxValue() => maxValue = values.Values.Append(0).Max();

    public void DrawGraph()
    {
        // Existing bars stay as they are.
        if (values.Count == 0)
            return;
        CalculateMaxValue();
        UpdateGraph();
    }

    public void UpdateGraph()
    {
        foreach (var (name, value) in values)
        {
            if (bars.TryGetValue(name, out var bar))
                UpdateBar(bar, value);
            else
                AddBar(name, value);
        }
    }

    public void UpdateBar(Bar bar, float value)
    {
        // With a maximum of 8 and a chartWidth of 400, a value of 2 gives 100. The check avoids
        // dividing by zero.
        bar.SetWidth(maxValue > 0 ? value / maxValue * chartWidth : 0);
        bar.SetValue(value);
    }

    public void AddBar(string name, float value)
    {
        var bar = bars[name] = template();
        rect.Add(bar.Node);
        bar.SetTitle(name);
        // Chosen only here, so a bar keeps its colour through later updates.
        bar.SetColor(Rand.Default.RandomColor(-1, 1, 0.8f));
        UpdateBar(bar, value);
    }

    /// <summary>
    /// Measured once; later changes of size don't rescale the bars.
    /// </summary>
    protected override void WhenCreated() => chartWidth = 2 * rect.Size.X;
}

public class Bar : Component
{
    public readonly Box image;
    public readonly Label title;
    public readonly Label value;

    public Bar() =>
        new Widget(
            image = new Box().Rounded(4).Size(0, 24).Anchor(Anchor.Left),
            Row(title = Theme.Caption().Color(Tone.Text), value = Theme.Caption().Color(Tone.Text))
                .Gap(16)
                .Width(384)
                .Anchor(Anchor.Left, 8)
        )
            .Named("Bar")
            .Height(24)
            .With(this);

    public Widget imageTransform => image;

    public void SetTitle(string text) => title.Text = text;

    public void SetValue(float milliseconds) => value.Text = $"{milliseconds:0.000}ms";

    public void SetColor(Color color) => image.Color = color;

    /// <summary>
    /// A negative value gets no bar, though its label still shows it.
    /// </summary>
    public void SetWidth(float width) => image.Width = MathF.Max(width, 0);
}
