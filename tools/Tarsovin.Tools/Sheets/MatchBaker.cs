/*
 * Bakes a sheet of initiatives for each kind of match, by applying that kind's section of one
 * changes file to the main sheet.
 */
namespace Tarsovin.Tools;

/// <summary>Makes the initiatives of both kinds of match from the single-player ones and "match changes.txt".</summary>
public sealed class MatchBaker : SheetBaker
{
    const string Changes = "generated/initiative data - match changes.txt";

    static readonly (string Section, string Sheet, string Title)[] kinds =
    [
        ("coop", "COOP", "Co-op initiatives"),
        ("versus", "VERSUS", "Versus initiatives"),
    ];

    public override IEnumerable<(string path, string text)> Files()
    {
        var changes = new ArtTable(File.ReadAllText(AssetFolder.File(Changes)));
        foreach (var (section, sheet, title) in kinds)
        {
            // Read anew for each kind, because Apply changes the sheet in place and the co-op
            // changes would otherwise end up in the versus sheet too.
            var tree = EditableSheet.Read(AssetFolder.File(MainInitiatives), skipRows: 1);
            tree.Apply(changes, section);
            yield return (
                AssetFolder.File($"generated/initiative data - {sheet} initiatives.csv"),
                tree.Write(tree.Rows, $"{title}. See docs/authoring.md.")
            );
        }
    }

    public override string ToString() => "matches";
}
