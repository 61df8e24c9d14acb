using System.Globalization;
using System.Text;
using SkiaSharp;
using Topten.RichTextKit;

namespace Tarsovin.Engine;

public enum FontWeight
{
    Regular = 400,
    Medium = 500,
    Bold = 700,
}

/// <summary>
/// The fonts of the game. Characters that Roboto lacks come from the supplementary fonts in the assets. The system's
/// fonts are only used for characters that these lack too, for example in a player's name.
/// </summary>
public static class Fonts
{
    // Each font is named after a language or a script. Japanese and both forms of Chinese write the same characters
    // differently.
    static readonly string[] Supplements = ["arabic", "zh-Hans", "zh-Hant", "ja", "ko"];

    static readonly Dictionary<(int weight, bool italic), SKTypeface> roboto = [];
    static readonly Dictionary<(string name, bool bold), SKTypeface> supplements = [];

    static Fonts() => FontFallback.CharacterMatcher = new Matcher(FontFallback.CharacterMatcher);

    /// <summary>
    /// The player's language, such as "ja". If a supplementary font has this name, it is used before the others.
    /// </summary>
    public static string Language { get; set; } = "";

    /// <summary>A factor for the line height. Pashto, here "pa", has letters with dots far below the line.</summary>
    internal static float LineSpacing => Language == "pa" ? 1.13f : 1;

    internal static FontMapper Mapper { get; } = new RobotoMapper();

    /// <summary>Whether the game's own fonts have a character, in the form that this language uses.</summary>
    public static bool CanDraw(Rune character, string language) =>
        Rune.GetUnicodeCategory(character) == UnicodeCategory.Format
        || Has(Roboto(FontWeight.Regular, italic: false), character.Value)
        || Supplements
            .Where(name => name == language || !Supplements.Contains(language))
            .Any(name => Has(Supplement(name, bold: false), character.Value));

    static bool Has(SKTypeface face, int character)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyph(character);
    }

    static SKTypeface Roboto(FontWeight weight, bool italic)
    {
        if (roboto.TryGetValue(((int)weight, italic), out var face))
            return face;
        string name =
            !italic ? $"{weight}"
            : weight == FontWeight.Regular ? "Italic"
            : $"{weight}Italic";
        return roboto[((int)weight, italic)] = Load(AppContext.BaseDirectory, $"Roboto-{name}.ttf");
    }

    static SKTypeface Supplement(string name, bool bold) =>
        supplements.TryGetValue((name, bold), out var face)
            ? face
            : supplements[(name, bold)] = Load(Resources.Folder, $"{name}-{(bold ? "bold" : "regular")}.otf");

    static SKTypeface Load(string folder, string file)
    {
        string path = Path.Combine(folder, "fonts", file);
        if (SKTypeface.FromFile(path) is { } face)
            return face;
        EngineLog.Warning($"The font '{path}' is missing.");
        return SKTypeface.Default;
    }

    sealed class RobotoMapper : FontMapper
    {
        // Arabic script has no italics, so the Latin words and the numbers beside it are upright too.
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
            Roboto((FontWeight)style.FontWeight, style.FontItalic && !Widget.ReadsRightToLeft);
    }

    sealed class Matcher(ICharacterMatcher system) : ICharacterMatcher
    {
        readonly Dictionary<(int character, bool bold, string language), SKTypeface?> known = [];

        public SKTypeface MatchCharacter(
            string family,
            int weight,
            int width,
            SKFontStyleSlant slant,
            string[] languages,
            int character
        )
        {
            bool bold = weight >= (int)FontWeight.Bold;
            if (!known.TryGetValue((character, bold, Language), out var face))
                known[(character, bold, Language)] = face = Supplements
                    .OrderBy(name => name != Language)
                    .Select(name => Supplement(name, bold))
                    .FirstOrDefault(it => Has(it, character));
            return face ?? system.MatchCharacter(family, weight, width, slant, languages, character);
        }
    }
}
