using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Caches the frame as it looked after the first, unchanging meshes had been drawn, which are mostly terrain. While
/// they do not change, the cached copy is blitted into the frame, which is much faster than drawing them again.
/// </summary>
sealed class StaticLayerCache(GL gl)
{
    // With fewer unchanged meshes than this, drawing them again is faster than copying the frame.
    const int MinMeshes = 20;

    FrameBuffer? copy;
    (uint Handle, int Width, int Height, int Samples) target;
    bool isSupported = true;
    int cachedMeshes;
    int unchangedMeshes;

    /// <summary>Call this at the start of each frame.</summary>
    /// <param name="buffer">The render target; null for the window.</param>
    /// <param name="unchanged">How many meshes, from the first one drawn, are the same as in the last frame.</param>
    public void Begin(FrameBuffer? buffer, int unchanged)
    {
        target = (buffer?.Handle ?? 0, Display.Width, Display.Height, buffer?.Samples ?? 0);
        unchangedMeshes = unchanged;
        if (unchangedMeshes < cachedMeshes)
            cachedMeshes = 0;
        if (copy != null && (copy.Width, copy.Height, copy.Samples) != (target.Width, target.Height, target.Samples))
            Clear();
    }

    /// <summary>Draws the cached meshes, if there are any, and returns their number.</summary>
    public int Restore()
    {
        if (cachedMeshes > 0)
            copy?.CopyAllTo(target.Handle);
        return cachedMeshes;
    }

    /// <summary>Whether to call <see cref="Save"/> now that so many meshes have been drawn.</summary>
    public bool ShouldSave(int drawn) =>
        isSupported && cachedMeshes == 0 && drawn == unchangedMeshes && unchangedMeshes >= MinMeshes;

    public void Save(int drawn)
    {
        bool isFirst = copy == null;
        copy ??= new(gl, target.Width, target.Height, target.Samples);
        _ = isFirst ? gl.GetError() : default;
        copy.CopyAllFrom(target.Handle);

        // Copying fails if the window's depth buffer has another format than ours.
        isSupported = !isFirst || gl.GetError() == GLEnum.NoError;
        cachedMeshes = isSupported ? drawn : 0;
    }

    public void Clear()
    {
        copy?.Dispose();
        (copy, cachedMeshes) = (null, 0);
    }
}
