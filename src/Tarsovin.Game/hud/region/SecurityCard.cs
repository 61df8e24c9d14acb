namespace vantor.ui;

/// <summary>The region window's card on the insurgents and on the peace talks.</summary>
public partial class SecurityCard : Card<RegionWindow>
{
    const string Unknown = "??";

    public readonly FillImage rebelStrengthFill = HudKit.FillBar(Theme.Insurgent);
    public readonly Label rebelPresence = Theme.Subheading();
    public readonly Label rebelStrength = Theme.Text();
    public readonly Label rebelActive = Theme.Text();
    public readonly Label rebelDefeated = Theme.Text();
    public readonly FillImage peaceFillImage = HudKit.FillBar(Theme.Coalition);
    public readonly Label peaceStatus = Theme.Subheading();
    public readonly Label negotiationProgress = Theme.Text();
    public readonly Label expectedTime = Theme.Paragraph().Muted();

    public SecurityCard() =>
        Column(
                HudKit.Section(
                    "INSURGENTS",
                    rebelPresence,
                    rebelStrengthFill,
                    rebelStrength,
                    rebelActive,
                    rebelDefeated
                ),
                HudKit.Section("DIPLOMACY", peaceStatus, peaceFillImage, negotiationProgress, expectedTime).Grow()
            )
            .Gap(16)
            .Grow()
            .Named("SecurityCard")
            .With(this);

    public override void OnReload()
    {
        if (parent?.world is not { } world)
            return;
        SetupRebelSection(world, world.simulation);
        SetupDiplomacySection(world, world.simulation);
    }

    public void SetupRebelSection(WorldController world, WorldSimulation global)
    {
        bool isHidden = global.rebel_hidden;
        float capacity = global.starting_rebel_max + global.invasion_shock;
        float Share(float strength) => capacity == 0 ? 0 : strength / capacity;

        bool isFighting = !isHidden && global.insurgency_started && !global.peace_or_control_victory;
        rebelStrengthFill.fill = isFighting ? MathF.Min(Share(global.rebel_max_strength_total), 1) : 0;
        rebelPresence.Text = isHidden ? Unknown : Presence(global);
        rebelStrength.Text = Locale.Text(
            "Insurgent Capability: {0}",
            isHidden ? Unknown : Locale.Percent(Share(global.rebel_max_strength_total_float))
        );

        string fighters = isHidden ? Unknown : global.total_rebels.ToString();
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

    static string Presence(WorldSimulation global)
    {
        if (global.peace_or_control_victory)
            return Locale.Text("Insurgents are disbanding");
        return global.rebel_rebel != 0 && global.rebel_max_strength_total != 0
            ? Locale.Text("Insurgents have some presence in the region")
            : Locale.Text("Insurgents have no presence in the region");
    }
}
