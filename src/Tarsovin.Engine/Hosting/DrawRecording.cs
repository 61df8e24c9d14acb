using System.Runtime.InteropServices;

namespace Tarsovin.Engine;

/// <summary>
/// Records all draw calls of a frame with their parameters, so that the frame can be compared with the last one that
/// was drawn. If they are the same, drawing can be skipped.
/// </summary>
public sealed class DrawRecording
{
    const int None = -1;
    const float IdleStepsPerSecond = 6;

    byte[] bytes = [];
    byte[] drawnBytes = [];
    int length;
    int drawnLength = None;

    /// <summary>
    /// Changes six times a second. While only idle animations run, such as water and blinking marks, the world is
    /// redrawn when this changes.
    /// </summary>
    public static float IdleAnimationStep => MathF.Floor(Time.Now * IdleStepsPerSecond);

    /// <summary>Whether this is the same as the last frame that was drawn.</summary>
    public bool IsUnchanged =>
        drawnLength != None && bytes.AsSpan(0, length).SequenceEqual(drawnBytes.AsSpan(0, drawnLength));

    /// <summary>The number of bytes recorded so far.</summary>
    public int Length => length;

    /// <summary>The number of bytes, from the start, that are the same as in the last frame that was drawn.</summary>
    public int UnchangedLength =>
        drawnLength == None ? 0 : bytes.AsSpan(0, length).CommonPrefixLength(drawnBytes.AsSpan(0, drawnLength));

    /// <summary>Starts a new recording.</summary>
    public void Begin() => length = 0;

    /// <summary>Call this when the recorded frame is drawn: later recordings are compared with it.</summary>
    public void MarkDrawn()
    {
        (bytes, drawnBytes) = (drawnBytes, bytes);
        (length, drawnLength) = (0, length);
    }

    public DrawRecording Write(Picture? picture)
    {
        picture?.MarkVisible();
        return Write(picture?.Version ?? 0);
    }

    /// <summary>
    /// Writes the value's raw bytes, so its type must have no padding. (A tuple has, and its padding bytes are
    /// undefined.)
    /// </summary>
    public DrawRecording Write<T>(T value)
        where T : unmanaged => Write(new ReadOnlySpan<T>(in value));

    public DrawRecording Write<T>(ReadOnlySpan<T> values)
        where T : unmanaged
    {
        var added = MemoryMarshal.AsBytes(values);
        if (length + added.Length > bytes.Length)
            Array.Resize(ref bytes, 2 * (length + added.Length));
        added.CopyTo(bytes.AsSpan(length));
        length += added.Length;
        return this;
    }
}
