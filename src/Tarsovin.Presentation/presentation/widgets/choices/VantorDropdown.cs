namespace vantor.ui;

/// <summary>A dropdown with English options. They are translated after <see cref="Refresh"/>.</summary>
public class VantorDropdown : Dropdown
{
    /// <summary>The English options. They are translated only when shown, so the language can be changed.</summary>
    public IReadOnlyList<string> locale => Options;

    public void Refresh() => TranslatesOptions = true;
}
