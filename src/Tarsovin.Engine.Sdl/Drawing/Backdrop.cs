using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// A copy of the frame as it was once the first things had been drawn. While those stay as they are, as the land mostly
/// does, it is copied back, at a fraction of what drawing them costs.
/// </summary>
sealed class Backdrop(GL gl)
{
    // Fewer are sooner drawn than copied.
    const int FewestWorthKeeping = 20;

    FrameBuffer? copy;
    (uint Handle, int Width, int Height, int Samples) frame;
    bool isPossible = true;
    int held;
    int steady;

    /// <param name="buffer">What is drawn into; null is the window.</param>
    /// <param name="steadyThings">How many things, from the first on, are as they were in the last frame.</param>
    public void Begin(FrameBuffer? buffer, int steadyThings)
    {
        frame = (buffer?.Handle ?? 0, Display.Width, Display.Height, buffer?.Samples ?? 0);
        steady = steadyThings;
        if (steady < held)
            held = 0;
        if (copy != null && (copy.Width, copy.Height, copy.Samples) != (frame.Width, frame.Height, frame.Samples))
            Drop();
    }

    /// <summary>Copies back what is held, and answers how many things need not be drawn.</summary>
    public int Restore()
    {
        if (held > 0)
            copy?.Restore(frame.Handle);
        return held;
    }

    public bool WantsToKeep(int drawn) => isPossible && held == 0 && drawn == steady && steady >= FewestWorthKeeping;

    public void Keep(int drawn)
    {
        bool isFirst = copy == null;
        copy ??= new(gl, frame.Width, frame.Height, frame.Samples);
        _ = isFirst ? gl.GetError() : default;
        copy.Keep(frame.Handle);

        // A window's depth may be of a kind that cannot be copied.
        isPossible = !isFirst || gl.GetError() == GLEnum.NoError;
        held = isPossible ? drawn : 0;
    }

    public void Drop()
    {
        copy?.Dispose();
        (copy, held) = (null, 0);
    }
}
