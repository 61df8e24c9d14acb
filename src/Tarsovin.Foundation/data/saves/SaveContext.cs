namespace com.vantorstudios.foundation;

/// <summary>Builds a save file in memory, to be written in one go.</summary>
public class SaveContext : Context
{
    public readonly BinaryWriter writer;
    readonly MemoryStream body = new();

    public SaveContext(SerializationVersion version, bool isQuitting = false)
        : base(Phase.Saving, isQuitting)
    {
        this.version = version;
        stream = body;
        writer = new BinaryWriter(body);
    }

    /// <returns>True if the chapter already exists, which is a bug in the caller.</returns>
    public override bool Chapter(string identifier)
    {
        Log.Info("Beginning chapter '{0}'", identifier);
        int offset = checked((int)body.Length);
        if (chapters.Count > 0)
            chapters[^1].end = offset;

        bool isRepeated = HasChapter(identifier);
        if (isRepeated)
            Log.Error(
                "Saving chapter '{0}' is not unique. Another chapter has the same name. Saving anyway, but loading will probably break.",
                identifier
            );

        chapters.Add(new ChapterBundle(identifier, offset, ChapterBundle.Open));
        writer.Write(identifier);
        return isRepeated;
    }

    /// <summary>Builds the header, with the chapter table.</summary>
    public MemoryStream GetMetaData()
    {
        var header = new MemoryStream();
        var headerWriter = new BinaryWriter(header);
        headerWriter.Write(magicstring);
        headerWriter.Write((int)version);
        headerWriter.Write(chapters.Count);
        foreach (var chapter in chapters)
        {
            headerWriter.Write(chapter.name);
            headerWriter.Write(chapter.start);
            headerWriter.Write(chapter.end);
        }
        header.Position = 0;
        return header;
    }

    /// <summary>The complete file: the header, followed by the body.</summary>
    public byte[] ToBytes() => [.. GetMetaData().ToArray(), .. body.ToArray()];

    /// <summary>Replaces the file. On failure, throws and leaves the previous file intact.</summary>
    public void WriteToFile(FileStrategy file)
    {
        using var timing = TimeWriting(file.filename);
        var result = file.Write(ToBytes());
        if (result.HasError())
            throw new IOException(result.GetLocalisedError());
    }

    /// <summary>Replaces a file in the data folder. On failure, throws and leaves the previous file intact.</summary>
    public void WriteToFile(string filename)
    {
        using var timing = TimeWriting(filename);
        AtomicFile.Write(GetFullFilePath(filename), ToBytes());
    }

    Benchmark TimeWriting(string filename) => new($"Writing {body.Length} bytes to {filename}");

    public override void Dispose()
    {
        // A LoadContext that was made from this object shares the stream, and may have closed it already.
        if (stream is { CanWrite: true })
        {
            Log.Info("Wrote {0} byte(s) to save context. SaveContext is now closed.", body.Length);
            writer.Dispose();
        }
        stream = null;
    }

    public override Context Serialize(ref byte v)
    {
        writer.Write(v);
        return this;
    }

    public override Context Serialize(ref short v)
    {
        writer.Write(v);
        return this;
    }

    public override Context Serialize(ref int v)
    {
        writer.Write(v);
        return this;
    }

    public override Context Serialize(ref long v)
    {
        writer.Write(v);
        return this;
    }

    public override Context Serialize(ref ulong v)
    {
        writer.Write(v);
        return this;
    }

    public override Context Serialize(ref float v)
    {
        writer.Write(v);
        return this;
    }

    public override Context Serialize(ref string v)
    {
        writer.Write(v);
        return this;
    }

    public override Context Serialize(ref bool v)
    {
        writer.Write(v);
        return this;
    }

    public override Context Serialize(ref byte[] v)
    {
        writer.Write(v.Length);
        writer.Write(v);
        return this;
    }

    public override int SerializeCount(int count, int bytesEach = 1)
    {
        writer.Write(count);
        return count;
    }
}
