namespace vantor.engine;

/// <summary>A progress bar of separate blocks, on the map or in the interface.</summary>
public class TetrisBar : Component
{
    public Mode graphicMode;
    public int total = 5;
    public float barWidth = 1.25f;
    public float barHeight = 1.25f;
    public float spacing = 2;
    public Picture? bar;
    public Color barColor = Colors.Cadetblue;

    /// <summary>Whether the bar is filled from the last block to the first.</summary>
    public bool swapFillDirection;
    public SpriteNode[] spriteBars = [];
    public Image[] uiBars = [];

    public enum Mode
    {
        SpriteRenderer,
        UI_Image,
    }

    /// <summary>The number of filled blocks, with a fraction. <see cref="Draw"/> rounds it up.</summary>
    public float fill { get; private set; }

    public float fill01 => fill / bars.Count;

    public IReadOnlyList<Node> bars => graphicMode == Mode.UI_Image ? uiBars : spriteBars;

    /// <summary>Replaces all blocks with new ones, which are hidden.</summary>
    public void Init()
    {
        CleanBars();
        if (graphicMode == Mode.UI_Image)
        {
            float margin = (((Widget)Node).Rect.Width - (barWidth + spacing) * total) / 2;
            uiBars = MakeBlocks(
                () =>
                    new Image(bar) { Color = barColor, Fit = ImageFit.Stretch }
                        .Size(1)
                        .Anchor(Anchor.Left, -0.5f, 0),
                new(margin + barWidth / 2, 0, 0)
            );
        }
        else
            spriteBars = MakeBlocks(() => new SpriteNode { Picture = bar, Color = barColor }, new(barWidth / 2, 0, -1));
    }

    /// <summary>Fills this fraction of the bar.</summary>
    public void Fill(float value)
    {
        if (bars.Count == 0)
            return;
        fill = Maths.Clamp01(value) * bars.Count;
        Draw();
    }

    public void Draw()
    {
        int shown = Maths.CeilToInt(fill);
        for (int i = 0; i < bars.Count; i++)
            bars[swapFillDirection ? bars.Count - 1 - i : i].Active = i < shown;
    }

    public void CleanBars()
    {
        foreach (var block in bars)
            block.Destroy();
        spriteBars = [];
        uiBars = [];
    }

    protected override void WhenCreated() => Init();

    protected override void WhenDestroyed() => CleanBars();

    T[] MakeBlocks<T>(Func<T> make, Vector3 first)
        where T : Node
    {
        var blocks = new T[total];
        for (int i = 0; i < total; i++)
        {
            var block = blocks[i] = make();
            block.Name = $"bar: {i}";
            block.Active = false;
            block.Position = first + new Vector3(i * (spacing + barWidth), 0, 0);
            block.Scale = new(barWidth, barHeight, 1);
            Node.Add(block);
        }
        return blocks;
    }
}
