namespace com.vantorstudios.foundation;

/// <summary>Writes or reads a save file, which consists of named chapters.</summary>
public abstract partial class Context(Phase phase, bool isQuitting) : IDisposable
{
    /// <summary>An entry of the chapter table. Offsets are relative to the start of the body.</summary>
    public sealed class ChapterBundle(string name, int start, int end)
    {
        /// <summary>The <see cref="end"/> of the last chapter, which fills the rest of the file.</summary>
        public const int Open = -1;

        public string name = name;
        public int start = start;
        public int end = end;
    }

    /// <summary>Null after the context was closed, or if the file to load was not found.</summary>
    public Stream? stream { get; set; }
    public readonly string magicstring = "VANTOR_DOVREX_SAVE";
    public readonly Phase phase = phase;
    public SerializationVersion version { get; set; }

    /// <summary>Whether the game is being saved because the player leaves it or the program closes.</summary>
    public readonly bool isQuitting = isQuitting;
    public readonly List<ChapterBundle> chapters = [];
    public readonly List<ISerializeCompleted> callOnComplete = [];

    public static string GetFullFilePath(string filename) => Path.Combine(Application.DataFolder, filename);

    public abstract void Dispose();

    /// <summary>Begins a chapter when saving; seeks to it when loading.</summary>
    /// <returns>Whether the file already had this chapter. False is an error when loading, true when saving.</returns>
    public abstract bool Chapter(string identifier);

    /// <summary>
    /// Begins a chapter that older files lack. Returns false if it should be skipped: when saving, because it is not
    /// needed; when loading, because the file does not have it.
    /// </summary>
    public bool OptionalChapter(string identifier, bool isNeeded = true)
    {
        if (!(phase == Phase.Saving ? isNeeded : HasChapter(identifier)))
            return false;
        Chapter(identifier);
        return true;
    }

    protected bool HasChapter(string identifier) => chapters.Exists(chapter => chapter.name == identifier);

    /// <summary>Notifies the objects that were saved or loaded so far that the file is complete.</summary>
    public void Complete()
    {
        foreach (var listener in callOnComplete.ToArray())
            listener.SerializeComplete(this, version, phase);
    }
}
