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
