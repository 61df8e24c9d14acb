namespace vantor.game;

public abstract partial class Lattice
{
    /// <summary>
    /// The colours of stable, neutral and insecure cells. How many cells of each a zone has shows its state.
    /// </summary>
    public Color[] hexColors = [new(0, 0, 0, 0), new(0, 0, 0, 0.15f), new(0.25f, 0, 0, 0.25f)];

    /// <summary>Displays the colour texture, for debugging.</summary>
    public SpriteNode? lut;
    public Size lookupsize = new(128, 64);

    /// <summary>One texel for each cell, for the hex shader to look up.</summary>
    public PixelPicture? canvas;
    public bool isDirty = true;
    readonly HashSet<int> unshown = [];
    Color[] texturedata = [];

    public void SetColor(Hex hex, Color color)
    {
        if (hex.index >= texturedata.Length)
        {
            Log.Once(
                "Could not set hex color for index {0} it is out of bounds for maximum {1}.",
                hex.index,
                texturedata.Length
            );
            return;
        }
        texturedata[hex.index] = color;
        unshown.Add(hex.index);
        isDirty = true;
    }

    public virtual void UpdateColors()
    {
        if (!isDirty)
            return;
        isDirty = false;
        if (App.sharedSettings.potato)
            return;
        if (canvas == null)
            return;

        using var timing = Bench.Single.Scoped("Hex lookup gen");
        foreach (int i in unshown)
            canvas[i % lookupsize.width, i / lookupsize.width] = texturedata[i];
        unshown.Clear();
        canvas.Apply();
    }

    public virtual void SetupTexture()
    {
        texturedata = new Color[lookupsize.width * lookupsize.height];
        // Copy the colours that cells already have, because cells only report changes.
        foreach (var hex in GetHexIterator())
            if (hex.color != default)
                SetColor(hex, hex.color);
        canvas = new PixelPicture(lookupsize.width, lookupsize.height);
        canvas.Apply();
        lut?.Picture = canvas;
        lut?.Pivot = Vector2.Zero;
    }

    protected override void WhenStarted()
    {
        if (canvas == null)
            Log.Error(
                "Lattice has no canvas setup. You probably need to press 'Setup Texture' on the Lattice's editor"
            );
        SetupInternalHexLookupTable();
        SetupTexture();
    }
}
