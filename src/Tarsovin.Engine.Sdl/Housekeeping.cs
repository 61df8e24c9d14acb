namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Decides what is freed, and when. Besides, each cache has a bound: once it is full, it drops what has gone unseen for
/// longest.
/// </summary>
sealed class Housekeeping(WorldRenderer world, InterfaceRenderer overlay)
{
    bool hasSpareGround;

    /// <summary>
    /// A game or the menu was left, and the next scene is not built yet. The ground stays, as the same map may be played
    /// again.
    /// </summary>
    public void SceneWasLeft()
    {
        world.ForgetScene();
        overlay.ForgetScene();
        hasSpareGround = true;
        GC.Collect();
    }

    /// <summary>A map is about to be built, whose ground takes the place of the last one.</summary>
    public void MapComes(Picture ground)
    {
        world.Ground.Prepare(ground);
        hasSpareGround = false;
    }

    /// <summary>The picture has stood for a while, and nobody waits for a frame.</summary>
    public void WindowRests()
    {
        if (hasSpareGround)
            world.Ground.Drop();
        hasSpareGround = false;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        NativeHeap.GiveBackFreedMemory();
    }
}
