/*
 * Builds the uplink button with its ring, glow and two ability icons, and refreshes them each
 * frame from the simulation. In versus, EachFrame turns the opponent world's invasion cooldown
 * into the ring's fill, and when it first reaches zero, it unlocks the insurgent techs and pulses
 * once. In co-op, or without an opponent world, the ring is simply full. The button starts hidden
 * and is shown through showHideRoot.
 */
namespace vantor.ui;

/// <summary>
/// Opens the uplink, and pulses when there is something new in it. In versus, it also shows when the player's
/// insurgents will be ready, and then unlocks their initiatives.
/// </summary>
public class MultiplayerUplinkButton : HudPart
{
    /// <summary>The value of <see cref="fill"/> with which the ring is full.</summary>
    const float FullFill = 0.9f;

    const int Pulses = 3;

    public readonly Widget showHideRoot;
    public readonly Button button;
    public readonly Animator animator;
    public readonly Image rebelCampAbilityIcon = Theme.Icon(CardPictures.GlyphOf(GiftCard.Type.RebelCamp), Theme.Large);
    public readonly Image rebelSpawnAbilityIcon = Theme.Icon(
        CardPictures.GlyphOf(GiftCard.Type.RebelSpawn),
        Theme.Large
    );
    public readonly Color fadedAAIconColor = Color.White.WithAlpha(0.22f);
    /// <summary>
    /// Makes the unlock and its pulse happen once, although the check runs each frame. Nothing in
    /// this class resets it.
    /// </summary>
    public bool cooldownFinished;

    readonly Gauge ring = Theme.Ring(Theme.Coalition, 44, Theme.Icon(MaterialIconKind.SatelliteUplink, Theme.Large));

    public MultiplayerUplinkButton(Action open)
    {
        var glow = new Box().Color(Theme.Gold).Rounded(Theme.Corner).Opacity(0).Fill().ClickThrough();
        button = Theme
            .QuietButton("Uplink", open)
            .Pad(8, 0, 20, 0)
            .Containing(rebelCampAbilityIcon, rebelSpawnAbilityIcon, glow, ring)
            .Shortcut("See the other player's region ([HOTKEY])", ButtonEvent.Ident.multiplayer_window);
        ring.MoveToBack();
        // Moved last, so that the glow also lies behind the ring.
        glow.MoveToBack();
        button.Need<ToolTip>().orientation = ToolTip.Orientation.topRight;
        // The absolute sine over three half-waves gives three swells of 0.8 seconds each, which
        // peak at an opacity of 0.7 and end at zero.
        animator = new Animator { DefaultState = "idle" }
            .State("idle", 0, _ => glow.Opacity = 0)
            .State("throb", 2.4f, t => glow.Opacity = 0.7f * MathF.Abs(MathF.Sin(Pulses * MathF.PI * t)));
        // The inner widget can be hidden while the outer one, which carries the animator and this
        // component, stays active.
        showHideRoot = Stack(button).Inactive();
        Stack(showHideRoot).Named("UplinkButton").With(animator).With(this);
    }

    /// <summary>From 0 to <see cref="FullFill"/> while the insurgents are getting ready. Always 1 in co-op.</summary>
    public float fill
    {
        get;
        private set => (field, ring.FillAmount) = (value, value / FullFill);
    }

    public void Pulse() => animator.Play("throb");

    protected override void EachFrame()
    {
        if (!world.IsBuilt)
            return;
        var global = world.simulation;
        rebelCampAbilityIcon.Active = rebelSpawnAbilityIcon.Active = global.IsVersus;
        if (!global.IsVersus || global.opponentWorld is not { } other)
        {
            fill = 1;
            return;
        }

        // The cooldown runs down to 0. At 0.25 the fill is 0.675, which draws three quarters of
        // the ring.
        float cooldown = other.GetInvasionCooldown();
        (fill, ring.Color) = (FullFill * (1 - cooldown), Theme.Insurgent);
        if (cooldown <= 0 && !cooldownFinished)
        {
            cooldownFinished = true;
            world.techs.UnlockInsurgentTechs();
            Pulse();
        }
        Tint(rebelCampAbilityIcon, global.rebelCampChargePool >= 1);
        // Besides a full charge, spawning needs at least one rebel base in the opponent's world.
        Tint(rebelSpawnAbilityIcon, global.rebelSpawnChargePool >= 1 && other.opponent_num_rebel_base >= 1);
    }

    void Tint(Image icon, bool isReady) => icon.Color = isReady ? Color.White : fadedAAIconColor;
}
