/*
 * Defines a depot whose reward is fixed, so unlike SpecialistDepot it has no type to choose or to
 * save. UseHandle links the sprite from the spawned handle, which must happen before OnSpawn
 * switches its state.
 */
namespace vantor.game;

/// <summary>A depot of tanks.</summary>
public class TankDepot : Depot
{
    public const string Template = "prefabs/tokens/TankDepot";
    public const string HandleTemplate = "PC/prefabs/handles/TankDepotTokenHandle";

    public StateSprite stateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    protected override string DiscoveryEvent => "depot_discovered";
    protected override string PlunderEvent => "depot_destroyed";

    protected override (TechVariables.AttachmentType attachment, string decision)? Reward =>
        (TechVariables.AttachmentType.Tank, "tank_depot_collected");

    public override (string icon, string text)? GetTopBarStatus() =>
        discovered ? ("tankdepot", Locale.Text("Tank Depot")) : null;

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSpawn(global, world, zone);
        // The getter throws if no handle has supplied the sprite by now.
        stateSprite.SwitchState("player");
    }

    protected override void UseHandle()
    {
        // Both links are read before either is assigned, so if one is unset the exception leaves
        // this depot's own links unchanged.
        if (SpawnTokenHandle<TankDepotTokenHandle>(HandleTemplate) is { } handle)
            (fillObject, stateSprite) = (handle.fillObject, handle.stateSprite);
    }
}
