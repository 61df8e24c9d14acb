using System.Collections.Concurrent;

namespace Tarsovin.Playing;

/// <summary>
/// Translates the texts on the screen back to English, whatever the language, by recording every translation.
/// </summary>
public static class English
{
    // Texts are translated on other threads too.
    static readonly ConcurrentDictionary<string, (string key, object?[] arguments)> origins = [];

    /// <summary>Every text that has been translated since <see cref="RecordTranslations"/>, with its key.</summary>
    public static IEnumerable<(string text, string key)> Translations => origins.Select(it => (it.Key, it.Value.key));

    /// <summary>The texts that have been inserted into other texts.</summary>
    public static IEnumerable<string> Arguments => origins.Values.SelectMany(it => it.arguments).OfType<string>();

    public static void RecordTranslations()
    {
        origins.Clear();
        Locale.TextTranslated = Remember;
    }

    public static string Of(Label label) =>
        (Locale.CurrentLanguage == Locale.EN ? Of(label.Text) : label.English ?? Of(label.Text)).TrimEnd();

    /// <summary>Returns the English text. One that has not been translated is returned unchanged.</summary>
    public static string Of(string shown) =>
        origins.TryGetValue(shown, out var origin)
            ? WithoutIsolates(
                Locale.Fill(
                    origin.key,
                    [.. origin.arguments.Select(it => it is string text && text != shown ? Of(text) : it)]
                ) ?? origin.key
            )
            : shown;

    /// <summary>Whether a text on the screen means this English text. Several may have the same translation.</summary>
    public static bool Reads(string shown, string english)
    {
        if (shown.TrimEnd() == english)
            return true;
        Locale.TextTranslated = null;
        string translated = Locale.Text(english);
        Locale.TextTranslated = Remember;
        return shown == translated || Of(shown).TrimEnd() == english;
    }

    // In right-to-left languages, these invisible characters surround the Latin names in a text.
    static string WithoutIsolates(string text) => text.Replace("\u2066", "").Replace("\u2069", "");

    // Keep the first key, because a translation may be translated again, or inserted into "{0}".
    static void Remember(string key, object?[] arguments, string result) => origins.TryAdd(result, (key, arguments));
}
