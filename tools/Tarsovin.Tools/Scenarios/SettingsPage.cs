using System.Globalization;
using System.Reflection;
using System.Text;

namespace Tarsovin.Tools;

/// <summary>The reference of a scenario's settings, made from what the groups' attributes say of them.</summary>
public sealed class SettingsPage : SheetBaker
{
    const string Opening = """
        # A scenario's settings

        Every setting of [a scenario](scenarios.md), by its file. One that you leave out has the value under "Usually". A range
        in brackets is advice, and the game takes other values too. Dagger (†) marks what counts only with `"variableLevel": 1`
        in `meta.json`. Numbers that stand for a choice count from 0, months among them: January is 0.

        [Scripts](scenario-scripts.md) can read and change the settings of `civilian.json`, `military.json`, `insurgent.json` and
        `region.json` in a running game, as `global.NAME`.

        This page is made from the game's code by `bake sheets`. Where it mentions an editor, these files take its place.

        """;

    static readonly Dictionary<string, string> Introductions = new()
    {
        [MetaVariables.filename] = """
            These have no title of their own:

            - `hasCivilianLab`, `hasMilitaryLab`, `hasInsurgentLab`, `hasRegionLab`, `hasZoneLab` and `hasInitiativeLab` are `true` if
              `civilian.json`, `military.json`, `insurgent.json`, `region.json`, `zones.json` and `techs.csv` count.
            - `scenarioVisibility` is 0 for a scenario that a hub lists, and 1 or 2 for one that it keeps to itself.
            - `version` is a text for your own notes.
            """,
        [AllZonesVariables.filename] = """
            The file is a list, `{ "zones": [{ ... }, { ... }] }`, with an entry for each zone of the region, in the order of the
            table at the end of this page. It replaces what the region has of its own, so a list by hand is long: the section
            `[zones]` of [changes.txt](scenarios.md#initiatives-of-your-own) makes it from a few lines.
            """,
    };

    const string Initiatives = """

        ## Initiatives

        These are the columns that an initiative takes in [changes.txt](scenarios.md#initiatives-of-your-own), beside those that
        place it:

        - `tab_classification` is `Civilian`, `Government` or `Military`, and `grid_location` its cell there.
        - `required_initiatives_and` names what must be funded first. Of those in `required_initiatives_or`, one is enough.

        """;

    public override IEnumerable<(string path, string text)> Files() =>
        [(AssetFolder.File("../docs/scenario-settings.md"), Write())];

    public override string ToString() => "docs";

    static string Write()
    {
        var scenario = Scenario.CreateNew("");
        var page = new StringBuilder(Opening);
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
            Describe(group is AllZonesVariables ? new ZoneVariables() : group, page);
            if (group is OverviewVariables)
            {
                page.Append(
                    "\n### Tactics and features\n\n`perks` is a list of these. They are shown, and change no rule.\n"
                );
                Describe(new PerkVariables(), page);
            }
        }
        page.Append(Initiatives);
        Describe(new TechVariables(), page);
        AddPictures(page);
        AddZones(page);
        return page.ToString();
    }

    static void Describe(ScenarioVariables group, StringBuilder page)
    {
        bool isSheet = group is TechVariables;
        string heading = "\n";
        string previousChoices = "";
        foreach (var field in new AttributeBundleGenerator().GetFields(group.GetType()))
        {
            if (field.GetCustomAttribute<SecondarySectionAttribute>() is { } section)
                heading = $"\n### {section.title}\n\n";
            if (field.GetCustomAttribute<InputPropertyAttribute>() is not { } input)
                continue;
            if (heading != "")
                page.Append($"{heading}| Setting | Usually | |\n|---|---|---|\n");
            heading = "";
            string dagger = field.IsDefined(typeof(AdvancedAttribute)) && !isSheet ? " †" : "";
            string choices = Choices(input, isSheet);
            string[] texts =
            [
                $"**{input.title}.**",
                field.GetCustomAttribute<DescriptionAttribute>()?.description.Trim() ?? "",
                isSheet && choices != "" && choices == previousChoices ? "As above." : choices,
            ];
            previousChoices = choices;
            string text = string.Join(' ', texts.Where(it => it != ""));
            string usual = isSheet && field.FieldType.IsEnum ? "" : Usual(field.GetValue(group));
            page.Append($"| `{field.Name}`{dagger} | {usual}{Limits(input)} | {text} |\n");
        }
        page.Replace(" </i>", "*").Replace("<i>", "*").Replace("</i>", "*");
    }

    static string Usual(object? value) =>
        value switch
        {
            bool flag => flag ? "`true`" : "`false`",
            string text => text.Length < 40 ? $"\"{text}\"" : "a paragraph",
            _ => Convert.ToSingle(value).ToString(CultureInfo.InvariantCulture),
        };

    static string Limits(InputPropertyAttribute input) =>
        input switch
        {
            FloatAttribute it => Range(it.suggestedMin, it.suggestedMax),
            IntegerAttribute it => Range(it.suggestedMin, it.suggestedMax),
            StringAttribute it => $", up to {it.max} letters",
            _ => "",
        };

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

    static string Numbered(DataOption option) => $"{Convert.ToInt32(option.GetIdent())} {option.title}";

    static string? Named(DataOption option) => option.title == "None" ? null : $"`{option.GetIdent()}` {option.title}";

    static string Range(float from, float to) =>
        from > int.MinValue && to < int.MaxValue ? FormattableString.Invariant($" ({from} to {to})") : "";

    static void AddPictures(StringBuilder page)
    {
        page.Append("\n## Pictures\n\nThese broad ones suit events, decisions and a scenario's `preview`:\n\n");
        AddNames("scenes", it => !it.Contains('/') && !it.StartsWith("governor_"));
        page.Append("\nAnd these are for the `icon` of what you show, and the `tech_icon` of an initiative:\n\n");
        AddNames("icons", it => it.StartsWith("techicons/"));

        void AddNames(string table, Func<string, bool> isWanted)
        {
            var names = ArtTable
                .Load(table)
                .Entries.SelectMany(entry => entry.Names)
                .Where(isWanted)
                .Order(StringComparer.Ordinal);
            page.Append(string.Join(", ", names.Where(Resources.Has<Picture>).Select(it => $"`{it}`"))).Append(".\n");
        }
    }

    static void AddZones(StringBuilder page)
    {
        page.Append("\n## The regions' zones\n\nScripts and `changes.txt` know a zone by the first name.\n");
        foreach (var region in new com.vantorstudios.foundation.sources.Map().GetDataOptions().Skip(1))
        {
            var zones = EditableSheet.Read(ZoneSheet.FileOf($"{region.GetIdent()}".ToLowerInvariant())).Rows;
            page.Append($"\n**{region.title}:** ");
            page.Append(string.Join(", ", zones.Select(zone => $"`{zone["ident"]}` {zone["real_zone_name"]}")))
                .Append(".\n");
        }
    }
}
