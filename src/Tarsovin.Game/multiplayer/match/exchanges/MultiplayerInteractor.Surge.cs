/*
 * Runs the insurgent surge as an exchange between two games that each keep their own state.
 * InsurgentSurge is the regular update: it compares soldiers, may start a surge in this region,
 * advances a running one and sends the timer and the soldier difference across. StartSurge and
 * EndSurge change this region and call the matching Receive method in the other game. That game
 * answers with its insurgents' strength and fighter deficit, from which ContinueSurge sets the
 * extra strength here.
 */
using static vantor.game.NetworkReceiver.Reciever;
using static vantor.ui.ExperiencesContainer;

namespace vantor.game;

// In co-op, insurgents may move to the region with fewer soldiers. They stay until there is peace or a timer has run
// down. The timer stands still while that region has fewer soldiers than the other. Otherwise, each update subtracts 1,
// or more if the region has more soldiers. There are two updates a turn, or one on a slow connection.
public partial class MultiplayerInteractor
{
    const int UpdatesBeforeFirstSurge = 72;
    /// <summary>
    /// Compared with gameturn, so it counts turns, while the constants around it count updates.
    /// </summary>
    const int TurnsBetweenSurges = 72;
    const int UpdatesBetweenEscalations = 36;

    ExperiencesContainer Banners => Hud.coopStabilityPanel.experiences;

    public void InsurgentSurge()
    {
        // Negative if this region has fewer soldiers, which is the only case in which a surge can
        // start here.
        int soldierLead = global.total_soldiers - OtherRegion.coop_opponent_total_soldiers;
        global.coop_insurgent_surge_soldier_disparity = soldierLead;
        // The square drops the sign and makes large gaps count far more: 2 soldiers fewer give
        // 0.04, 5 give 0.25 and 10 give 1.
        if (IsOpenToSurge(soldierLead) && Utils.Chance(0.01f * soldierLead * soldierLead))
        {
            // If the last surge ended on turn 100, the next can start on turn 172 at the earliest.
            if (global.gameturn < OtherRegion.coop_insurgent_surge_host_endturn + TurnsBetweenSurges)
                return;
            StartSurge();
        }
        // Also true right after StartSurge, so a new surge gets its first update at once. The
        // timer does not move then, because the lead is still negative.
        if (global.coop_insurgent_surge)
            ContinueSurge(soldierLead);
        SendValue(nameof(OtherRegion.coop_opponent_insurgent_surge_timer), global.coop_insurgent_surge_timer);
        SendValue(nameof(OtherRegion.coop_opponent_insurgent_surge_soldier_disparity), soldierLead);
    }

    /// <summary>Called in the region from which half of the insurgents have moved to the other player's.</summary>
    [NetworkReceiver(METHOD, Only.Coop)]
    public void InsurgentSurgeReceiveStart()
    {
        if (!IsCoop)
            return;
        OtherRegion.coop_opponent_insurgent_surge = true;
        Banners.ShowExperience(local: false, ExperienceType.INSURGENT_SURGE, world);
        // Kept at zero or above, and zero is handled separately below to avoid dividing by it.
        // With a strength of 40 and 30 fighters, the base sent is 20 and the deficit 0.25.
        int strength = Math.Max(global.rebel_max_strength_total, 0);
        SendValue(nameof(OtherRegion.rebel_max_strength_coop_base), strength * 0.5f);
        SendValue(
            nameof(OtherRegion.coop_opponent_fighter_deficit_mod),
            strength == 0 ? 0 : MathF.Max(0, 1 - (float)global.rebel_rebel / strength)
        );
        global.rebel_max_strength_coop_mod = 0.5f;
        SoundController.Play("audio/insurgent_assault", SoundController.Group.ui);
    }

    /// <summary>
    /// Undoes InsurgentSurgeReceiveStart: the strength factor returns to 1, and the zeros clear the
    /// values that ContinueSurge reads in the other game.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Coop)]
    public void InsurgentSurgeReceiveEnd()
    {
        if (!IsCoop)
            return;
        OtherRegion.coop_opponent_insurgent_surge = false;
        Banners.HideExperience(local: false);
        SendValue(nameof(OtherRegion.rebel_max_strength_coop_base), 0);
        SendValue(nameof(OtherRegion.coop_opponent_fighter_deficit_mod), 0);
        global.rebel_max_strength_coop_mod = 1;
    }

    /// <summary>
    /// Both regions must have had their insurgency for long enough and neither may have a surge, so
    /// two surges cannot normally overlap.
    /// </summary>
    bool IsOpenToSurge(int soldierLead) =>
        global
            is {
                peace_complete: false,
                rebels_can_spawn: true,
                coop_num_turns_insurgency_started: >= UpdatesBeforeFirstSurge,
                coop_insurgent_surge: false,
            }
        && OtherRegion
            is {
                coop_opponent_num_turns_insurgency_started: >= UpdatesBeforeFirstSurge,
                coop_opponent_insurgent_surge: false
            }
        && soldierLead <= -1;

    void StartSurge()
    {
        global.coop_insurgent_surge = true;
        Banners.ShowExperience(local: true, ExperienceType.INSURGENT_SURGE, world);
        global.coop_insurgent_surge_count++;
        global.coop_insurgent_surge_timer = Rand.Int(54, 90);
        SendNow(nameof(InsurgentSurgeReceiveStart));
        SoundController.Play("audio/insurgent_assault", SoundController.Group.ui);
    }

    void ContinueSurge(int soldierLead)
    {
        // The deficit adds up to a quarter: a base of 20 with a deficit of 0.25 gives 21.25. It is
        // recalculated each update because the base arrives from the other game only after the
        // surge has started.
        global.rebel_max_strength_coop =
            OtherRegion.rebel_max_strength_coop_base * (1 + 0.25f * OtherRegion.coop_opponent_fighter_deficit_mod);
        global.coop_insurgent_surge_turns_active++;
        // With a lead of 3 this subtracts 1.99, or 2.98 once rebels can no longer spawn.
        if (soldierLead >= 0)
            global.coop_insurgent_surge_timer -= 1 + 0.33f * soldierLead * (global.rebels_can_spawn ? 1 : 2);

        // The end is checked first, so the last update never escalates. Escalations come at
        // updates 36, 72 and so on, and EndSurge does not take them back.
        if (global.peace_complete || global.coop_insurgent_surge_timer <= 0)
            EndSurge();
        else if (
            global.coop_insurgent_surge_turns_active % UpdatesBetweenEscalations == 0
            && global.difficulty >= Difficulty.Brutal
        )
        {
            global.rebel_max_strength_local++;
            global.max_num_rebel_base++;
        }
    }

    void EndSurge()
    {
        global.coop_insurgent_surge = false;
        global.coop_insurgent_surge_timer = 0;
        global.coop_insurgent_surge_turns_active = 0;
        Banners.HideExperience(local: true);
        global.rebel_max_strength_coop = 0;
        // The end turn is stored in both games, so the waiting time applies to whichever region
        // might be next.
        SendValue(nameof(OtherRegion.coop_insurgent_surge_host_endturn), global.gameturn);
        OtherRegion.coop_insurgent_surge_host_endturn = global.gameturn;
        SendNow(nameof(InsurgentSurgeReceiveEnd));
        world.gameEvents.Trigger("insurgent_surge_end");
    }
}
