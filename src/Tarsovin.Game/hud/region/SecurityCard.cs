/*
 * Builds two columns once in the constructor, one for the insurgents and one for the peace talks,
 * and refills both from the current simulation in OnReload. OnReload first fills the figures of
 * each side, then decides what the history panels and the two empty states show. The talks history
 * and the empty states share one stack, so their switches depend on each other and must be set in
 * order. While the insurgents are hidden, the left side replaces their strength and number with a
 * placeholder and passes no lines to its history.
 */
namespace vantor.ui;

/// <summary>The Region window's card about the insurgents and the peace talks.</summary>
public partial class SecurityCard : Card<RegionWindow>
{
    public readonly FillImage rebelStrengthFill = HudKit.FillBar(Theme.Insurgent);
    public readonly Label rebelPresence = Theme.Heading();
    public readonly Label rebelStrength = Theme.Text().FontSize(Theme.Large);
    public readonly Label rebelActive = Theme.Text().FontSize(Theme.Large);
    public readonly Label rebelDefeated = Theme.Text().FontSize(Theme.Large);
    public readonly FillImage peaceFillImage = HudKit.FillBar(Theme.Coalition);
    public readonly Label peaceStatus = Theme.Heading();
    public readonly Label negotiationProgress = Theme.Text().FontSize(Theme.Large);
    public readonly Label expectedTime = Theme.Paragraph().Muted();

    readonly HistoryPanel insurgency = new();
    readonly HistoryPanel talks = new();
    readonly Widget nobodyToTalkTo = Theme.EmptyState(MaterialIconKind.HandshakeOutline, Figures.NobodyToTalkTo);
    readonly Widget noPeace = Theme.EmptyState(MaterialIconKind.HandshakeOutline, Figures.NoPeace);

    public SecurityCard() =>
        Row(
                Side(
                    HudKit.Headline(MaterialIconKind.Pistol, Theme.Insurgent, "INSURGENTS", rebelPresence),
                    rebelStrengthFill,
                    Column(rebelStrength, rebelActive, rebelDefeated),
                    insurgency
                ),
                Side(
                    HudKit.Headline(MaterialIconKind.Handshake, Theme.Coalition, "DIPLOMACY", peaceStatus),
                    peaceFillImage,
                    Column(negotiationProgress, expectedTime),
                    Stack(talks, nobodyToTalkTo, noPeace).Grow()
                )
            )
            .Gap(24)
            .Grow()
            .Named("SecurityCard")
            .With(this);

    public override void OnReload()
    {
        // Without a parent window or a world, the card keeps what it showed before.
        if (parent?.world is not { } world)
            return;
        SetupRebelSection(world, world.simulation);
        SetupDiplomacySection(world, world.simulation);
        parent.stats.LocaleLines();
        bool hasStarted = world.simulation.insurgency_started;
        insurgency.Show(
            hasStarted && !world.simulation.rebel_hidden ? parent.stats.controlGraph.lines : [],
            world.simulator
        );
        // Set before the two switches below, which read it. If peace is ruled out, talks gets no
        // lines and nobodyToTalkTo stays off, so the two empty states never show together.
        // nobodyToTalkTo also reads talks.Active, so it must come after talks.Show.
        noPeace.Active = Figures.IsPeaceRuledOut(world.simulation);
        talks.Show(hasStarted && !noPeace.Active ? parent.stats.peaceGraph.lines : [], world.simulator);
        nobodyToTalkTo.Active = !talks.Active && !noPeace.Active;
    }

    public void SetupRebelSection(WorldController world, WorldSimulation global)
    {
        bool isHidden = global.rebel_hidden;
        float capacity = global.starting_rebel_max + global.invasion_shock;
        // A capacity of 0 counts as no strength, because dividing by it would give infinity or
        // NaN.
        float Share(float strength) => capacity == 0 ? 0 : strength / capacity;

        bool isFighting = !isHidden && global.insurgency_started && !global.peace_or_control_victory;
        // The bar stops at full, but the text below gets the uncapped share: 250 of 200 fills the
        // bar and yields 1.25 for the percentage. The bar is also empty before the insurgency and
        // after a victory, when the text still gives the share.
        rebelStrengthFill.fill = isFighting ? MathF.Min(Share(global.rebel_max_strength_total), 1) : 0;
        rebelPresence.Text = isHidden ? Figures.Hidden : Presence(global);
        rebelStrength.Text = Locale.Text(
            "Insurgent Capability: {0}",
            isHidden ? Figures.Hidden : Locale.Percent(Share(global.rebel_max_strength_total_float))
        );
        // The capacity includes invasion_shock, which counts down the turns before the insurgency. While any are left,
        // the capacity is not a number of fighters.
        if (!isHidden && global.invasion_shock <= 0)
            rebelStrength.Text += " " + Locale.Text("({0} of {1} fighters)", global.rebel_max_strength_total, capacity);

        string fighters = isHidden ? Figures.Hidden : global.total_rebels.ToString();
        // The modifier is a factor around 1, so 1.25 is shown as 25%.
        if (global.opium_enabled)
            fighters +=
                " "
                + (
                    isHidden
                        ? Locale.Text("(Opium: ??)")
                        : Locale.Text("(Opium: {0:P0})", global.opium_rebel_combat_mod - 1)
                );
        rebelActive.Text = Locale.Text("Active Fighters: {0}", fighters);
        rebelDefeated.Text = Locale.Text("Defeated Fighters: {0}", global.total_rebels_killed);
    }

    static Box Side(Widget headline, Node bar, Widget figures, Widget history) =>
        Theme
            .Card(headline, bar, figures.Gap(8).MinHeight(Theme.DesktopOrTouch(128, 156)), history)
            .Pad(Theme.DesktopOrTouch(32, 24))
            .Gap(24)
            .Width(0)
            .Grow();

    /// <summary>
    /// Called only while the insurgents are not hidden. The victory is tested first, so disbanding
    /// is reported even while some strength remains.
    /// </summary>
    static string Presence(WorldSimulation global)
    {
        if (global.peace_or_control_victory)
            return Locale.Text("Insurgents are disbanding");
        return global.rebel_rebel != 0 && global.rebel_max_strength_total != 0
            ? Locale.Text("Insurgents have some presence in the region")
            : Locale.Text("Insurgents have no presence in the region");
    }
}
