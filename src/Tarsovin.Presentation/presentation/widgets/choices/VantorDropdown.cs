namespace vantor.ui;

/// <summary>A dropdown with English options. Call <see cref="Refresh"/> to show them translated.</summary>
public class VantorDropdown : Dropdown
{
    /// <summary>The English options.</summary>
    public IReadOnlyList<string> locale => Options;

    public void Refresh() => TranslatesOptions = true;
}
