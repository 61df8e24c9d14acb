/*
 * Tracks how a soldier catches malaria, weakens, infects others and recovers. UpdateMalaria drives
 * it: it adds exposure, and once the unit is sick it announces the illness, may pass it to a
 * neighbouring zone, sets the combat modifier and finally looks for a cure. A unit infected by a
 * neighbour only has its flag set, and its own next update does the rest.
 */
namespace vantor.game;

// Malaria only exists in the scenario in the southern tropics.
public abstract partial class Soldier
{
    const float MalariaNoticeSeconds = 5;

    /// <summary>
    /// Both tables are indexed by global.difficulty, which must therefore be from 0 to 3.
    /// </summary>
    static readonly float[] ExposureLimitByDifficulty = [90, 70, 60, 50];
    static readonly float[] SickStrengthByDifficulty = [2, 1, 1, 1];
    static readonly Color SickTint = new(1.1333333f, 0.45045045f, 0.44444445f, 1);
    static readonly Color CureNoticeColor = new(0.14222223f, 0.8333333f, 0.11111111f, 1);

    /// <summary>The exposure so far. The unit falls ill when it reaches the limit for the difficulty.</summary>
    public float scenario_southern_malaria_timer;
    public bool scenario_southern_has_malaria;
    public bool scenario_southern_malaria_notification;
    public float scenario_southern_malaria_combat_mod = 1;

    /// <summary>
    /// The turns since the sick unit last had a chance to infect a neighbour. Protective equipment makes them count
    /// less.
    /// </summary>
    public float scenario_southern_infection_timer;

    bool IsInTheTropics => global.IsScenario(MetaVariables.OfficialScenario.SouthernTropics);

    /// <summary>
    /// The random start varies how long a unit holds out. With a limit of 90 and an exposure of 1
    /// per update, it takes about 70 to 110 updates.
    /// </summary>
    void RollResistance() => scenario_southern_malaria_timer = Rand.Int(-20, 20);

    void UpdateMalaria(ZoneController zone)
    {
        var local = zone.simulation;
        scenario_southern_malaria_timer += Exposure(local);
        // The flag is only ever switched on here, so a unit infected by a neighbour stays sick
        // even though its own timer is below the limit.
        scenario_southern_has_malaria |=
            scenario_southern_malaria_timer >= ExposureLimitByDifficulty[global.difficulty];
        if (!scenario_southern_has_malaria)
            return;

        if (!scenario_southern_malaria_notification)
            AnnounceHealth(zone, Locale.Text("Infected"), Notifications.RedPastel);
        scenario_southern_malaria_notification = true;
        SpreadMalariaIfDue(zone);
        // At difficulty 0 this gives 0.2 for a coalition unit and 0.4 for a national one, and at
        // the other levels 0.1 and 0.2.
        scenario_southern_malaria_combat_mod =
            (int_soldier ? 0.1f : 0.2f) * SickStrengthByDifficulty[global.difficulty];
        background.color = SickTint;
        world.gameEvents.Trigger("soldier_infected", zone);

        if (global.scenario_southern_hq_treatment && (local.has_militairy_hq || HasGarrisonClinic(local)))
            Cure(zone);
    }

    float Exposure(ZoneSimulate local)
    {
        // Treatment of civilians helps only in zones under government control. At level 1 with
        // protective equipment, the exposure is 0.5 * 0.9 = 0.45.
        float exposure = (local.zone_gov_control, global.scenario_southern_civ_treatment) switch
        {
            (true, 2) => 0,
            (true, 1) => 0.5f,
            _ => 1,
        };
        return global.scenario_southern_soldier_ppe ? exposure * 0.9f : exposure;
    }

    void SpreadMalariaIfDue(ZoneController zone)
    {
        scenario_southern_infection_timer += global.scenario_southern_soldier_ppe ? 0.65f : 1;
        // The threshold is drawn again on each call. With protective equipment the timer needs at
        // least 25 calls to reach 16, instead of 16 calls.
        if (scenario_southern_infection_timer < Rand.Int(16, 22))
            return;

        var exposed = new RandomPicker<ZoneController>();
        foreach (var neighbour in zone.neighbours)
            if (neighbour.IsConnected && CanCatchMalaria(neighbour.zone))
                exposed.Add(neighbour.zone);
        if (exposed.Count > 0)
        {
            var next = exposed.Pick();
            next.tokens.GetToken<Soldier>()?.scenario_southern_has_malaria = true;
            world.gameEvents.Trigger("soldier_infected_cross", next);
        }
        // The timer restarts even when no neighbour could be infected, so a missed chance is not
        // saved up.
        scenario_southern_infection_timer = 0;
    }

    bool CanCatchMalaria(ZoneController zone)
    {
        var local = zone.simulation;
        bool isProtected =
            (global.scenario_southern_civ_treatment >= 2 && local.zone_gov_control)
            || (global.scenario_southern_hq_treatment && local.has_militairy_hq)
            || HasGarrisonClinic(local);
        return local.num_soldiers >= 1
            && !isProtected
            && zone.tokens.GetToken<Soldier>() is { scenario_southern_has_malaria: false };
    }

    bool HasGarrisonClinic(ZoneSimulate local) => global.scenario_southern_garrison_treatment && local.num_forts >= 1;

    void Cure(ZoneController zone)
    {
        scenario_southern_has_malaria = false;
        scenario_southern_malaria_notification = false;
        scenario_southern_malaria_combat_mod = 1;
        scenario_southern_infection_timer = 0;
        // Without a new roll the timer would still be at or above the limit, and the next update
        // would make the unit sick again.
        RollResistance();
        world.gameEvents.Trigger("soldier_cleared", zone);
        AnnounceHealth(zone, Locale.Text("Antiparasitics"), CureNoticeColor);
        background.color = Colors.White.WithAlpha(0);
    }

    void AnnounceHealth(ZoneController zone, string text, Color color)
    {
        string icon = int_soldier
            ? "techicons_shared/military_USforces_small"
            : "techicons_shared/military_afghanForces_small";
        world.notifications.Add(zone, text, icon, color, Notifications.GrayText, MalariaNoticeSeconds);
    }
}
