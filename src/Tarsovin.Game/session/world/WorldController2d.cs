/*
 * Hands the map's worldmap to the territories' materials before the base class loads the game, so
 * meta must be set beforehand.
 */
namespace vantor.game;

/// <summary>The touch front end's world.</summary>
public partial class WorldController2d : WorldController
{
    public WorldMeta2d? meta2d => meta as WorldMeta2d;

    public override void LoadWithLauncher(LaunchData launch)
    {
        foreach (var territory in group)
            territory?.meshRenderer.OwnMaterial.Set("_WorldMap", meta2d?.worldmap);
        base.LoadWithLauncher(launch);
    }
}
