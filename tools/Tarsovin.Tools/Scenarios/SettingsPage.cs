/*
 * Builds the Markdown page docs/scenario-settings.md from the fields and attributes of the game's
 * variable classes. Files pairs the path with the text from Write, which fills one StringBuilder
 * from top to bottom: the opening, a table for each group, the initiatives, the pictures and the
 * zones. Describe makes the tables by reflection, so they follow the game's classes without an
 * edit here, while the passages in the constants must be kept true by hand. Corrections are
 * applied last, to the whole page.
 */
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Tarsovin.Tools;

/// <summary>The reference of a scenario's settings, made from what the groups' attributes say of them.</summary>
public sealed class SettingsPage : SheetBaker
{
    /// <summary>
    /// The text ends with a single line break. Together with the one that begins each group's
    /// heading, it makes the blank line between them. The million is typed by hand, whereas Range
    /// compares with InputPropertyAttribute.MaxNumber, so the two have to be kept in step.
    /// </summary>
    const string Opening = """
        # A scenario's settings

        This page lists every setting of [a scenario](scenarios.md), file by file. "Usually" is the value of a setting that you
        leave out. The range in brackets is a suggestion: the game accepts any number up to a million, unless the range ends
        with a limit of its own, such as "at most 30". It moves a number beyond the limit to the limit, and `tools scenario`
        reports it.

        Settings marked with a dagger (†) take effect only with `"variableLevel": 1` in `meta.json`. Choices are numbered from
        0, months too: January is 0. Some descriptions mention an editor. There is none: edit the files instead.

        [Scripts](scenario-scripts.md) can read and change the settings of `civilian.json`, `military.json`, `insurgent.json`
        and `region.json` in a running game, as `global.NAME`. They have the same limit of a million.

        This page is generated from the game's code by `bake sheets`.

        """;

    /// <summary>
    /// The keys must equal what GetFilename returns for a group, as Write looks them up by it. A
    /// group without an entry gets its table alone.
    /// </summary>
    static readonly Dictionary<string, string> Introductions = new()
    {
        [MetaVariables.filename] = """
            Besides the settings in the table:

            - The game reads a file of rules only if its switch is `true`: `hasCivilianLab` for `civilian.json`,
              `hasMilitaryLab` for `military.json`, `hasInsurgentLab` for `insurgent.json`, `hasRegionLab` for `region.json`,
              `hasZoneLab` for `zones.json`, and `hasInitiativeLab` for the initiatives of `changes.txt`.
            - `scenarioVisibility` is 0 for a scenario that the hub lists, and 1 or 2 for a hidden one.
            - `version` is free for your own notes.
            """,
        [AllZonesVariables.filename] = """
            The file holds a list, `{ "zones": [{ ... }, { ... }] }`, with an entry for each zone of the region, in the order of
            [the regions' zones](#the-regions-zones). The entries replace all of the region's own values, so it is easier to let
            `tools scenario` write the file from the section `[zones]` of
            [changes.txt](scenarios.md#initiatives-of-your-own), where you list only your changes.
            """,
    };

    /// <summary>
    /// Each row of the grid takes eleven numbers, so the cell straight above is 11 more: 13, 24,
    /// 35. Every second column sits half a cell higher, which is why 24 touches 23 and 25 on its
    /// upper sides, and 12 and 14 on its lower ones.
    /// </summary>
    const string Initiatives = """

        ## Initiatives

        These are the columns of an initiative in [changes.txt](scenarios.md#initiatives-of-your-own). The following place it:

        - `tab_classification` is `Civilian`, `Government` or `Military`.
        - `required_initiatives_and` names the initiatives that must all be funded first. Of those in
          `required_initiatives_or`, one is enough.
        - `grid_location` is its cell on the tab's grid of hexagons. It must touch the cell of each required initiative. The
          cells are numbered like this, and a cell in the middle touches six others: 24 touches 35, 13, 23, 25, 12 and 14.

        ```
        55      56      57      58      59      60
            45      47      49      51      53
        44      46      48      50      52      54
            34      36      38      40      42
        33      35      37      39      41      43
            23      25      27      29      31
        22      24      26      28      30      32
            12      14      16      18      20
        11      13      15      17      19      21
             1       3       5       7       9
         0       2       4       6       8      10
        ```

        """;

    // The game's own texts keep their slips, and promise some effects that the settings do not have. This page need
    // not.
    static readonly (string Slip, string Mended)[] Corrections =
    [
        ("Changes Neutral population into Supporters in this Zone.", "Has no effect."),
        ("Changes Neutral population into Hostiles in this Zone.", "Has no effect."),
        ("Initial value of Peace negotiation progress.", "Has no effect."),
        ("How many Insurgents a Cave can contain.", "How much longer Soldiers need to clear a Cave."),
        ("Urban Zones with Caves in the Region.", "Urban Zones with Caves, if `num_caves_start` is above 0."),
        (
            "Start with full intel.",
            "Start with full intel. `num_tank_depos` and `num_specialist_depos` are then ignored."
        ),
        ("Insurgents have significantly increased strength and will not retreat.", "Insurgents will not retreat."),
        (
            "Coalition soldier deployment time increased significantly, but cannot be extended.",
            "The deployment of Coalition Soldiers cannot be extended."
        ),
        (
            "Number of Anti-Corruption Teams.",
            "Number of Anti-Corruption Teams. They lower Corruption only if `corruption_reduction_perc` is above 0."
        ),
        (
            "Multiplies travel time of Soldiers.",
            "Multiplies travel time of Soldiers. Above 1 it has no effect until roads are upgraded."
        ),
        ("speed at which", "Speed at which"),
        ("<i>eg.. Caves", "<i>For example Caves"),
        ("When this is initiative", "When this initiative"),
        ("a Urban", "an Urban"),
        (".  <i>", ". <i>"),
        (" </i>", "*"),
        ("<i>", "*"),
        ("</i>", "*"),
    ];

    /// <summary>
    /// The path climbs out of the asset folder, to the docs beside it.
    /// </summary>
    public override IEnumerable<(string path, string text)> Files() =>
        [(AssetFolder.File("../docs/scenario-settings.md"), Write())];

    public override string ToString() => "docs";

    static string Write()
    {
        // A new scenario supplies the values for the column "Usually": Describe reads them from
        // these objects, not from the attributes.
        var scenario = Scenario.CreateNew("");
        var page = new StringBuilder(Opening);
        // The order here is the order of the page's sections.
        ScenarioVariables[] groups =
        [
            scenario.meta,
            scenario.overview,
            scenario.civilian,
            scenario.military,
            scenario.insurgent,
            scenario.region,
            scenario.zone,
        ];
        foreach (var group in groups)
        {
            page.Append($"\n## {group.GetFilename()}\n");
            if (Introductions.GetValueOrDefault(group.GetFilename() ?? "") is { } introduction)
                page.Append($"\n{introduction}\n");
            // The zones' file holds a list, so a single zone stands in for the group and the table
            // shows the settings of one entry. The heading above still names the file of the
            // group.
            Describe(group is AllZonesVariables ? new ZoneVariables() : group, page);
            if (group is OverviewVariables)
            {
                page.Append(
                    "\n### Tactics and features\n\n`perks` is a list of these. They are shown, and change no rule.\n"
                );
                // Perks have no file of their own, so they are described below the overview that
                // lists them, under a heading written by hand.
                Describe(new PerkVariables(), page);
            }
        }
        page.Append(Initiatives);
        page.Append(
                "\n`category` says what the initiative is about. Some tactics raise the prices of a whole category. It is one of "
            )
            .Append(string.Join(", ", Enum.GetNames<TechVariables.Category>().Select(name => $"`{name}`")))
            .Append(".\n");
        Describe(new TechVariables(), page);
        AddPictures(page);
        AddZones(page);
        // Each pair works on the result of the one before, so the order counts. "<i>eg.. Caves
        // </i>" becomes "<i>For example Caves </i>", then "<i>For example Caves*" and at last
        // "*For example Caves*". If the bare tags came first, the longer slips that contain a tag
        // would no longer be found, and a space would stay before the closing asterisk. A slip
        // that does not occur is passed over in silence.
        return Corrections.Aggregate(page.ToString(), (text, it) => text.Replace(it.Slip, it.Mended));
    }

    /// <summary>
    /// Writes a row for each field that has an InputPropertyAttribute, and skips the others. The
    /// group is an instance rather than a type because its current values are printed as the usual
    /// ones.
    /// </summary>
    static void Describe(ScenarioVariables group, StringBuilder page)
    {
        bool isSheet = group is TechVariables;
        string heading = "\n";
        string previousChoices = "";
        foreach (var field in new AttributeBundleGenerator().GetFields(group.GetType()))
        {
            // The heading is only remembered here, and written once a row follows. A section
            // without any settings therefore leaves no empty table, as the next section's heading
            // replaces it. This comes before the check for an input, so a section may also begin
            // at a field that is not listed.
            if (field.GetCustomAttribute<SecondarySectionAttribute>() is { } section)
                heading = $"\n### {section.title}\n\n";
            if (field.GetCustomAttribute<InputPropertyAttribute>() is not { } input)
                continue;
            if (heading != "")
                page.Append($"{heading}| Setting | Usually | |\n|---|---|---|\n");
            // An empty heading means that a table is open, and that further rows belong to it.
            heading = "";
            string dagger = field.IsDefined(typeof(AdvancedAttribute)) && !isSheet ? " †" : "";
            string choices = Choices(input, isSheet);
            // Neighbouring columns of the sheet with the same choices spell them out once. Without
            // the test for empty choices, two plain fields in a row would claim to be "As above."
            string[] texts =
            [
                $"**{input.title}.**",
                field.GetCustomAttribute<DescriptionAttribute>()?.description.Trim() ?? "",
                isSheet && choices != "" && choices == previousChoices ? "As above." : choices,
            ];
            // Keeps the full list and not "As above.", so that a third column in a row with the
            // same choices is shortened as well.
            previousChoices = choices;
            string text = string.Join(' ', texts.Where(it => it != ""));
            string usual = isSheet && field.FieldType.IsEnum ? "" : Usual(field.GetValue(group));
            page.Append($"| `{field.Name}`{dagger} | {usual}{Limits(input)} | {text} |\n");
        }
    }

    /// <summary>
    /// Texts of 40 letters or more are not quoted, which keeps the table narrow. Whatever is
    /// neither a flag nor a text is turned into a number, so an enum's value appears as the number
    /// that the JSON files use. The invariant culture keeps the decimal point the same on every
    /// machine.
    /// </summary>
    static string Usual(object? value) =>
        value switch
        {
            bool flag => flag ? "`true`" : "`false`",
            string text => text.Length < 40 ? $"\"{text}\"" : "a paragraph",
            _ => Convert.ToSingle(value).ToString(CultureInfo.InvariantCulture),
        };

    /// <summary>
    /// The result is put directly behind the usual value, and so begins with its own space or
    /// comma: 5 becomes "5 (0 to 10)".
    /// </summary>
    static string Limits(InputPropertyAttribute input) =>
        input switch
        {
            FloatAttribute it => Range(it.suggestedMin, it.suggestedMax, it.max),
            IntegerAttribute it => Range(it.suggestedMin, it.suggestedMax, it.max),
            StringAttribute it => $", up to {it.max} letters",
            _ => "",
        };

    /// <summary>
    /// The narrower case of each attribute has to stand before the general one, since the first
    /// match wins. The sheet of initiatives takes a choice by its name, and the JSON files take it
    /// by its number, which areNamed decides.
    /// </summary>
    static string Choices(InputPropertyAttribute input, bool areNamed) =>
        input switch
        {
            ImageUploadAttribute { allowUserUploaded: false } => "One of the game's own.",
            ImageUploadAttribute => "One of the [pictures](#pictures), or a file in `images`.",
            DropdownAttribute it when areNamed => string.Join(", ", it.GetDataOptions().Select(Named).OfType<string>())
                + ".",
            DropdownAttribute it => string.Join(", ", it.GetDataOptions().Select(Numbered)) + ".",
            _ => "",
        };

    /// <summary>
    /// An ident of 0 with the title January gives "0 January".
    /// </summary>
    static string Numbered(DataOption option) => $"{Convert.ToInt32(option.GetIdent())} {option.title}";

    /// <summary>
    /// Null for "None", which Choices then drops from the list by OfType.
    /// </summary>
    static string? Named(DataOption option) => option.title == "None" ? null : $"`{option.GetIdent()}` {option.title}";

    /// <summary>
    /// A bound at the end of the integers' range means that nothing is suggested, and the result is
    /// then empty. With 0, 10 and 30, it is " (0 to 10, at most 30)", provided that 30 is below
    /// MaxNumber.
    /// </summary>
    static string Range(float from, float to, float most)
    {
        string limit = most < InputPropertyAttribute.MaxNumber ? $", at most {most:0}" : "";
        return from > int.MinValue && to < int.MaxValue ? FormattableString.Invariant($" ({from} to {to}{limit})") : "";
    }

    static void AddPictures(StringBuilder page)
    {
        page.Append("\n## Pictures\n\nThese broad ones suit events, decisions and a scenario's `preview`:\n\n");
        // Names with a slash belong to narrower sets, and are left out together with the
        // governors' pictures.
        AddNames("scenes", it => !it.Contains('/') && !it.StartsWith("governor_"));
        page.Append("\nAnd these are for the `icon` of what you show, and the `tech_icon` of an initiative:\n\n");
        AddNames("icons", it => it.StartsWith("techicons/"));

        void AddNames(string table, Func<string, bool> isWanted)
        {
            // Sorted by character codes, so that the page comes out the same whatever the
            // machine's language is.
            var names = ArtTable
                .Load(table)
                .Entries.SelectMany(entry => entry.Names)
                .Where(isWanted)
                .Order(StringComparer.Ordinal);
            // The table may name pictures that the game's resources lack, and those are not
            // offered to authors.
            page.Append(string.Join(", ", names.Where(Resources.Has<Picture>).Select(it => $"`{it}`"))).Append(".\n");
        }
    }

    static void AddZones(StringBuilder page)
    {
        page.Append("\n## The regions' zones\n\nScripts and `changes.txt` know a zone by the first name.\n");
        // The first option is "Any Region".
        foreach (var region in new com.vantorstudios.foundation.sources.Map().GetDataOptions().Skip(1))
        {
            // The sheet is found by the region's ident in lower case, in the same way as
            // ScenarioBaker finds it, so the names listed here are those that its changes can
            // refer to. Both columns read below must exist, or the lookup throws.
            var zones = EditableSheet.Read(ZoneSheet.FileOf($"{region.GetIdent()}".ToLowerInvariant())).Rows;
            page.Append($"\n**{region.title}:** ");
            page.Append(string.Join(", ", zones.Select(zone => $"`{zone["ident"]}` {zone["real_zone_name"]}")))
                .Append(".\n");
        }
    }
}
