namespace vantor.engine;

/// <summary>
/// Dims the screen except for up to two holes, which follow their targets. Clicks can pass through the holes.
/// </summary>
public class Cloak : Widget
{
    public delegate void Event();

    readonly Fader cloakFader;
    Func<Rect>[] holes = [];
    bool blocksHoles;
    float alpha = 0.55f;

    /// <summary>Additional space around each new hole: top, right, bottom, left.</summary>
    public float[]? padding;

    public Cloak()
    {
        this.Fill(0).OnClick(OnClick);
        cloakFader = new Fader(this, Fader.Hidden);
    }

    public event Event? OnPanelClick;

    /// <summary>In screen pixels.</summary>
    public Rect[] Holes => [.. OpenHoles.Select(hole => Rect.FromCorners(ToScreen(hole.Min), ToScreen(hole.Max)))];

    // While a target is hidden, it has no hole.
    IEnumerable<Rect> OpenHoles => holes.Select(hole => hole()).Where(hole => hole.Width > 0);

    public void Show()
    {
        cloakFader.FadeIn();

        // A widget with opacity 0 lets clicks through. Start slightly above 0, so that no click can open a window in
        // the first frame.
        Opacity = MathF.Max(Opacity, 0.01f);
    }

    public void Hide() => cloakFader.FadeOut();

    public void SetAlpha(float alpha) => this.alpha = alpha;

    public void SetPadding(float[]? padding) => this.padding = padding;

    public void OnClick() => OnPanelClick?.Invoke();

    /// <summary>Closes all holes.</summary>
    public void Fill() => SetHoles(blockClickEvents: false);

    /// <summary>Creates a hole around a widget or a zone.</summary>
    public void Encase(Node subject, bool blockClickEvents = false) => SetHoles(blockClickEvents, HoleAround(subject));

    public void Encase(Node first, Node second) =>
        SetHoles(blockClickEvents: false, HoleAround(first), HoleAround(second));

    /// <summary>Creates a square hole at a point, in the cloak's coordinates.</summary>
    public void Encase(Vector2 point, float size) =>
        SetHoles(blockClickEvents: false, Padded(() => Rect.Around(point, new(size))));

    /// <summary>Creates one hole around both targets.</summary>
    public void EncaseFully(Node first, Node second, bool blockClickEvents = false)
    {
        var (a, b) = (HoleAround(first), HoleAround(second));
        SetHoles(blockClickEvents, () => a().Including(b().Min).Including(b().Max));
    }

    protected override bool Covers(Vector2 point) => blocksHoles || !OpenHoles.Any(hole => hole.Contains(point));

    protected override void Paint(Painter painter)
    {
        Rect[] open = [.. OpenHoles];
        int saved = painter.ClipOut(open, Theme.PanelCorner);
        painter.Box(Rect, Color.Black.WithAlpha(alpha));
        painter.Unclip(saved);
        foreach (var hole in open)
            painter.Border(hole.Inflated(2), Theme.Gold, 3, Theme.PanelCorner);
    }

    protected override void WhenDestroyed() => cloakFader.Destroy();

    void SetHoles(bool blockClickEvents, params Func<Rect>[] shapes) =>
        (blocksHoles, holes) = (blockClickEvents, shapes);

    static bool IsSeen(Node subject)
    {
        if (!subject.Exists() || !subject.IsLive)
            return false;
        for (Node? node = subject; node != null; node = node.Parent)
            if (node is Widget { Opacity: <= 0 })
                return false;
        return true;
    }

    Func<Rect> HoleAround(Node subject)
    {
        var hole = Padded(() =>
        {
            var shape = ScreenShapes.Of(subject).Within(this);
            return FrontEnd.IsTouch
                ? Rect.Around(shape.Center, Vector2.Max(shape.Size, new(Interface.MinTouchSize)))
                : shape;
        });
        return () => IsSeen(subject) ? hole() : default;
    }

    Func<Rect> Padded(Func<Rect> hole) =>
        padding is [var top, var right, var bottom, var left]
            ? () => Rect.FromCorners(hole().Min - new Vector2(left, bottom), hole().Max + new Vector2(right, top))
            : hole;
}
