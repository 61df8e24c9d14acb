namespace vantor.engine;

/// <summary>
/// A keyboard shortcut whose keys the player can change. Its writable fields are stored in the settings file.
/// </summary>
[Serializable]
public partial class ButtonEvent
{
    /// <summary>The codes of the seven mouse buttons. Shortcuts cannot use them.</summary>
    public static readonly Key[] blackList = [.. Enumerable.Range(323, 7).Select(code => (Key)code)];

    public Ident ident;
    public string descriptiveName = "";
    public string description = "";
    public Key key;
    public readonly Key defaultKey;
    public Key alternative;
    public readonly Key defaultAlternative;
    public readonly Category category;

    // Nothing reads these two.
    public readonly Category[]? dependencies;
    public readonly bool remap;

    static readonly List<ButtonEvent> Unsaved = [];

    /// <summary>Returns the stored shortcuts. The game replaces this to read the player's settings.</summary>
    public static Func<List<ButtonEvent>> ReadSettings = () => Unsaved;
    public static Action SaveSettings = () => { };

    /// <summary>For loading the settings file.</summary>
    public ButtonEvent() { }

    public ButtonEvent(
        Ident ident,
        string descriptiveName,
        string description,
        Key key,
        Category category,
        Category[]? dependencies = null,
        bool remap = false,
        Key alternative = Key.None
    )
    {
        this.ident = ident;
        this.descriptiveName = descriptiveName;
        this.description = description;
        this.key = defaultKey = key;
        this.alternative = defaultAlternative = alternative;
        this.category = category;
        this.dependencies = dependencies;
        this.remap = remap;
    }

    public enum Category
    {
        MainMapShortcuts,
        MenuShortcuts,
    }

    /// <summary>The shortcuts in the player's settings.</summary>
    public static List<ButtonEvent> GetAll() => ReadSettings();

    /// <summary>
    /// Gives each shortcut its stored keys, or the default for a key that is not stored or not valid. Then replaces the
    /// stored list by the actual shortcuts, so that tooltips show the keys that are in use.
    /// </summary>
    public static void ApplyStoredBindings()
    {
        var stored = GetAll();
        foreach (var binding in Table)
        {
            var saved = stored.Find(entry => entry.ident == binding.ident);
            binding.key = ValidOrDefault(saved?.key, binding.defaultKey);
            binding.alternative = ValidOrDefault(saved?.alternative, binding.defaultAlternative);
        }
        stored.Clear();
        stored.AddRange(Table);
    }

    /// <summary>The digit for the keys 0 to 5, otherwise null. <see cref="NameOf"/> names every key.</summary>
    public static string? GetNameRemap(Key code) =>
        code is >= Key.Alpha0 and <= Key.Alpha5 ? ((char)code).ToString() : null;

    public static bool IsBlackListed(Key code) => blackList.Contains(code);

    /// <summary>
    /// Returns whether a key is free, and otherwise the shortcut that uses it, which can be <paramref name="binding"/>
    /// itself.
    /// </summary>
    public static (bool free, bool isAlternative, ButtonEvent? conflict) CanUse(ButtonEvent binding, Key code)
    {
        var conflict = GetAll().Find(entry => entry.key == code || entry.alternative == code);
        return (conflict == null, conflict != null && conflict.key != code, conflict);
    }

    public void AssignKey(Key key) => Assign(key, alternative);

    public void AssignAlternative(Key key) => Assign(this.key, key);

    /// <summary>Changes the keys and saves the settings.</summary>
    public void Assign(Key key, Key alternative)
    {
        this.key = key;
        this.alternative = alternative;
        if (GetAll().Find(entry => entry.ident == ident) is { } stored)
            (stored.key, stored.alternative) = (key, alternative);
        else
        {
            Log.Error(
                "Unable to locate key {0} in collection. Adding it now (this is weird :<) Exception {1}",
                ident,
                "no stored binding has that ident"
            );
            GetAll().Add(this);
        }
        SaveSettings();
    }

    public override string ToString() => ident.ToString();

    static Key ValidOrDefault(Key? stored, Key fallback) =>
        stored is { } code && Enum.IsDefined(code) && !IsBlackListed(code) ? code : fallback;
}

[Serializable]
public class ButtonEventCollection
{
    public List<ButtonEvent> keys = [];
}

/// <summary>The shortcuts by category.</summary>
[Serializable]
public class ButtonListionary : Listionary<ButtonEvent.Category, ButtonEventCollection>;
