using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Tarsovin.Playing;

/// <summary>
/// Checks the translation sheet in a running game: which texts have no row, and which are shown untranslated.
/// </summary>
public static partial class TextWatch
{
    static HashSet<NormalizedString> Rows =>
        field ??= [.. TranslationFile.Read().Select(row => new NormalizedString(row[0]))];

    /// <summary>
    /// The licences, the languages' own names, the hub's file name, and the choices of a scenario's variables. These
    /// choices are looked up but never shown.
    /// </summary>
    static HashSet<string> Exempt =>
        field ??= [
            .. Booklet.Read("text/licences").SelectMany(section => section.paragraphs.Append(section.title)),
            .. GameSource
                .All.Where(file => file.Name.Contains("/scenarios/options/"))
                .SelectMany(file => file.Literals()),
            .. TranslationFile.Languages.Select(language => language.ReadableName),
            SignInPopup.HubProgram,
        ];

    /// <summary>Names, messages and scenarios by players, which are shown as they are in every language.</summary>
    public static ConcurrentBag<string> WrittenByPlayers { get; } = [];

    /// <summary>
    /// The game's name and the words in the names of operations, which are the same in every language.
    /// </summary>
    static HashSet<string> Names =>
        field ??= [
            "Tarsovin",
            .. Directory
                .GetFiles(AssetFolder.File("generated"))
                .Where(file => file.Contains("Operation name"))
                .Select(File.ReadAllText)
                .Concat(ScenarioOperations)
                .SelectMany(text => Word().Matches(text))
                .Select(word => word.Value)
                .Where(word => char.IsUpper(word[0]))
                .SelectMany(word => new[] { word, word.ToUpperInvariant() }),
        ];

    static IEnumerable<string> ScenarioOperations =>
        from file in Directory.GetFiles(
            AssetFolder.File("officialscenarios"),
            "overview.json",
            SearchOption.AllDirectories
        )
        select $"{JsonNode.Parse(File.ReadAllText(file))?["opname"]}";

    /// <summary>The texts that have been translated so far and have no row in the sheet.</summary>
    public static IEnumerable<string> KeysWithoutRows() =>
        English.Translations.Select(it => it.key).Distinct().Where(key => !Rows.Contains(new(key)) && HasOwnWords(key));

    /// <summary>Words that were inserted into a text untranslated.</summary>
    public static IEnumerable<string> RawArguments() => English.Arguments.Distinct().Where(HasOwnWords);

    /// <summary>
    /// The visible labels with words that have not been translated, except those of the debug screens.
    /// </summary>
    public static IEnumerable<Label> UntranslatedLabels() =>
        Scenes
            .FindAll<Label>()
            .Where(label =>
                label.English == null
                && label.GetInParents<MenuDebug>() == null
                && label.GetInParents<Trials>() == null
                && HasOwnWords(label.Text)
                && HasOwnWords(Tint().Replace(label.Text, ""))
            );

    /// <summary>The start of a text, on one line, for messages.</summary>
    public static string Opening(string text) => text[..Math.Min(text.Length, 80)].ReplaceLineEndings(" ");

    /// <summary>
    /// Whether a text has words that need a translation: they are not names, and come neither from a text that has a
    /// row nor from a player.
    /// </summary>
    static bool HasOwnWords(string text)
    {
        // A text with an underscore is an ident, which only the developers' windows show.
        if (!Word().IsMatch(text) || Exempt.Contains(text) || text.Contains('_'))
            return false;
        var lookedUp = English
            .Translations.Select(it => (text: it.text.TrimEnd(':'), it.key))
            .Where(it => text.Contains(it.text, StringComparison.OrdinalIgnoreCase) && Rows.Contains(new(it.key)))
            .Select(it => it.text)
            .Concat(WrittenByPlayers);
        foreach (string part in lookedUp.Where(part => part != "").OrderByDescending(part => part.Length).ToList())
            text = Regex.Replace(text, $"(?<![A-Za-z]){Regex.Escape(part)}(?![A-Za-z])", " ", RegexOptions.IgnoreCase);
        return Word().Matches(Placeholders.Pattern().Replace(text, " ")).Any(word => !Names.Contains(word.Value));
    }

    // A text can be coloured row by row after it was looked up.
    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex Tint();

    [GeneratedRegex("[A-Za-z]{3,}")]
    private static partial Regex Word();
}
