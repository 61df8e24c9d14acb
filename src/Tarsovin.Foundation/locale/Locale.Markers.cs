/*
 * Passes each text through unchanged, so that it remains the English key that the localizers look
 * up. No language or localizer is needed for that, which lets static data such as MonthNames be
 * marked before a language is chosen.
 */
namespace com.vantorstudios.foundation;

// These methods mark a text as translatable where it is defined, and state its purpose. Text() translates it where it
// is shown.
public static partial class Locale
{
    /// <summary>Returns the text unchanged.</summary>
    public static string T(string englishFormat) => englishFormat;

    /// <summary>
    /// The tag exists only as a type argument and does not affect the result. Unlike Text with a
    /// tag, this does not translate.
    /// </summary>
    public static string T<TTag>(string englishFormat)
        where TTag : LocalisationTag => englishFormat;

    /// <summary>For texts that only the desktop front end shows.</summary>
    public static string PC(string englishFormat) => englishFormat;

    public static string PerkTitle(string englishFormat) => englishFormat;

    public static string PerkDescription(string englishFormat) => englishFormat;

    public static string AchievementsTitle(string englishFormat) => englishFormat;

    public static string AchievementDescription(string englishFormat) => englishFormat;

    public static string LevelName(string englishFormat) => englishFormat;

    public static string LevelDescription(string englishFormat) => englishFormat;

    public static string GovernorName(string englishFormat) => englishFormat;

    public static string GovernorDescription(string englishFormat) => englishFormat;

    public static string CheatName(string englishFormat) => englishFormat;

    public static string CheatDescription(string englishFormat) => englishFormat;

    public static string EventTitle(string englishFormat) => englishFormat;

    public static string EventDescription(string englishFormat) => englishFormat;

    /// <summary>
    /// C# prefers this overload to the one with params when only a title is given. Without it, such
    /// a call would still compile, but would translate the title where it is defined, and a later
    /// Text() would get the translation instead of the key.
    /// </summary>
    public static string OptionTitle(string englishFormat) => englishFormat;

    public static string OptionFlavour(string englishFormat) => englishFormat;

    public static string OutcomeDescription(string englishFormat) => englishFormat;

    public static string StaffName(string englishFormat) => englishFormat;

    public static string StaffDescription(string englishFormat) => englishFormat;
}
