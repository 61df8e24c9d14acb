namespace vantor.ui;

/// <summary>A drop-down that is filled with English options, and shows them translated once it is refreshed.</summary>
public class VantorDropdown : Dropdown
{
    /// <summary>The English options. Only what is shown is translated, so it follows a change of language.</summary>
    public IReadOnlyList<string> locale => Options;

    public void Refresh() => TranslatesOptions = true;
}
