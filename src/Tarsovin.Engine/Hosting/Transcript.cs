using System.Runtime.InteropServices;

namespace Tarsovin.Engine;

/// <summary>
/// All that a frame would draw, written down in order, so that it can be held against the last one that was drawn
/// without drawing it.
/// </summary>
public sealed class Transcript
{
    const int None = -1;
    const float SlowStepsASecond = 6;

    byte[] text = [];
    byte[] drawnText = [];
    int length;
    int drawnLength = None;

    /// <summary>
    /// While nothing else moves, water, blinking marks and the like have the world drawn only when this number changes.
    /// </summary>
    public static float SlowStep => MathF.Floor(Time.Now * SlowStepsASecond);

    /// <summary>Whether it says the same as the last one that was drawn.</summary>
    public bool IsRepeated =>
        drawnLength != None && text.AsSpan(0, length).SequenceEqual(drawnText.AsSpan(0, drawnLength));

    /// <summary>How much has been written so far.</summary>
    public int Length => length;

    /// <summary>How much from the start is as it was in the last one that was drawn.</summary>
    public int RepeatedLength =>
        drawnLength == None ? 0 : text.AsSpan(0, length).CommonPrefixLength(drawnText.AsSpan(0, drawnLength));

    /// <summary>Starts a new one.</summary>
    public void Begin() => length = 0;

    /// <summary>What it says has been drawn, and the next ones are held against it.</summary>
    public void MarkDrawn()
    {
        (text, drawnText) = (drawnText, text);
        (length, drawnLength) = (0, length);
    }

    public Transcript Write(Picture? picture)
    {
        picture?.Watch();
        return Write(picture?.Edition ?? 0);
    }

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
