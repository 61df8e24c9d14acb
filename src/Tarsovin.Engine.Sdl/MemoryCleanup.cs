using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Frees memory when a scene ends, and when nothing but idle animations has moved for some seconds. In between, the
/// caches of meshes, of rasters and of Skia limit their own size. <see cref="TextureCache"/> keeps a texture until its
/// image has been disposed of.
/// </summary>
sealed class MemoryCleanup(WorldRenderer world, InterfaceRenderer interfaceRenderer)
{
    /// <summary>
    /// Call this when a game or the menu has been unloaded, before the next scene is built. The ground texture is kept,
    /// because the same map may be played again.
    /// </summary>
    public void AfterScene()
    {
        world.ForgetScene();
        interfaceRenderer.ForgetScene();
        GC.Collect();
    }

    /// <inheritdoc cref="Application.PrepareGround"/>
    public void PrepareGround(Picture ground)
    {
        // Loading a map takes the most memory, so make room first.
        ReturnGarbage();
        world.Ground.Prepare(ground);
    }

    /// <summary>
    /// Deletes the images that Skia has decoded, whose textures are enough to draw them. Collects garbage, and returns
    /// freed memory to the system. This takes a moment, so call it when nothing has moved for some seconds.
    /// </summary>
    public void FreeUnusedMemory()
    {
        ReturnGarbage();
        GC.WaitForPendingFinalizers();
        SKGraphics.PurgeResourceCache();
        NativeHeap.Trim();
    }

    // Unlike a normal collection, this returns the memory to the system at once.
    static void ReturnGarbage() =>
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
}
