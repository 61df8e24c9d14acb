using System.Collections.Concurrent;

namespace Tarsovin.Playing;

/// <summary>
/// Reads the screen in the code's own English, whatever the language, by remembering what each text was made from.
/// </summary>
public static class English
{
    // Other threads look texts up too.
    static readonly ConcurrentDictionary<string, (string key, object?[] arguments)> origins = [];

    /// <summary>Every text that the look-up has given since <see cref="Listen"/>, with the key that gave it.</summary>
    public static IEnumerable<(string text, string key)> LookUps => origins.Select(it => (it.Key, it.Value.key));

    /// <summary>The texts that have been put into other texts.</summary>
    public static IEnumerable<string> Arguments => origins.Values.SelectMany(it => it.arguments).OfType<string>();

    public static void Listen()
    {
        origins.Clear();
        Locale.TextTranslated = Remember;
    }

    public static string Of(Label label) =>
        (Locale.CurrentLanguage == Locale.EN ? Of(label.Text) : label.English ?? Of(label.Text)).TrimEnd();

    /// <summary>A text that did not come from the look-up is returned unchanged.</summary>
    public static string Of(string shown) =>
        origins.TryGetValue(shown, out var origin)
            ? WithoutIsolates(
                Locale.Fill(
                    origin.key,
                    [.. origin.arguments.Select(it => it is string text && text != shown ? Of(text) : it)]
                ) ?? origin.key
            )
            : shown;

    /// <summary>Whether a text on the screen is this English, which may share its translation with another.</summary>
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

    // The first key to give a text is its own: a translation may be looked up again, or handed through "{0}".
    static void Remember(string key, object?[] arguments, string result) => origins.TryAdd(result, (key, arguments));
}
