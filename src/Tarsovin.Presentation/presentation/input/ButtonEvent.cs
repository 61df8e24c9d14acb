namespace vantor.engine;

/// <summary>
/// A named keyboard shortcut that the player can rebind. The settings file stores its writable fields.
/// </summary>
[Serializable]
public partial class ButtonEvent
{
    /// <summary>The codes of the seven mouse buttons, which cannot be bound.</summary>
    public static readonly Key[] blackList = [.. Enumerable.Range(323, 7).Select(code => (Key)code)];

    public Ident ident;
    public string descriptiveName = "";
    public string description = "";
    public Key key;
    public readonly Key defaultKey;
    public Key alternative;
    public readonly Key defaultAlternative;
    public readonly Category category;
    public readonly Category[]? dependencies;
    public readonly bool remap;

    static readonly List<ButtonEvent> Unsaved = [];

    /// <summary>Where the bindings are stored. The game hands in the player's settings.</summary>
    public static Func<List<ButtonEvent>> ReadSettings = () => Unsaved;
    public static Action SaveSettings = () => { };

    /// <summary>For reading the settings file.</summary>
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

    /// <summary>The bindings that the player's settings hold.</summary>
    public static List<ButtonEvent> GetAll() => ReadSettings();

    /// <summary>
    /// Gives every shortcut the keys stored for it, or else its defaults. The stored list then holds the table itself,
    /// so that what a tooltip names is what the keyboard does.
    /// </summary>
    public static void ApplyStoredBindings()
    {
        var stored = GetAll();
        foreach (var binding in Table)
        {
            var saved = stored.Find(entry => entry.ident == binding.ident);
            binding.key = UsableOr(saved?.key, binding.defaultKey);
            binding.alternative = UsableOr(saved?.alternative, binding.defaultAlternative);
        }
        stored.Clear();
        stored.AddRange(Table);
    }

    /// <summary>The digit for the first six keys of the number row; null where the key's own name serves.</summary>
    public static string? GetNameRemap(Key code) =>
        code is >= Key.Alpha0 and <= Key.Alpha5 ? ((char)code).ToString() : null;

    public static bool IsBlackListed(Key code) => blackList.Contains(code);

    /// <summary>Whether no stored binding uses the key yet. The binding that asks counts too.</summary>
    public static (bool free, bool isAlternative, ButtonEvent? conflict) CanUse(ButtonEvent binding, Key code)
    {
        var conflict = GetAll().Find(entry => entry.key == code || entry.alternative == code);
        return (conflict == null, conflict != null && conflict.key != code, conflict);
    }

    public void AssignKey(Key key) => Assign(key, alternative);

    public void AssignAlternative(Key key) => Assign(this.key, key);

    /// <summary>Rebinds the shortcut at once, and saves the settings.</summary>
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

    static Key UsableOr(Key? stored, Key fallback) =>
        stored is { } code && Enum.IsDefined(code) && !IsBlackListed(code) ? code : fallback;
}

[Serializable]
public class ButtonEventCollection
{
    public List<ButtonEvent> keys = [];
}

/// <summary>Bindings grouped by their category.</summary>
[Serializable]
public class ButtonListionary : Listionary<ButtonEvent.Category, ButtonEventCollection>;
