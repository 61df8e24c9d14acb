namespace vantor.game;

/// <summary>Marks the zone that receives development aid. It is removed when the next one is placed.</summary>
public class DevAidBuilder : Token
{
    public const string Template = "prefabs/tokens/DevAidBuilder";

    public readonly Timer timer = new(10000, TimerType.GameTurns, autostart: true);

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        discovered = true;
        lockMovement = true;
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        if (!timer.Elapsed())
            return;
        Destroy();
        timer.Stop();
    }
}
