/*
 * Lists the debug actions as pairs of a name and a delegate that takes an amount. Small wrappers
 * build most delegates: InZone supplies the selected zone, OnlyAdding stops amounts of zero or
 * less, and Spawns and Trains combine these with one fixed task. The delegates read the world when
 * they run, not when the list is built, so the window's constructor can call Actions. The list's
 * order matters, because the selector finds an action by its index.
 */
namespace vantor.game;

public partial class DebugFeatures
{
    /// <summary>
    /// Keeps the animators of the hammers that ShowHammers spawned, so that a later call can
    /// destroy them.
    /// </summary>
    readonly List<AnimatorHelper> hammers = [];

    /// <summary>
    /// Each action scales the amount in its own way: with 1, "Dollars" adds 100 and "-Dollars"
    /// takes 10. The building types come from the enum, so a new value gets its own entry without a
    /// change here.
    /// </summary>
    List<(string, ChangeValueEvent)> Actions() =>
        [
            ("tank_depot", Spawns("TankDepot")),
            ("specialist_depot", Spawns("SpecialistDepot")),
            ("rebel hide", InZone((zone, amount) => world.dotsystem.Hide(zone, amount, 0))),
            ("cave", Spawns("CaveToken")),
            ("int_soldier", Trains(Partisan.International)),
            ("nat_soldier", Trains(Partisan.National)),
            ("lip_health", HealProject),
            ("Dollars", amount => world.simulation.dollar_currency += amount * 100),
            ("-Dollars", amount => world.simulation.dollar_currency -= amount * 10),
            ("auth_change_other", amount => world.simulation.auth_change_other += amount * 10),
            ("add opium", InZone(GrowOpium)),
            ("rebel rebel", InZone(RecruitInsurgents)),
            (
                "rebel base",
                InZone(
                    (zone, _) =>
                        AddAtSelected<RebelBase>(
                            RebelBase.Template,
                            zone.positions.GetPosition(ZonePositions.Type.RebelBase)
                        )
                )
            ),
            .. Enum.GetValues<GenericBuildingToken.Type>()
                .Select(type => (type.ToString(), InZone((zone, _) => zone.SpawnGenericBuilding(type)))),
            ("rebel support", InZone((zone, amount) => zone.simulation.hostile_supporter.Add(amount * 5))),
            ("neutral support", InZone((zone, amount) => zone.simulation.neutral_supporter.Add(amount * 5))),
            ("gov support", InZone((zone, amount) => zone.simulation.gov_supporter.Add(amount * 5))),
            (
                "Peace Notification",
                InZone(
                    (zone, amount) =>
                        world.verticalNotifications.Add(
                            zone,
                            Rand.Float(1, 100) * amount,
                            VerticalNotifications.Style.Peace
                        )
                )
            ),
            (
                "Authority Notification",
                InZone(
                    (zone, amount) =>
                        world.verticalNotifications.Add(
                            zone,
                            Rand.Float(0, 15) * amount,
                            VerticalNotifications.Style.Authority
                        )
                )
            ),
            ("Many Decisions", InZone((zone, _) => ForceManyDecisions(zone))),
            ("Hammers", ShowHammers),
            ("Destroy zone action by chance", InZone((zone, _) => zone.actions.DestroyRandomAction())),
            ("Convoy", OnlyAdding(InZone((_, _) => SendConvoy()))),
            ("Dam", OnlyAdding(InZone((_, _) => BuildDam()))),
        ];

    /// <summary>
    /// Wraps actions that have no reverse, so that a negative amount does not spawn or train
    /// something.
    /// </summary>
    static ChangeValueEvent OnlyAdding(ChangeValueEvent action) =>
        amount =>
        {
            if (amount > 0)
                action(amount);
        };

    /// <summary>
    /// Looks up the selection on each call, so one delegate serves whichever zone is selected then.
    /// With none selected it does nothing and logs nothing.
    /// </summary>
    ChangeValueEvent InZone(Action<ZoneController, int> action) =>
        amount =>
        {
            if (world.selected is { } zone)
                action(zone, amount);
        };

    /// <summary>
    /// The name completes a template path: "TankDepot" becomes "prefabs/tokens/TankDepot". InZone
    /// is there only for its check, as AddAtSelected finds the zone itself.
    /// </summary>
    ChangeValueEvent Spawns(string token) =>
        OnlyAdding(InZone((_, _) => AddAtSelected<Token>("prefabs/tokens/" + token)));

    /// <summary>
    /// Trains one soldier however large the amount is, and needs no selected zone.
    /// </summary>
    ChangeValueEvent Trains(Partisan party) => OnlyAdding(_ => world.deployment.SpawnTrainee(1, party, 0));

    void HealProject(int amount)
    {
        // There may be no project on the map, and then there is nothing to heal.
        if (tokens.GetToken<Infrastructure>() is not { } project)
            return;
        project.health += amount * 0.1f;
        // Must follow the change of health, so that the visuals are updated from the new value.
        project.UpdateVisuals();
    }

    void GrowOpium(ZoneController zone, int amount)
    {
        // A field is spawned only if the zone has no opium yet, and is marked as discovered at
        // once. The null check covers a spawn that returns nothing.
        if (!zone.simulation.has_opium)
            AddAtSelected<OpiumField>(
                OpiumField.Template,
                zone.positions.GetPosition(ZonePositions.Type.OpiumField)
            )?.discovered = true;
        // Each unit of amount is worth 0.1, and the result stays between 0 and 1: 0.95 plus 0.1
        // gives 1.
        zone.simulation.opium_production = Maths.Clamp01(zone.simulation.opium_production + amount * 0.1f);
    }

    static void RecruitInsurgents(ZoneController zone, int amount)
    {
        zone.simulation.r2rr += amount;
        zone.simulation.rebel_visual_spawn_activity = true;
    }

    void ForceManyDecisions(ZoneController zone)
    {
        for (int i = 0; i < 10; i++)
            world.gameDecisions.ForceDecision("surge_happening", zone);
    }

    void ShowHammers(int amount)
    {
        // Every call with 1 or more adds another hammer in each zone, on top of earlier ones. A
        // smaller amount destroys the recorded hammers instead.
        if (amount >= 1)
            hammers.AddRange(world.zones.Select(zone => zone.SpawnRandomHammer().animator));
        else
            hammers.ForEach(hammer => hammer.Destroy());
    }

    // A convoy only drives to a project that has been started.
    void SendConvoy()
    {
        // The convoy is spawned before it is known whether it can go anywhere, because the token
        // itself chooses the destination.
        if (AddAtSelected<Convoy>(Convoy.Template) is not { } convoy)
            return;
        bool wasStarted = world.simulation.lip_started;
        world.simulation.lip_started = true;
        var destination = convoy.ChooseDestination<Infrastructure>(noLIP: false);
        // Puts the flag back right after the choice, so that sending a test convoy does not start
        // the project in the simulation.
        world.simulation.lip_started = wasStarted;

        if (destination != null)
        {
            Log.Debug("Send convoy to {0}", destination);
            return;
        }
        Log.Debug("Convoy not sent. No target available.");
        // Without a destination the convoy would be left standing in the zone, so it is removed
        // again.
        convoy.Destroy();
    }

    void BuildDam()
    {
        AddAtSelected<Dam>(Dam.Template);
        // The token is only the dam on the map; this flag records the project in the simulation.
        world.simulation.region_has_lip = true;
    }
}
