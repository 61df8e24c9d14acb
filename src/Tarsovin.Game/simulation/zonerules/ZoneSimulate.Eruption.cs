/*
 * Takes an eruption in a zone from its warnings to its end, one step per call of RunEruption.
 * While eruption_zone_picked is set, the turns since Global.eruption_start_turn decide between a
 * warning and Erupt. From then on eruption_zone_active stops the countdown, and
 * eruption_zone_timer runs down instead. When the timer is used up, both flags are cleared, and
 * RunEruption does nothing until a zone is picked again.
 */
namespace vantor.game;

// An event chooses the zone, and how long the eruption will last. The countdowns to its start and its end run here.
public partial class ZoneSimulate
{
    static readonly Color EruptionWarningColor = new(1f, 0.8108108f, 0f, 1f);
    static readonly Color EruptionColor = new(0.8488889f, 0.6846847f, 0f, 1f);

    void RunEruption()
    {
        if (eruption_zone_picked && !eruption_zone_active)
            CountDownToEruption();
        if (!eruption_zone_active)
            return;

        // The call that starts the eruption also uses up its first turn, so a timer of 5 ends on
        // the fourth call after it.
        eruption_zone_timer -= 1f;
        if (Global.peace_or_control_victory)
            eruption_zone_timer -= 60f;
        if (eruption_zone_timer > 0f)
            return;
        ReportEruption(Locale.Text("Cleared"), EruptionColor);
        eruption_zone_active = eruption_zone_picked = false;
    }

    void CountDownToEruption()
    {
        // Only exact matches count, so this has to run in each of these turns. With a start turn
        // of 100, the warnings come in turns 101, 110 and 120, and the eruption in turn 130.
        switch (Global.gameturn - Global.eruption_start_turn)
        {
            case 1:
                ReportEruption(Locale.Text("Seismic activity"), EruptionWarningColor);
                break;
            case 10:
                ReportEruption(Locale.Text("Sulfur detected"), EruptionWarningColor);
                break;
            case 20:
                ReportEruption(Locale.Text("Thermals rising"), EruptionWarningColor);
                break;
            case 30:
                Erupt();
                break;
        }
    }

    void Erupt()
    {
        zone.SpawnGenericBuilding(GenericBuildingToken.Type.Hazard);
        ReportEruption(Locale.Text("Eruption Zone"), EruptionColor);
        for (int blast = 0; blast < 2; blast++)
            EffectFactory.ZoneBombing(world.effects, zone.GetAirstrikePosition(), world.effects.GetRoot("Middle"));

        eruption_zone_active = true;
        zone_rebel_control = zone_gov_control = false;
        security_level_perc = stability = 0f;
        eruption_zone_count += 1;
        UpdateShadingGroups();

        KillInsurgents();
        if (num_nat_soldiers > 0)
            EvacuateUnit(Partisan.National);
        if (num_int_soldiers > 0)
            EvacuateUnit(Partisan.International);
    }

    void EvacuateUnit(Partisan party)
    {
        // Units that are already withdrawing are passed over, so that the order goes to one that
        // still stays.
        zone.tokens.GetToken<Soldier>(unit => unit.party == party && !unit.isWithdrawing)?.Withdraw();
        world.deployment.SpawnTrainee(1, party, deployTurns: 10);
    }

    void ReportEruption(string label, Color color) =>
        world.notifications.Add(
            zone,
            label,
            "PC/techicons/civilian_electricity_off_small",
            color,
            Notifications.GrayText,
            animationTime: 5f
        );
}
