using System.Runtime.InteropServices;

namespace Tarsovin.Engine;

/// <summary>
/// All that a frame would draw, written down in order, so that it can be held against the last one without drawing
/// either.
/// </summary>
public sealed class Transcript
{
    const int None = -1;

    byte[] text = [];
    byte[] lastText = [];
    int length = None;
    int lastLength = None;

    /// <summary>Whether it says the same as the last one.</summary>
    public bool IsRepeated =>
        lastLength != None && text.AsSpan(0, length).SequenceEqual(lastText.AsSpan(0, lastLength));

    /// <summary>Starts a new one; the one so far becomes the last.</summary>
    public void Begin()
    {
        (text, lastText) = (lastText, text);
        (length, lastLength) = (0, length);
    }

    /// <summary>The next one will not count as repeated, whatever it says.</summary>
    public void Forget() => length = None;

    /// <summary>
    /// A part goes in as it lies in memory, so its type must leave no gaps. Those of a tuple could hold anything.
    /// </summary>
    public Transcript Write<T>(T part)
        where T : unmanaged => Write(new ReadOnlySpan<T>(in part));

    public Transcript Write<T>(ReadOnlySpan<T> parts)
        where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(parts);
        if (length + bytes.Length > text.Length)
            Array.Resize(ref text, 2 * (length + bytes.Length));
        bytes.CopyTo(text.AsSpan(length));
        length += bytes.Length;
        return this;
    }
}
