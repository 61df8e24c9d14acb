/*
 * Gives a depot one of three specialist types and lets that type decide the reward, the state of
 * both sprites and the icon in the top bar. The type comes from SetType, from a loaded save or, if
 * it is still None at spawn, from a random draw. SetType stores the type and passes its state name
 * to both sprites, so UseHandle must have linked them before a real type is set, or their getters
 * throw.
 */
using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.game;

/// <summary>
/// The numbers index StateNames and are written to saves as ints, so reordering or inserting
/// members would change what existing saves load as.
/// </summary>
public enum SpecialistType
{
    /// <summary>
    /// Lies outside StateNames, so a depot without a type has no state name and leaves its sprites
    /// alone.
    /// </summary>
    None = -1,
    Rural,
    Urban,
    Remote,
}

/// <summary>A depot of specialists for one kind of zone.</summary>
public class SpecialistDepot : Depot
{
    public const string Template = "prefabs/tokens/SpecialistDepot";
    public const string HandleTemplate = "PC/prefabs/handles/SpecialistDepotTokenHandle";

    static readonly string[] StateNames = ["rural", "urban", "remote"];

    // The order decides which type a random seed gives.
    static readonly SpecialistType[] RandomTypes = [SpecialistType.Remote, SpecialistType.Rural, SpecialistType.Urban];

    public SpecialistType type = SpecialistType.None;

    /// <summary>Shows the type. <see cref="fromStateSprite"/> is the same sprite.</summary>
    public StateSprite toStateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite fromStateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    protected override string DiscoveryEvent => "specialist_depot_discovered";
    protected override string PlunderEvent => "specialist_destroyed";

    protected override (AttachmentType attachment, string decision)? Reward =>
        type switch
        {
            SpecialistType.Rural => (AttachmentType.RuralSpecialist, "specialist_depot_collected_rural"),
            SpecialistType.Urban => (AttachmentType.UrbanSpecialist, "specialist_depot_collected_urban"),
            SpecialistType.Remote => (AttachmentType.RemoteSpecialist, "specialist_depot_collected_remote"),
            _ => null,
        };

    /// <summary>
    /// An index out of range gives null instead of an exception: Urban is 1 and gives "urban", None
    /// is -1 and gives null.
    /// </summary>
    string? StateName => StateNames.ElementAtOrDefault((int)type);

    public override (string icon, string text)? GetTopBarStatus() =>
        discovered ? (StateName ?? "", Locale.Text("Specialist Depot")) : null;

    public void SetType(SpecialistType type)
    {
        this.type = type;
        ConfigureStateSprites();
    }

    /// <summary>Chooses a random type if the depot has none.</summary>
    public void RandomizeType(WorldSimulation global)
    {
        // A type that is already set is kept, and nothing is then drawn from global.rand.
        if (type == SpecialistType.None)
            SetType(RandomTypes.Random(global.rand));
    }

    public void ConfigureStateSprites()
    {
        if (StateName is not { } state)
            return;
        toStateSprite.SwitchState(state);
        fromStateSprite.SwitchState(state);
    }

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        // Runs before the base call, so the type is settled by the time the base class's spawn
        // code runs.
        RandomizeType(global);
        base.OnSpawn(global, world, zone);
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        // The type follows the base data in both directions. Loading goes through SetType so that
        // the sprites change along with the field.
        if (phase == Phase.Saving)
            context.Write((int)type);
        else
            SetType((SpecialistType)context.ReadInt());
    }

    protected override void UseHandle()
    {
        // Without a handle the links stay as they were, and reading one that was never set throws.
        if (SpawnTokenHandle<SpecialistDepotTokenHandle>(HandleTemplate) is { } handle)
        {
            fillObject = handle.fillObject;
            toStateSprite = handle.toStateSprite;
            fromStateSprite = handle.fromStateSprite;
        }
    }
}
