/*
 * Keeps two banners, one at each end of a row, and fills in the one for the affected region.
 * ShowExperience hides the other banner and sets the title, icon and glow; the two update methods
 * then refresh the title and the tooltip while the banner is up. Whose figures and wording are
 * used depends on the type stored in the opponent's banner, not on an argument, so that type must
 * be set before a text is requested.
 */
namespace vantor.ui;

/// <summary>
/// A co-op match's banner for an event that affects one of the two regions. Only one banner is shown at a time.
/// </summary>
public class ExperiencesContainer : Component
{
    public readonly Banner player = new();
    public readonly Banner opponent = new();

    public ExperiencesContainer() =>
        Row(player, Spacer(), opponent).Named("Experiences").With(this).With(new PassesClicks());

    /// <summary>The names are also the names of the icon's states.</summary>
    public enum ExperienceType
    {
        /// <summary>
        /// As the first value, this is also the default of a new banner's type, which marks it as
        /// not in use.
        /// </summary>
        NONE,
        INSURGENT_SURGE,
    }

    public ExperienceType cachedPlayerType => player.type;
    public ExperienceType cachedOpponentType => opponent.type;

    bool IsOpponents => cachedOpponentType != ExperienceType.NONE;

    public void ShowExperience(bool local, ExperienceType type, WorldController3d world)
    {
        // Clears the other banner's type as well as hiding it. If the opponent's type remained
        // set, a local event would get the opponent's timer and tooltip.
        HideExperience(!local);
        var banner = local ? player : opponent;
        banner.type = type;
        banner.Active = true;
        // Reads the opponent's banner type, so it must come after the type is assigned above.
        banner.text.Text = GetTitleText(world, type);
        banner.icon.SwitchState(type.ToString());
        banner.glowAnimator.Play("glow");
        if (local && type == ExperienceType.INSURGENT_SURGE)
            SoundController.Play("audio/Zone_control_change_insurgents-v8", vol: 0.8f);
    }

    public void HideExperience(bool local)
    {
        var banner = local ? player : opponent;
        banner.type = ExperienceType.NONE;
        banner.Active = false;
    }

    public void UpdateExperienceText(WorldController3d world)
    {
        var banner = player.Active ? player : opponent;
        if (banner.Active)
            banner.text.Text = GetTitleText(world, banner.type);
    }

    /// <summary>
    /// ShowExperience leaves the tooltip alone, so a new banner has an empty one until this is
    /// called.
    /// </summary>
    public void UpdateExperienceTooltips(MultiplayerController multiplayer, WorldController world)
    {
        var banner = IsOpponents ? opponent : player;
        if (banner.type != ExperienceType.NONE)
            banner.tooltip.SetText(GetTooltipText(multiplayer, world, banner.type));
    }

    public string GetTitleText(WorldController3d world, ExperienceType type)
    {
        if (type != ExperienceType.INSURGENT_SURGE)
            return "";
        var (own, other) = (world.simulation, world.multiplayerController.opponentWorldInfo);
        // Below one month the title still says 1: a timer of half a month gives max(0.5, 1) = 1.
        var (timer, disparity) = IsOpponents
            ? (other.coop_opponent_insurgent_surge_timer, other.coop_opponent_insurgent_surge_soldier_disparity)
            : (own.coop_insurgent_surge_timer, own.coop_insurgent_surge_soldier_disparity);
        // The timer stands still while the region has fewer soldiers than the other one.
        return disparity < 0
            ? Locale.Text("Insurgent Assault: Ongoing")
            : Locale.Text(
                "Insurgent Assault: {0} months",
                Locale.Number(MathF.Max(timer / Simulator.TurnsPerMonth, 1), 0)
            );
    }

    public string GetTooltipText(MultiplayerController multiplayer, WorldController world, ExperienceType type)
    {
        if (type != ExperienceType.INSURGENT_SURGE)
            return "{0}";
        return IsOpponents
            ? Locale.Text(
                "Insurgents have shifted focus to {other_region} as it has fewer soldiers. Send soldiers to help."
            )
            : Locale.Text("Insurgents are focusing on your region as it has fewer soldiers. Deploy more soldiers.");
    }

    public sealed class Banner : Widget
    {
        public readonly Label text = Theme.Text().Bold();
        /// <summary>
        /// ShowExperience switches to the state named after the type, so each new type needs an
        /// icon here, besides its title and tooltip.
        /// </summary>
        public readonly StateSprite icon = HudKit
            .Icons(
                Theme.Large,
                (nameof(ExperienceType.INSURGENT_SURGE), MaterialIconKind.AlertRhombus, Theme.Insurgent)
            )
            .State(nameof(ExperienceType.NONE), null);
        public readonly Animator glowAnimator;
        public readonly ToolTip tooltip;
        public ExperienceType type;

        public Banner()
        {
            var plate = Add(Theme.Strip(icon, text).MinHeight(40).Gap(8).AlignMiddle().Border(Theme.Insurgent, 2));
            tooltip = HudKit.Tip(plate, "");
            // The plate starts in the insurgents' colour at t = 0 and reaches the dark one at t =
            // 1.
            glowAnimator = Attach(
                new Animator().State("glow", 2, t => plate.Color = Color.Lerp(Theme.Insurgent, Theme.Dark, t))
            );
            Active = false;
        }
    }
}
