/*
 * Puts a tappable marker on the map that offers one action, placing the headquarters, and then
 * removes itself. InitWithType picks the action and its picture, and Respawn moves the marker and
 * plays its entrance. A tap reaches OnClick, which hands the zone to PlaceHeadquarters, sets
 * destroyOnHide and destroys the token. The two static template methods tie the bubble and its
 * handle to the paths by which they are created.
 */
namespace vantor.game;

/// <summary>Shows where the headquarters would be placed. A tap on it builds the headquarters there.</summary>
public class Bubble : Token
{
    public const string Template = "prefabs/tokens/Bubble";
    const string HandlePath = "PC/prefabs/handles/HQBubbleHandle";
    const string PlaceHq = "place_hq";

    public enum Type
    {
        PlaceNexus,
    }

    public record Bundle(WorldSimulation global, WorldController world, ZoneController zone);

    public StateSprite stateSprite;

    // These have no effect. The clock of autoHide stands still until the headquarters has been placed.
    public readonly Timer autoHide = new(5, TimerType.RealTime, autostart: true);
    public readonly Timer autoPopTimer = new(1, TimerType.GameTime, autostart: false);
    public Bundle? autoPopBundle;

    /// <summary>Set once the bubble has been used. It then ignores taps.</summary>
    public bool destroyOnHide;

    public Bubble()
    {
        TokenKit.Dress(this, new TokenStyle(Theme.Coalition, MaterialIconKind.FlagPlus) { Size = 72 });
        stateSprite = TokenKit.States(sprite, (PlaceHq, Theme.Glyph(MaterialIconKind.FlagPlus)));

        // The game is paused until the headquarters has been placed.
        animateWhenPaused = true;
    }

    public Type type { get; set; }

    /// <summary>
    /// An unknown type is only logged. The bubble then keeps the picture it has, and a tap removes
    /// it without building anything.
    /// </summary>
    public void InitWithType(Type type)
    {
        this.type = type;
        discovered = true;
        if (type == Type.PlaceNexus)
            stateSprite.SwitchState(PlaceHq);
        else
            Log.Warning("Unknown image for bubble type '{0}'.", type);
    }

    public void Respawn(ZoneController zone, Vector2 worldPoint)
    {
        MoveTo(worldPoint, crudeAnimate: false);
        helper.Play(GetSpawnAnimation());
    }

    public override void OnUpdate() { }

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        lockMovement = true;
        clickable = true;
        autoPopBundle = new Bundle(global, world, zone);
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone) =>
        SoundController.Play("audio/Soldier_training_beginv4");

    public override void OnMove(
        WorldSimulation global,
        WorldController world,
        ZoneController? from,
        ZoneController? to
    ) { }

    /// <summary>
    /// Or-ing keeps a flag that OnClick has already set, so a timer that has not elapsed can't
    /// clear it.
    /// </summary>
    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone) =>
        destroyOnHide |= autoHide.Elapsed();

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone) =>
        autoPopTimer.Restart(false);

    public override void OnClick(WorldSimulation global, WorldController world, ZoneController zone)
    {
        // The flag is set before Destroy() is called, so a tap that still arrives afterwards ends
        // here and can't run PlaceHeadquarters again.
        if (destroyOnHide)
        {
            Log.Info("Bubble clicked twice. Second click ignored.");
            return;
        }
        if (type == Type.PlaceNexus)
            PlaceHeadquarters(zone);
        destroyOnHide = true;
        Destroy();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // From here on stateSprite is the handle's sprite, and InitWithType switches that one. A
        // state chosen earlier on the token's own sprite is not carried over.
        if (SpawnTokenHandle<FillStatusHandle>(HandlePath) is { } handle)
            stateSprite = handle.statusSprite;
        canSerialize = false;
    }

    void PlaceHeadquarters(ZoneController site)
    {
        Log.Info("Placed a nexus in {0}", site);
        // The world is the token's own, not the argument of OnClick. When a headquarters exists,
        // nothing is spawned, and zone deselection, the sound and the analytics event are skipped
        // too, but OnClick still removes the bubble.
        if (world.nexus != null)
        {
            Log.Warning("Tried to place a second nexus. Second nexus is not placed.");
            return;
        }
        world.tokens.SpawnToken<Headquarter>(site, position, Headquarter.Template, optimalPosition: true);
        world.allowZoneDeselect = true;
        SoundController.Play("audio/fort_create-v2");
        Analytics.Kibana("nexus", [world.launchdata.meta.ident, world.partner.ident, site.ident]);
    }

    [Template(Template)]
    static Bubble Build() => new();

    /// <summary>
    /// The face must use the same PlaceHq key as the token's own sprite, because SwitchState is
    /// called with that key on whichever of the two is in use.
    /// </summary>
    [Template(HandlePath)]
    static FillStatusHandle HandleTemplate() => new(new HandleFace((PlaceHq, MaterialIconKind.CheckBold)));
}
