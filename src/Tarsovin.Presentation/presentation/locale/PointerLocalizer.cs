using System.Text.RegularExpressions;

namespace vantor.engine;

/// <summary>A sheet that speaks of the finger or of the mouse: "[Tap|Click] here" is "Tap here" by touch.</summary>
sealed partial class PointerLocalizer(string sheet, string column) : SpreadsheetLocalizer(sheet, column)
{
    public override string? Localize(string englishString) =>
        base.Localize(englishString) is { } text
            ? Choice().Replace(text, Interface.IsForFingers ? "${finger}" : "${mouse}")
            : null;

    [GeneratedRegex(@"\[(?<finger>[^][|]*)\|(?<mouse>[^][|]*)\]")]
    private static partial Regex Choice();
}
