namespace Tarsovin.Tools;

/// <summary>Reads the screen in English, whatever the language, by remembering what each text was made from.</summary>
public static class English
{
    static readonly Dictionary<string, string> originals = [];

    /// <summary>Every text that the look-up has given since the host started, and its English.</summary>
    public static IReadOnlyDictionary<string, string> Originals => originals;

    public static void Listen()
    {
        originals.Clear();
        Locale.LookedUp = Remember;
    }

    /// <summary>A text that did not come from the look-up is given back as it is.</summary>
    public static string Of(string shown) => originals.GetValueOrDefault(shown, shown);

    public static string Of(Label label) =>
        Locale.CurrentLanguage == Locale.EN ? label.Text
        : label.English is { } key && !key.Contains('{') ? key
        : Of(label.Text);

    static void Remember(string key, object?[] arguments, string result)
    {
        // A translated text that is looked up a second time is no key.
        if (key == result && originals.ContainsKey(result))
            return;
        originals[result] = Locale.Fill(key, [.. arguments.Select(it => it is string text ? Of(text) : it)]) ?? key;
    }
}
