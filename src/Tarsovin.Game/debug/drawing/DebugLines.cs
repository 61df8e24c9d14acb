namespace vantor.engine;

/// <summary>
/// Draws lines and texts over the map, in map units. They remain until their key is cleared. Any code may call this; if
/// there is no such component in the scene, it only logs.
/// </summary>
public partial class DebugLines : Component
{
    public delegate void Event(DebugLines lines);

    const float BubbleFadeRate = 0.4f;
    const float BubbleRise = 30;

    static readonly Dictionary<string, EnableBundles<Lines2D.LineBundle>> permalines = [];
    static readonly Dictionary<string, EnableBundles<TextBundle>> permatexts = [];
    static readonly List<TextBundle> textbubbles = [];

    public Lines2D? lines2d;
    public float fontScale = 1;
    public int defaultFontSize = 11;
    public int maxFontSize = 32;

    /// <summary>
    /// The game also creates bubbles when nobody is debugging. They are visible only after one of the
    /// <see cref="DebugKeys"/> has been used.
    /// </summary>
    public bool showsBubbles;

    int fontsize;

    public event Event? OnChange;

    public static DebugLines? sharedInstance { get; private set; }

    /// <summary>A factor for the width of every line, and for the size of arrowheads, circles and squares.</summary>
    public static float scale => sharedInstance?.lines2d?.thickness ?? 1;

    /// <summary>Without a key, the line is shown for one frame.</summary>
    public static void DrawLine(string? key, Vector2 from, Vector2 to, Color? color = null, float thickness = 2)
    {
        if (sharedInstance?.lines2d is not { } renderer)
        {
            Log.Error("Drawing DebugLine with key: '{0}' without adding DebugLines instance to scene.", key);
            return;
        }
        var line = renderer.MakeBundle(from, to, color ?? Color.Black, thickness);
        if (string.IsNullOrEmpty(key))
            renderer.DrawBundle(line);
        else
            Store(permalines, key, line);
    }

    public static void DrawLine(Vector2 from, Vector2 to, Color? color = null, float thickness = 2)
    {
        if (sharedInstance?.lines2d is { } renderer)
            renderer.DrawLine(from, to, color ?? Color.Black, thickness);
        else
            Log.Error("Drawing DebugLine without adding instance to scene.");
    }

    public static void DrawText(string key, string value, Vector2 position, Color? color = null, float fontscale = 1)
    {
        if (sharedInstance != null)
            Store(permatexts, key, new(value, color ?? Color.Red, position, fontscale, -1));
        else
            Log.Error("Drawing DebugString with key: '{0}' without adding DebugLines instance to scene.", key);
    }

    /// <summary>
    /// Shows a text for <paramref name="ttl"/> seconds, not counting pauses. It then rises and fades out.
    /// </summary>
    public static void DrawBubble(string text, Vector2 position, Color color, float ttl = 0.5f)
    {
        if (sharedInstance != null)
            textbubbles.Add(new(text, color, position, 1, Simulator.realtimeSinceStartup + ttl));
        else
            Log.Error("Drawing bubble with text: '{0}' without adding DebugLines instance to scene.", text);
    }

    public static void Clear(string key, bool textOnly = false, bool linesOnly = false)
    {
        if (!textOnly)
            permalines.Remove(key);
        if (!linesOnly)
            permatexts.Remove(key);
        sharedInstance?.OnChange?.Invoke(sharedInstance);
    }

    public static void Clear(bool textOnly = false, bool linesOnly = false)
    {
        if (!textOnly)
            permalines.Clear();
        if (!linesOnly)
        {
            permatexts.Clear();
            textbubbles.Clear();
        }
        sharedInstance?.OnChange?.Invoke(sharedInstance);
    }

    protected override void WhenCreated()
    {
        if (lines2d != null)
            sharedInstance = this;
        else
            Log.Error("The DebugLines instance is not linked against a Line2D renderer in the editor.");
        fontsize = (int)Utils.ScaleWithDPI(defaultFontSize, maxFontSize);
        Node.Add(Theme.Canvas(Theme.Order.MapPins, new Drawing((painter, _) => PaintTexts(painter)).Fill()));
    }

    protected override void LateFrame()
    {
        textbubbles.RemoveAll(static bubble => bubble.Faded > 1);
        foreach (var entry in permalines.Values)
            if (entry.enabled && lines2d != null)
                entry.bundles.ForEach(lines2d.DrawBundle);
    }

    protected override void WhenDestroyed()
    {
        Log.Info("Destroying DebugLines. Also clearing all drawn lines and text.");
        Clear();
        lines2d?.Destroy();
        if (sharedInstance == this)
            sharedInstance = null;
    }

    static void Store<T>(Dictionary<string, EnableBundles<T>> store, string key, T bundle)
    {
        store.TryAdd(key, new());
        store[key].bundles.Add(bundle);
        sharedInstance?.OnChange?.Invoke(sharedInstance);
    }

    void PaintTexts(Painter painter)
    {
        foreach (var entry in permatexts.Values)
            if (entry.enabled)
                PaintTexts(painter, entry.bundles);
        if (showsBubbles)
            PaintTexts(painter, textbubbles);
    }

    void PaintTexts(Painter painter, List<TextBundle> texts)
    {
        if (Camera.Main is not { } camera)
            return;
        foreach (var text in texts)
        {
            var pixel = camera.WorldToScreen(text.position.ToVector3()).XY() + new Vector2(0, BubbleRise * text.Faded);
            float size = MathF.Round(text.fontscale * fontsize * fontScale) / Interface.Scale;
            painter.Text(
                text.text,
                Interface.ToCanvas(pixel),
                text.color.WithAlpha(text.color.A * (1 - text.Faded)),
                size
            );
        }
    }

    sealed class EnableBundles<T>
    {
        public readonly List<T> bundles = [];
        public bool enabled = true;
    }

    /// <summary>If <paramref name="beginHideTime"/> is negative, the text never fades out.</summary>
    sealed record TextBundle(string text, Color color, Vector2 position, float fontscale, float beginHideTime)
    {
        public float Faded =>
            beginHideTime < 0 ? 0 : MathF.Max(0, BubbleFadeRate * (Simulator.realtimeSinceStartup - beginHideTime));
    }
}
