namespace vantor.engine;

/// <summary>
/// Keeps a full-screen widget away from the notches of a device. Insets are in the order top, right, bottom, left.
/// </summary>
public class SafeArea : Component
{
    const int Top = 0;
    const int Right = 1;
    const int Bottom = 2;
    const int Left = 3;

    /// <summary>The offset of the safe area's centre from the screen's, in pixels.</summary>
    public static Vector3 centerOffset;

    /// <summary>A factor for the inset of each side.</summary>
    public float[] antiApple = [1, 1, 1, 1];
    public float[] lastKnownInsets = new float[4];

    /// <summary>The widget's size minus its parent's: negative if it has margins.</summary>
    public Vector2 initialSizeDelta;

    bool wasLandscape;

    public Widget rectTransform
    {
        get => field ??= Need<Widget>();
        set;
    }

    public Canvas canvas
    {
        get => field ??= GetInParents<Canvas>() ?? throw Unset.Link();
        set;
    }

    static bool IsLandscape => Display.Width >= Display.Height;

    public static float[] GetInsets()
    {
        if (!App.sharedSettings.androidInsets)
            return new float[4];
        float[] insets = NativeTools.GetSafeArea();
        insets[Right] = insets[Left] = MathF.Max(insets[Right], insets[Left]);
        return insets;
    }

    public static bool HasNotch(float[] insets) => insets.Any(inset => inset != 0);

    /// <summary>In pixels; null if the screen has no notch or the player's setting ignores it.</summary>
    public Rect? GetSafeArea()
    {
        float[] insets = GetInsets();
        if (!HasNotch(insets))
            return null;
        Log.Info(
            "Screen size: {0}x{1} with insets [{2}, {3}, {4}, {5}]",
            Display.Width,
            Display.Height,
            insets[Top],
            insets[Right],
            insets[Bottom],
            insets[Left]
        );

        var alreadyClear = -initialSizeDelta * rectTransform.Pivot;
        Vector2 Corner(int across, int upright) =>
            Vector2.Max(
                new Vector2(insets[across] * antiApple[across], insets[upright] * antiApple[upright]) - alreadyClear,
                Vector2.Zero
            );
        return Rect.FromCorners(Corner(Left, Bottom), Display.Size - Corner(Right, Top));
    }

    public void ApplySafeArea()
    {
        if (GetSafeArea() is not { } area)
            return;
        lastKnownInsets = GetInsets();
        centerOffset = (area.Center - Display.Size / 2).ToVector3();
        var pixels = canvas.ScreenRect.Size;
        rectTransform.Anchor(area.Min / pixels, area.Max / pixels);
    }

    public void UnapplySafeArea() => rectTransform.Anchor(Vector2.Zero, Vector2.One);

    protected override void WhenCreated()
    {
        Fit();
        Log.Verbose(
            "Safe area applied to rectTransform '{0}' with parent '{1}'",
            rectTransform.Name,
            rectTransform.Parent?.Name
        );
    }

    protected override void WhenStarted() => Fit();

    protected override void EachFrame()
    {
        if (wasLandscape == IsLandscape)
            return;
        ApplySafeArea();
        wasLandscape = IsLandscape;
    }

    void Fit()
    {
        wasLandscape = IsLandscape;
        var margin = rectTransform.Margin;
        initialSizeDelta = -new Vector2(margin.Left + margin.Right, margin.Top + margin.Bottom);
        ApplySafeArea();
    }
}
