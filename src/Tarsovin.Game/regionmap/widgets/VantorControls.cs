namespace vantor.ui;

/// <summary>A drop-down that is filled with English options, and translates them on request.</summary>
public class VantorDropdown : Dropdown
{
    /// <summary>The English options, kept at the first refresh.</summary>
    public string[]? locale;

    IReadOnlyList<string>? translated;

    public void Refresh()
    {
        if (Options.Count == 0)
            return;
        // Options that were replaced since the last refresh are English again.
        if (locale == null || Options != translated)
            locale = [.. Options];
        TranslatesOptions = false;
        Options = [.. locale.Select(english => Locale.Text(english))];
        translated = Options;
    }
}

/// <summary>A scroll view whose wheel follows the invert-scrolling setting.</summary>
public class VantorScrollRect(params IEnumerable<Node> children) : ScrollView(children)
{
    protected override void LateFrame()
    {
        int inversion = App.sharedSettings.invertScrolling;
        if ((inversion >= 1 && WheelStep > 0) || (inversion <= -1 && WheelStep < 0))
            WheelStep = -WheelStep;
        base.LateFrame();
    }
}

/// <summary>A slider that knows the labels of its name and its value, for a settings panel to fill.</summary>
public class VantorSlider : Slider
{
    public Label? valuePreview;
    public Label? ident;
}
