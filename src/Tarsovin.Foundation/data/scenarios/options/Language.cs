/*
 * Lists the languages for a scenario. The constructor calls AddOption directly instead of
 * AddLocalised, so the titles bypass Locale and read the same whatever language the menu uses.
 * Readers can thus recognise their own language even if they cannot read the current one.
 */
namespace com.vantorstudios.foundation.sources;

/// <summary>The languages that a scenario can be written in. Each is listed under its native name.</summary>
public class Language : DropdownDataSource<Language.Type>
{
    public enum Type
    {
        English = 0,
        French = 1,
        Spanish = 2,
        German = 3,
        Italian = 4,
        Portuguese = 5,
        Japanese = 6,
        Korean = 7,
        SimplifiedChinese = 8,
        TraditionalChinese = 9,
        Russian = 10,
        Turkish = 11,
    }

    public Language()
    {
        // Shared by all the entries, so only the title tells them apart.
        const string Icon = "categoryicons/realworld";
        AddOption(Type.English, "English", Icon);
        AddOption(Type.French, "Français", Icon);
        AddOption(Type.Spanish, "Español", Icon);
        AddOption(Type.German, "Deutsch", Icon);
        AddOption(Type.Italian, "Italiano", Icon);
        // The title names the Brazilian variant, which the enum value does not show.
        AddOption(Type.Portuguese, "Português (BR)", Icon);
        AddOption(Type.Japanese, "日本語", Icon);
        AddOption(Type.Korean, "한국어", Icon);
        AddOption(Type.SimplifiedChinese, "简体中文", Icon);
        AddOption(Type.TraditionalChinese, "繁體中文", Icon);
        AddOption(Type.Russian, "Русский", Icon);
        AddOption(Type.Turkish, "Türkçe", Icon);
    }
}
