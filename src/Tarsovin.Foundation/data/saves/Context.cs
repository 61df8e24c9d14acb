namespace com.vantorstudios.foundation;

/// <summary>A save file as its contents see it: named chapters of values, being either written or read.</summary>
public abstract partial class Context(Phase phase, bool isQuitting) : IDisposable
{
    /// <summary>A line of the chapter table. Offsets count from the body's first byte.</summary>
    public sealed class ChapterBundle(string name, int start, int end)
    {
        /// <summary>The <see cref="end"/> of a chapter that no other follows.</summary>
        public const int Open = -1;

        public string name = name;
        public int start = start;
        public int end = end;
    }

    /// <summary>Null once the context is closed, and for a load whose file was not found.</summary>
    public Stream? stream { get; set; }
    public readonly string magicstring = "VANTOR_DOVREX_SAVE";
    public readonly Phase phase = phase;
    public SerializationVersion version { get; set; }

    /// <summary>Whether the save is made because the application is closing.</summary>
    public readonly bool isQuitting = isQuitting;
    public readonly List<ChapterBundle> chapters = [];
    public readonly List<ISerializeCompleted> callOnComplete = [];

    public static string GetFullFilePath(string filename) => Path.Combine(Application.DataFolder, filename);

    public abstract void Dispose();

    /// <summary>Opens a chapter when saving; finds it when loading.</summary>
    public abstract bool Chapter(string identifier);

    /// <summary>
    /// Opens a chapter that older files do not have. False when there is nothing to write in it, or none to read.
    /// </summary>
    public bool OptionalChapter(string identifier, bool isNeeded = true)
    {
        if (!(phase == Phase.Saving ? isNeeded : HasChapter(identifier)))
            return false;
        Chapter(identifier);
        return true;
    }

    protected bool HasChapter(string identifier) => chapters.Exists(chapter => chapter.name == identifier);

    /// <summary>Tells the objects met so far that the file is done.</summary>
    public void Complete()
    {
        foreach (var listener in callOnComplete.ToArray())
            listener.SerializeComplete(this, version, phase);
    }
}
