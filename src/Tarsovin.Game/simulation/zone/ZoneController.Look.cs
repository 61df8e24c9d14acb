/*
 * Turns flags in the zone's simulation into what the player sees: bombing explosions, recruitment
 * effects and the grayscale view. ShowBombing starts an explosion, which EachFrame then runs to
 * its end while also passing on the grayscale state and starting recruitment effects. The two
 * effect fields keep a second effect of the same kind from starting while one is running.
 */
namespace vantor.game;

public partial class ZoneController
{
    Grayscale[] grayscaleSprites = [];

    /// <summary>The effect for new fighters. <c>simulation.rebel_visual_activity</c> is for explosions.</summary>
    IEffect? rebelVisualActivity;
    IEffect? explosion;

    /// <summary>The zone's bounding box on the screen.</summary>
    public UIAnchors GetAnchors() => polygon.GetAnchors(ToScreen);

    static Vector2 ToScreen(Vector2 point)
    {
        if (ScreenSpace.sharedInstance is { } screenSpace)
            return screenSpace.WorldToScreenSpace(point.ToVector3(0f)).XY();
        return Camera.Main is { } camera ? camera.WorldToScreen(point.ToVector3(0f)).XY() : point;
    }

    protected override void EachFrame()
    {
        if (!hasSimulation)
            return;

        if (explosion != null)
        {
            explosion.Run();
            // Clearing the flag on each frame of the explosion drops bombings reported meanwhile,
            // so they do not queue up behind it.
            simulation.rebel_visual_activity = false;
            if (!explosion.running)
                explosion = null;
        }

        zonerenderer.ShowGrayscale(grayScale);
        ShowRecruitment();
    }

    void CollectGrayscaleSprites()
    {
        grayscaleSprites = [.. GetAllInChildren<Grayscale>()];
        foreach (var sprite in grayscaleSprites)
            sprite.SetMaterial(zonerenderer.grayscaleMaterial);
    }

    void ShowBombing()
    {
        if (!simulation.rebel_visual_activity || explosion != null)
            return;
        explosion = EffectFactory.CreateZoneBombing();
        explosion.SetParent(world.effects.GetRoot("Middle"));
        var target = RandomTraversableHex(avoidBorder: true)?.position ?? position;
        explosion.Play(target.ToVector3(0f), raycast: true);
    }

    void ShowRecruitment()
    {
        // While an effect runs the flag stays set, so the next effect follows it. Otherwise the
        // flag is used up, even when missing Intel or the military tutorial keeps the effect
        // hidden.
        if (!simulation.rebel_visual_spawn_activity || rebelVisualActivity is { running: true })
            return;
        simulation.rebel_visual_spawn_activity = false;
        if (simulation.full_intel && !world.tutorial.IsMode(Tutorial.Mode.Military))
            rebelVisualActivity = EffectFactory.RebelVisualActivity(
                world.effects,
                position.ToVector3(0f),
                world.effects.GetRoot("Middle")
            );
    }
}
