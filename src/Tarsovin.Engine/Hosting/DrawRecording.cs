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
    /// Changes six times a second. While only idle animations run, such as water and blinking marks, the window is
    /// redrawn when this changes.
    /// </summary>
    public static float IdleAnimationStep => MathF.Floor(Time.Now * IdleStepsPerSecond);

    /// <summary>Whether this is the same as the last frame that was drawn.</summary>
    public bool IsUnchanged => IsUnchangedSoFar && length == drawnLength;

    /// <summary>Whether the last frame that was drawn began with everything that has been recorded so far.</summary>
    public bool IsUnchangedSoFar { get; private set; }

    /// <summary>Starts a new recording.</summary>
    public void Begin() => (length, IsUnchangedSoFar) = (0, drawnLength != None);

    /// <summary>Call this when the recorded frame is drawn: later recordings are compared with it.</summary>
    public void MarkDrawn()
    {
        (bytes, drawnBytes) = (drawnBytes, bytes);
        drawnLength = length;
        Begin();
    }

    public DrawRecording Write(Picture? picture)
    {
        // An unchanged frame is not drawn, but its pictures are still visible.
        picture?.MarkVisible();
        return Write(picture?.Version ?? 0);
    }

    /// <summary>
    /// Writes the value's raw bytes, so its type must have no padding. (A tuple can have some, with undefined
    /// content.)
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
        IsUnchangedSoFar =
            IsUnchangedSoFar
            && length + added.Length <= drawnLength
            && added.SequenceEqual(drawnBytes.AsSpan(length, added.Length));
        length += added.Length;
        return this;
    }
}
