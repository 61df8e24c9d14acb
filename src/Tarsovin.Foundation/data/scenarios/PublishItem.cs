using System.Text.Json;

namespace com.vantorstudios.foundation;

/// <summary>Stores on this device that a scenario was published, and its id in the store.</summary>
public class PublishItem(
    string publishId,
    bool hasPublished,
    PublishItem.Visibility visibility,
    long localTicksLastPublished,
    string title = ""
)
{
    public const string filename = "publish.json";

    public enum Visibility
    {
        Public = 0,
        FriendsOnly = 1,
        Private = 2,
        None = 3,
    }

    /// <summary>The description of a scenario in the store.</summary>
    public class Meta(string path, string title, string description, string preview, List<string> tags)
    {
        public string path = path;
        public string title = title;
        public string description = description;
        public string preview = preview;
        public List<string> tags = tags;
    }

    [Saved]
    readonly Visibility _visibility = visibility;

    [Saved]
    readonly string _publishId = publishId;

    [Saved]
    readonly bool _hasPublished = hasPublished;

    [Saved]
    readonly long _localTicksLastPublished = localTicksLastPublished;

    [Saved]
    readonly string _title = title;

    PublishItem()
        : this("", hasPublished: false, Visibility.Public, 0) { }

    public Visibility visibility => _visibility;

    /// <summary>The id that the author's tool has chosen, and not the hub's uniqId.</summary>
    public string publishId => _publishId;
    public bool hasPublished => _hasPublished;

    /// <summary>The <see cref="MetaVariables.ticksLastSaved"/> of the version that was last published.</summary>
    public long localTicksLastPublished => _localTicksLastPublished;

    /// <summary>
    /// The title when it was published; empty before that, and in older files. If the scenario now has another title,
    /// its folder may be a copy that became a new scenario.
    /// </summary>
    public string title => _title;

    /// <returns>Null if the directory has no such file, or an unreadable one, which is logged.</returns>
    public static PublishItem? LoadLocalItem(string path)
    {
        if (!File.Exists(Path.Combine(path, filename)))
            return null;
        try
        {
            return Json.FromJson<PublishItem>(new FileStreamStrategy(filename, path).ReadAllAsString());
        }
        catch (Exception e) when (e is IOException or JsonException or InvalidOperationException)
        {
            Log.Error("Unable to read {0} in '{1}': {2}", filename, path, e.Message);
            return null;
        }
    }

    public static Error SaveLocalItem(string path, PublishItem item) =>
        new FileStreamStrategy(filename, path).Write(Json.ToJson(item, pretty: true));
}
