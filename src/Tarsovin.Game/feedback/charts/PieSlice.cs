namespace vantor.ui;

/// <summary>
/// One slice of a <see cref="PieChart"/>: a disc of the chart's size that is rotated to the slice's start and filled
/// only up to its end.
/// </summary>
public class PieSlice : Component
{
    public readonly Widget rect;
    public readonly Image gfx;
    public readonly Image icon;
    public readonly Label percentage;

    /// <summary>Has no effect, because the slice is drawn without a shader.</summary>
    public readonly ShaderMaterial mat = new ShaderMaterial("pie slice").Set("_Offset", new Vector2(0.5f));
    public string id = "";
    public float value;
    public bool displayIcon = true;

    public PieSlice() =>
        rect = new Widget(
            gfx = new Wedge().At(0, 0).Pivot(0.5f, 0.5f),
            icon = new Image().Size(24).At(0, 0).Inactive(),
            percentage = Theme.Text().Bold().Outlined().Color(Theme.Cream).At(0, 0)
        )
            .At(0, 0)
            .With(this);

    public Color color
    {
        get => gfx.Color;
        set => mat.Set("_Color", gfx.Color = value);
    }

    public void Init(string id, float value, Color color, Vector2 size)
    {
        this.id = id;
        this.value = value;
        this.color = color;
        rect.Size = gfx.Size = size;
    }

    /// <param name="angle">Where the slice starts, in degrees anticlockwise from the top.</param>
    public void Draw(PieChart chart, float angle, Vector2 size, int index)
    {
        gfx.Angle = angle;
        gfx.Position = gfx.Position.WithZ(index);
        var across = Vector2.UnitX.Rotated(angle);
        mat.Set("_RotMatX", across).Set("_RotMatY", new Vector2(-across.Y, across.X));
        rect.Size = gfx.Size = size;

        float share = gfx.FillAmount = chart.ShareOf(this);
        icon.Active = displayIcon && 360 * share > chart.iconHideAngle;
        percentage.Active = share >= chart.textHidePercentage;

        // Labels lie on the slice's centre line. If one slice fills the whole pie, they lie above the centre.
        var middle = Vector2.UnitY.Rotated(share < 1 ? angle - 180 * share : angle) * size.Y / 2;
        if (displayIcon)
            icon.Position = (middle * chart.iconRadius).ToVector3(0);
        percentage.Position = (middle * chart.percentageTextRadius).ToVector3(0);
        percentage.Text = Locale.Percent(share);
    }

    sealed class Wedge : Image
    {
        protected override void Paint(Painter painter) =>
            painter.Pie(Rect.Center, MathF.Min(Size.X, Size.Y) / 2, Color, FillAmount);
    }
}
