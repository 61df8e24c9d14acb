namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Decides what is freed, and when. Besides, each cache has a bound: once it is full, it drops what has gone unseen for
/// longest.
/// </summary>
sealed class Housekeeping(WorldRenderer world, InterfaceRenderer overlay)
{
    // Less is sooner kept than fetched again for the next click.
    const long BytesWorthTidying = 24 << 20;

    bool hasSpareGround;
    long bytesWhenTidied;

    /// <summary>
    /// A game or the menu was left, and the next scene is not built yet. The ground stays, as the same map may be played
    /// again.
    /// </summary>
    public void SceneWasLeft()
    {
        world.ForgetScene();
        overlay.ForgetScene();
        hasSpareGround = true;
        bytesWhenTidied = 0;
        GC.Collect();
    }

    /// <summary>A map is about to be built, whose ground takes the place of the last one.</summary>
    public void MapComes(Picture ground)
    {
        world.PrepareGround(ground);
        hasSpareGround = false;
    }

    /// <summary>The picture has stood for a while, and nobody waits for a frame.</summary>
    public void WindowRests()
    {
        if (hasSpareGround)
            world.DropGround();
        hasSpareGround = false;
        if (Environment.WorkingSet < bytesWhenTidied + BytesWorthTidying)
            return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        NativeHeap.GiveBackFreedMemory();
        bytesWhenTidied = Environment.WorkingSet;
    }
}
