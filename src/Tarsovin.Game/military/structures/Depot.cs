/*
 * Settles whether a supply site is plundered, collected or left waiting, from who holds its zone
 * and how many points it has gathered. OnSimulate makes that choice and updates the bar, while
 * subclasses supply the events, the reward and the handle. Collecting forces a decision on the
 * player, and plundering strengthens the insurgents.
 */
namespace vantor.game;

/// <summary>
/// A supply site. Soldiers who stay in its zone collect it. Insurgents who control the zone plunder it.
/// </summary>
public abstract class Depot : Token
{
    public float points_required = 10;

    /// <summary>Each soldier who collects it adds one point per turn. All are lost if no soldier stays.</summary>
    public float points_elapsed;

    public FillSprite fill => fillSprite;

    public IFillObject fillObject
    {
        get => field ?? fill;
        set;
    }

    protected abstract string DiscoveryEvent { get; }
    protected abstract string PlunderEvent { get; }

    /// <summary>The depot's contents, and the decision that offers them.</summary>
    protected abstract (TechVariables.AttachmentType attachment, string decision)? Reward { get; }

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        lockMovement = true;
        clickable = false;
        discoveredSound = "audio/Depot_Collect_2";
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        var local = zone.simulation;
        // The order matters. Plunder wins over a finished collection, and a finished collection
        // wins over the reset, so a depot with 10 of 10 points is still collected if its last
        // soldier has just left and insurgents do not plunder it.
        if (local is { zone_rebel_control: true, total_rebels: >= 1, num_soldiers: < 1 })
            Plunder(zone);
        else if (points_required <= points_elapsed)
            Collect(zone);
        else if (local.num_soldiers < 1)
            points_elapsed = 0;

        // With 4 of 10 points the bar is at 0.4. The division needs points_required to be above 0.
        fillObject.fill = points_elapsed / points_required;
        if (!discovered && local.full_intel)
        {
            // Setting the flag keeps later turns from triggering the event again.
            discovered = true;
            world.gameEvents.Trigger(DiscoveryEvent, zone);
        }
        fillObject.SetActive(discovered);
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        context.Serialize(ref points_required);
        context.Serialize(ref points_elapsed);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        UseHandle();
        // The bar stays hidden until OnSimulate finds the depot discovered. UseHandle runs first
        // because it may replace fillObject.
        fillObject.SetActive(false);
    }

    protected abstract void UseHandle();

    void Plunder(ZoneController zone)
    {
        SoundController.Play("audio/fort_destroyed");
        // The blast needs the node's position, so it comes before Destroy.
        Bombing.At(world, Node.WorldPosition);
        Destroy();
        global.rebel_max_strength_local += 3;
        zone.simulation.local_autospawn += 3;
        world.gameEvents.Trigger(PlunderEvent, zone);
    }

    void Collect(ZoneController zone)
    {
        // A depot with no reward, or whose attachment has no ripple, is removed without offering a
        // decision.
        if (Reward is (var reward, var decision) && Soldier.RippleOf(reward) is { } ripple)
        {
            world.effects.FireAndForget(ripple, Node.WorldPosition, world.effects.GetRoot("Top"), raycast: true);
            world.gameDecisions.ForceDecision(decision, zone, null, Node);
        }
        Destroy();
    }
}
