namespace com.vantorstudios.foundation;

/// <summary>
/// Reads a save file. Errors in the chapter structure are logged and ignored; unreadable data throws.
/// </summary>
public class LoadContext : Context
{
    // The size of an entry with an empty name: a length byte and two offsets.
    const int MinChapterEntryBytes = 1 + 2 * sizeof(int);

    /// <summary>If the file was not found, this has an empty stream, and every read throws.</summary>
    public BinaryReader reader { get; private set; } = new(Stream.Null);

    /// <summary>Where the chapters begin in the stream, after the file's header.</summary>
    public long chapterOffset;
    public ChapterBundle? currentChapter;

    /// <summary>The file's name without its folder; empty for a save in memory.</summary>
    public string FileName { get; } = "";

    public LoadContext(FileStrategy file)
        : base(Phase.Loading, isQuitting: false)
    {
        FileName = Path.GetFileName(file.filename);
        if (file.Exists())
            Open(file.ReadAll() ?? throw new IOException($"Unable to read file {file.FullPath()}"));
        else
            Log.Error("Created Load context from empty file: {0}", file.FullPath());
    }

    /// <summary>
    /// Reads a file of the data folder. With <paramref name="fullpath"/>, the name is the path of any file or resource.
    /// </summary>
    public LoadContext(string filename, bool fullpath = false)
        : base(Phase.Loading, isQuitting: false)
    {
        FileName = Path.GetFileName(filename);
        string path = fullpath ? filename : GetFullFilePath(filename);
        if (File.Exists(path))
            Open(File.OpenRead(path));
        else if (Resources.Bytes(path) is { } bytes)
            Open(bytes);
        else
            Log.Error("Could not open '{0}' for deserialization.", path);
    }

    /// <summary>Reads a save file that is already in memory.</summary>
    public LoadContext(byte[] file)
        : base(Phase.Loading, isQuitting: false) => Open(file);

    /// <summary>Reads what was written to <paramref name="save"/>. Both then share one stream.</summary>
    public LoadContext(SaveContext save)
        : base(Phase.Loading, isQuitting: false)
    {
        reader = new BinaryReader(save.GetMetaData());
        ReadHeader();
        stream = save.stream ?? throw new ObjectDisposedException(nameof(SaveContext));
        stream.Position = 0;
        reader = new BinaryReader(stream);
    }

    Stream Source => reader.BaseStream;

    /// <summary>The number of bytes from the current position to the end of the file.</summary>
    public long Remaining => Source.Length - Source.Position;

    void Open(byte[] file) => Open(new MemoryStream(file, writable: false));

    void Open(Stream file)
    {
        try
        {
            reader = new BinaryReader(file);
            ReadHeader();
            stream = file;
            chapterOffset = file.Position;
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    void ReadHeader()
    {
        string magic = reader.ReadString();
        if (magic != magicstring)
            Log.Warning(
                "Read magic string '{0}', which does not match expected value '{1}'. File is probably not a save game.",
                magic,
                magicstring
            );

        version = (SerializationVersion)reader.ReadInt32();
        int count = SerializeCount(0, MinChapterEntryBytes);
        for (int i = 0; i < count; i++)
            chapters.Add(new ChapterBundle(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32()));
    }

    /// <returns>Whether the chapter was found. If so, the reader is at the start of its contents.</returns>
    public override bool Chapter(string identifier)
    {
        CheckChapterWasReadExactly(identifier);

        var found = chapters.Find(chapter => chapter.name == identifier);
        if (found == null)
        {
            Log.Error(
                "Chapter '{0}' is not found, loading will now likely crash. These chapters are available: {1}",
                identifier,
                string.Join(",", chapters.Select(chapter => chapter.name))
            );
            return false;
        }

        int next = currentChapter == null ? 0 : chapters.IndexOf(currentChapter) + 1;
        if (next < chapters.Count && chapters[next] != found)
            Log.Info(
                "Reading chapters out-of-order. This is unexpected, but supported. Requested to read '{0}' but chronologically encountered '{1}'.",
                identifier,
                chapters[next].name
            );

        currentChapter = found;
        Seek(found);
        string stored = reader.ReadString();
        if (stored != identifier)
            Log.Error("Expected serialisation chapter '{0}', but encountered '{1}'.", identifier, stored);
        return true;
    }

    void CheckChapterWasReadExactly(string requested)
    {
        if (currentChapter == null)
            return;
        long expected = currentChapter.end == ChapterBundle.Open ? Source.Length : chapterOffset + currentChapter.end;
        if (Source.Position != expected)
            Log.Error(
                "Error reading chapter: '{0}', finished reading at offset {1} when {2} is expected. Next chapter requested for reading: '{3}'",
                currentChapter.name,
                Source.Position,
                expected,
                requested
            );
    }

    public bool Seek(long offset)
    {
        if (offset < 0 || offset >= Source.Length)
            return false;
        Source.Position = offset;
        return true;
    }

    public bool Seek(ChapterBundle? chapter)
    {
        if (chapter == null)
            return false;
        Source.Position = chapterOffset + chapter.start;
        return true;
    }

    /// <summary>Whether the next value is this text. Does not move the reader.</summary>
    public bool IsNext(string text)
    {
        using var expected = new MemoryStream();
        new BinaryWriter(expected).Write(text);
        long place = Source.Position;
        var found = reader.ReadBytes((int)expected.Length);
        Source.Position = place;
        return found.AsSpan().SequenceEqual(expected.ToArray());
    }

    /// <summary>
    /// Skips the rest of the file. Call it before stopping early, because <see cref="Dispose"/> logs an error if
    /// anything is left.
    /// </summary>
    public void SeekEOF() => Source.Position = Source.Length;

    public override void Dispose()
    {
        if (stream is { CanRead: true } && Remaining >= 1)
            Log.Error(
                "Read {0} bytes from load context. There are {1} byte(s) left. LoadContext is now closed.",
                Source.Position,
                Remaining
            );
        reader.Dispose();
        stream = null;
    }

    public override Context Serialize(ref byte v)
    {
        v = reader.ReadByte();
        return this;
    }

    public override Context Serialize(ref short v)
    {
        v = reader.ReadInt16();
        return this;
    }

    public override Context Serialize(ref int v)
    {
        v = reader.ReadInt32();
        return this;
    }

    public override Context Serialize(ref long v)
    {
        v = reader.ReadInt64();
        return this;
    }

    public override Context Serialize(ref ulong v)
    {
        v = reader.ReadUInt64();
        return this;
    }

    public override Context Serialize(ref float v)
    {
        v = reader.ReadSingle();
        return this;
    }

    public override Context Serialize(ref string v)
    {
        v = reader.ReadString();
        return this;
    }

    public override Context Serialize(ref bool v)
    {
        v = reader.ReadBoolean();
        return this;
    }

    public override Context Serialize(ref byte[] v)
    {
        v = reader.ReadBytes(SerializeCount(0));
        return this;
    }

    public override int SerializeCount(int count, int bytesEach = 1)
    {
        int stored = reader.ReadInt32();
        if (stored < 0)
            throw new InvalidDataException($"The save holds a negative count, {stored}.");
        if ((long)stored * bytesEach > Remaining)
            throw new EndOfStreamException($"The save holds a count of {stored} with only {Remaining} byte(s) left.");
        return stored;
    }
}
