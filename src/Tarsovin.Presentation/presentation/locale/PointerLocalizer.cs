using System.Text.RegularExpressions;

namespace vantor.engine;

/// <summary>
/// Selects words for fingers or for the mouse: "[Tap|Click] here" becomes "Tap here" in the touch front end.
/// </summary>
sealed partial class PointerLocalizer(string sheet, string column) : SpreadsheetLocalizer(sheet, column)
{
    public override string? Localize(string englishString) =>
        base.Localize(englishString) is { } text
            ? Choice().Replace(text, Interface.IsForFingers ? "${finger}" : "${mouse}")
            : null;

    [GeneratedRegex(@"\[(?<finger>[^][|]*)\|(?<mouse>[^][|]*)\]")]
    private static partial Regex Choice();
}
