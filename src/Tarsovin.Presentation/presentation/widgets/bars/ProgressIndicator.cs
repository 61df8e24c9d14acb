namespace vantor.ui;

/// <summary>
/// A bar that shows a value in a range. It can also show an expected change, a benchmark and a label.
/// </summary>
public class ProgressIndicator : Component, Serializable
{
    public float min;
    public float max = 100;
    public float fillValue = 50;

    /// <summary>An expected change of the benchmark, or if there is none, of the value.</summary>
    public float previewValue;
    public float benchmarkValue;

    /// <summary>Whether the preview gets the bar's fill mode. To hide it, use <see cref="ShowPreview"/>.</summary>
    public bool displayPreview = true;
    public required Image progress;

    /// <summary>Drawn over <see cref="progress"/>. Shows how far the value exceeds the range.</summary>
    public Image? surplus;

    /// <summary>Drawn behind <see cref="progress"/>.</summary>
    public Image? preview;

    /// <summary>Its width shows the benchmark.</summary>
    public Image? benchmark;

    /// <summary>Shows the part by which a negative preview reduces the benchmark.</summary>
    public Image? benchmarkDeduction;
    public Label? valueLabel;

    /// <summary>An arrow at the expected value. Its centre is positioned relative to the start of the bar.</summary>
    public Image? chevron;
    public string format = Locale.T("Stability: {0:F2}");
    public Rounding labelRounding = Rounding.normal;

    /// <summary>The factor from the bar's value to the one on the label.</summary>
    public float labelScale = 1;

    FillMode? chosenMethod;

    public enum Rounding
    {
        normal,
        floor,

        /// <summary>
        /// Rounds to the nearest value, but never up to 100%, because that would look like a victory.
        /// </summary>
        shortOfFull,
    }

    /// <summary>If it was not set, the fill mode of <see cref="progress"/>.</summary>
    public FillMode fillMethod
    {
        get => chosenMethod ?? progress.FillMode;
        set => chosenMethod = value;
    }

    public float FillValue => fillValue;

    float LabelValue =>
        labelRounding switch
        {
            Rounding.floor => MathF.Floor(fillValue),
            Rounding.shortOfFull => max * ShortOfFull(fillValue / max),
            _ => fillValue,
        };

    /// <summary>Lowers a fraction that is just below 1, so that it is not rounded up to 100%.</summary>
    /// <param name="decimals">The decimals with which the percentage is shown.</param>
    public static float ShortOfFull(float fraction, int decimals = 0) =>
        fraction < 1 ? MathF.Min(fraction, 1 - MathF.Pow(10, -2 - decimals)) : fraction;

    /// <summary>Attaches a new indicator to the bar, with the value 0, and returns it.</summary>
    public static ProgressIndicator On(Image bar, float max = 100) =>
        bar.Attach(
            new ProgressIndicator
            {
                progress = bar,
                max = max,
                fillValue = 0,
            }
        );

    public static float GetFill(float value, float min, float max) =>
        max == min ? 0 : (Maths.Clamp(value, min, max) - min) / (max - min);

    public float GetFill(float value) => GetFill(value, min, max);

    public void SetValue(float value) => SetValue(value, previewValue, min, max);

    public void SetValue(float value, float previewValue) => SetValue(value, previewValue, min, max);

    public void SetValue(float value, float min, float max) => SetValue(value, previewValue, min, max);

    public void SetValue(float value, float previewValue, float min, float max)
    {
        fillValue = value;
        this.previewValue = previewValue;
        this.min = min;
        this.max = max;
        Draw();
    }

    public void SetPreviewValue(float previewValue) => SetValue(fillValue, previewValue);

    public void SetBenchmark(float value)
    {
        benchmarkValue = value;
        Draw();
    }

    public void Limit(float min, float max) => SetValue(fillValue, min, max);

    /// <summary>Refuses a format that has no placeholder. This is only a rough check.</summary>
    public void SetFormat(string format)
    {
        if (format.Contains("{0") || format.Contains('}'))
            this.format = format;
        else
            Log.Warning("Please provide a valid format");
    }

    public void ShowValueLabel(bool show) => valueLabel?.Active = show;

    public void ShowPreview(bool show)
    {
        if (preview != null)
            preview.Active = show;
        else if (show)
            Log.Warning(
                "Cannot show preview for progres indicator '{0}' if it's not linked.",
                Utils.GetSceneObjectPath(this)
            );
    }

    public void SetFillValueColor(Color color) => progress.Color = color;

    public void SetFillAlpha(float alpha) => SetAlpha(progress, alpha);

    public void SetPreviewAlpha(float alpha) => SetAlpha(preview, alpha);

    public void SetBenchmarkAlpha(float alpha) => SetAlpha(benchmark, alpha);

    public void SetBenchmarkDeductionAlpha(float alpha) => SetAlpha(benchmarkDeduction, alpha);

    public void SetAlphaAll(float alpha)
    {
        SetFillAlpha(alpha);
        SetPreviewAlpha(alpha);
        SetBenchmarkAlpha(alpha);
        SetBenchmarkDeductionAlpha(alpha);
    }

    public void Init()
    {
        preview?.Active = true;
        if (displayPreview)
            preview?.FillMode = fillMethod;
        progress.FillMode = fillMethod;
        benchmarkDeduction?.FillMode = fillMethod switch
        {
            FillMode.FromLeft => FillMode.FromRight,
            FillMode.FromBottom => FillMode.FromTop,
            _ => fillMethod,
        };
    }

    public void Draw()
    {
        float shown = fillValue;
        benchmark?.Width = GetFill(benchmarkValue) * progress.Size.X;
        if (preview is { Active: true } && benchmark != null)
            PreviewBenchmark(preview);
        else if (preview is { Active: true })
            shown = PreviewValue(preview);
        progress.FillAmount = GetFill(shown);
        surplus?.FillAmount = GetFill(shown - max + min);
        valueLabel?.Text = Locale.Text(format, labelScale * LabelValue);
    }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Serialize(ref fillValue).Serialize(ref previewValue).Serialize(ref benchmarkValue);
        if (phase == Phase.Loading)
            Draw();
    }

    protected override void WhenCreated()
    {
        Init();
        Draw();
        chevron?.Active = false;
    }

    static void SetAlpha(Image? image, float alpha) => image?.Color = image.Color.WithAlpha(alpha);

    void PreviewBenchmark(Image preview)
    {
        float total = benchmarkValue + previewValue;
        bool isLoss = benchmarkValue > 0 && total < benchmarkValue;
        benchmarkDeduction?.FillAmount = isLoss ? GetFill(benchmarkValue - total) : 0;
        preview.FillAmount = isLoss ? 0 : GetFill(total);
    }

    /// <summary>
    /// Returns the value for the main bar. If the value will decrease, but stay above 0, the main bar shows the lower
    /// value, and the preview behind it the current one.
    /// </summary>
    float PreviewValue(Image preview)
    {
        float total = fillValue + previewValue;
        if (chevron != null)
            PlaceChevron(chevron, total);
        bool isLoss = total < fillValue && total > 0;
        preview.FillAmount = GetFill(isLoss ? fillValue : total);
        return isLoss ? total : fillValue;
    }

    void PlaceChevron(Image chevron, float total)
    {
        chevron.Active = previewValue != 0;
        if (!chevron.Active)
            return;
        float direction = MathF.Sign(previewValue);
        float half = chevron.Size.X / 2;
        float length = progress.Size.X;
        float x = length * (total - min) / (max - min) - direction * half;
        chevron.Scale = new Vector3(direction, 1, 1);
        chevron.At(Label.ReadingDirection * Maths.Clamp(x, half, length - half), 0);
    }
}
