/*
 * Checks the slider every frame and redraws the histogram only when its value differs from the one
 * last drawn, or once when force is set.
 */
namespace vantor.game;

/// <summary>Draws a histogram of the normal distribution. A slider changes its standard deviation.</summary>
public class RandNormalTest : Component
{
    const string LineName = "Normal";

    public required LineGraph graph;
    public required Slider varianceSlider;
    public required Label varianceLabel;
    public int max = 100;
    public int sampleSize = 10000;
    public bool force;

    /// <summary>The standard deviation that the graph shows.</summary>
    float prev = -1;

    protected override void EachFrame()
    {
        varianceLabel.Text = $"Variance: {varianceSlider.Value}";
        // Since prev starts at -1, below the slider's minimum of 1 in Trials, the first frame
        // always draws.
        if (varianceSlider.Value == prev && !force)
            return;
        (force, prev) = (false, varianceSlider.Value);
        // Lines are removed by name, so the old one goes before its namesake is added.
        if (graph.lines.Count > 0)
            graph.RemoveLine(LineName);

        var buckets = new int[max];
        // The cast drops the fraction, and Min puts draws of max or more into the last bucket: 100
        // is counted in bucket 99.
        for (int i = 0; i < sampleSize; i++)
            buckets[Math.Min((int)Rand.Norm(0, max, prev), max - 1)]++;
        var line = new Line(0, buckets.Max(), 2, Color.Black, LineName, 0, fill: false);
        line.AddPoints(buckets.ToList());
        graph.Add(line);
    }
}
