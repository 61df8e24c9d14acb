using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Caches the picture of the terrain, whose meshes are drawn before everything else and always in the same order. While
/// they do not change, each frame starts with a copy of that picture, which is much faster than drawing them again.
/// </summary>
sealed class TerrainCache(GL gl)
{
    // With fewer unchanged meshes than this, drawing them again is faster than copying the frame.
    const int MinMeshes = 20;

    FrameBuffer? copy;
    (uint Handle, int Width, int Height, int Samples) frame;
    bool isSupported = true;
    int cachedMeshes;
    int unchangedMeshes;

    /// <summary>Call this at the start of each frame.</summary>
    /// <param name="buffer">The buffer that the frame is drawn into; null for the window.</param>
    /// <param name="unchanged">
    /// How many meshes at the start of the drawing order are the same as in the last drawn frame.
    /// </param>
    public void Begin(FrameBuffer? buffer, int unchanged)
    {
        frame = (buffer?.Handle ?? 0, Display.Width, Display.Height, buffer?.Samples ?? 0);
        unchangedMeshes = unchanged;
        if (unchangedMeshes < cachedMeshes)
            cachedMeshes = 0;
        if (copy != null && (copy.Width, copy.Height, copy.Samples) != (frame.Width, frame.Height, frame.Samples))
            Clear();
    }

    /// <summary>Draws the cached meshes, if there are any, and returns their number.</summary>
    public int Restore()
    {
        if (cachedMeshes > 0)
            copy?.CopyAllTo(frame.Handle);
        return cachedMeshes;
    }

    /// <summary>
    /// Call this before each visual and after the last one. It saves the picture when all unchanged meshes are in it,
    /// and keeps it until one of these changes.
    /// </summary>
    /// <param name="drawn">How many visuals have been drawn into the frame. The unchanged meshes come first.</param>
    public void SaveIfComplete(int drawn)
    {
        if (!isSupported || cachedMeshes > 0 || drawn != unchangedMeshes || unchangedMeshes < MinMeshes)
            return;
        copy ??= new(gl, frame.Width, frame.Height, frame.Samples);
        isSupported = TryCopyFrame(copy);
        cachedMeshes = isSupported ? drawn : 0;
    }

    // Returns false if the window's depth buffer has another format than ours.
    bool TryCopyFrame(FrameBuffer target)
    {
        gl.GetError(); // Clears any earlier error.
        target.CopyAllFrom(frame.Handle);
        return gl.GetError() == GLEnum.NoError;
    }

    public void Clear()
    {
        copy?.Dispose();
        (copy, cachedMeshes) = (null, 0);
    }
}
