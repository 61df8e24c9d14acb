using System.CommandLine;

namespace Tarsovin.Tools;

/// <summary>
/// The option that the verbs with a window share. They start in English, whatever the system's language.
/// </summary>
sealed class LanguageOption : Option<string>
{
    public LanguageOption()
        : base("--language")
    {
        Description = "The language of the game's texts.";
        HelpName = "IDENT";
        DefaultValueFactory = _ => Locale.EN.ident;
        AcceptOnlyFromAmong([.. TranslationFile.Languages.Select(language => language.ident)]);
    }

    public Language In(ParseResult given) =>
        TranslationFile.Languages.First(language => language.ident == given.GetValue(this));
}
