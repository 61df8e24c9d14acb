/*
 * Stores the latest values that arrive from the other player's game, for the rest of the match
 * code to read. The sender picks a field by its name, so renaming or removing one changes the
 * messages, and both games must agree on it. The flags in an attribute limit a field to one mode
 * or to messages from the host. Until a value arrives, its field holds the starting value given
 * here, and a plain 0 or false then looks the same as a real one. A few members at the end turn
 * these values into differences and shares.
 */
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

/// <summary>
/// A copy of the other region's values. The other player's game sets these fields by name. Those with "coop" in their
/// names are used in versus too, unless their attributes say otherwise.
/// </summary>
public class OpponentWorldInfo : IVantorSubPacketReceiver
{
    /// <summary>
    /// Init sends this and mapName once, right after connecting.
    /// </summary>
    [NetworkReceiver(PROPERTY)]
    public string launcherIdent = "";

    [NetworkReceiver(PROPERTY)]
    public string mapName = "";

    /// <summary>
    /// While this is false, the controller leaves the match as soon as the other player is gone.
    /// </summary>
    [NetworkReceiver(PROPERTY)]
    public bool multiplayerHQPlaced;

    /// <summary>
    /// Is -1 until a zone is known, because 0 can be a real index.
    /// </summary>
    [NetworkReceiver(PROPERTY)]
    public int multiplayerHQZoneIndex = -1;

    [NetworkReceiver(PROPERTY)]
    public float onlineCoopOpponentStability;

    [NetworkReceiver(PROPERTY, Only.Coop)]
    public bool onlineCoopOpponentWon;

    [NetworkReceiver(PROPERTY)]
    public int coopOpponentRebelCount;

    [NetworkReceiver(PROPERTY)]
    public float coopOpponentMoney;

    [NetworkReceiver(PROPERTY)]
    public float coopOpponentInflation;

    [NetworkReceiver(PROPERTY)]
    public float coopOpponentCorruption;

    [NetworkReceiver(PROPERTY)]
    public float coopOpponentReputation;

    [NetworkReceiver(PROPERTY)]
    public int coopOpponentTotalZones;

    /// <summary>
    /// Counts zones, not insurgents. ToggleRebelMoveAbility needs this and
    /// coop_opponent_total_rebels, because either can be 0 without the other.
    /// </summary>
    [NetworkReceiver(PROPERTY)]
    public int coopOpponentRebelZones;

    [NetworkReceiver(PROPERTY)]
    public int coopOpponentGovZones;

    [NetworkReceiver(PROPERTY)]
    public int coopOpponentRebelContestingZones;

    // This region's own changes in reputation. They are always 0, because nothing sets coop_auth_change_local. The
    // other game receives them as coop_auth_gain_recieve and coop_auth_loss_recieve.
    public float coop_auth_gain;

    /// <summary>
    /// A sum of negative values, or 0, because the setter below adds each loss with its sign.
    /// </summary>
    public float coop_auth_loss;

    public float coop_auth_change;

    /// <summary>
    /// Kept apart from coop_auth_gain, so that arriving values do not overwrite this region's own
    /// sum.
    /// </summary>
    [NetworkReceiver(PROPERTY)]
    public float coop_auth_gain_recieve;

    [NetworkReceiver(PROPERTY)]
    public float coop_auth_loss_recieve;

    [NetworkReceiver(PROPERTY)]
    public float coop_auth_total;

    [NetworkReceiver(PROPERTY)]
    public float coop_opponent_starting_authority;

    /// <summary>
    /// Has no NetworkReceiver attribute, so messages do not set it by name as they do its
    /// neighbours. It starts empty, not null.
    /// </summary>
    public List<string> opponentTechsPurchased = [];

    /// <summary>
    /// Starts at 1, not 0. Messages can only change it in co-op.
    /// </summary>
    [NetworkReceiver(PROPERTY, Only.Coop)]
    public float rebel_max_strength_coop_base = 1;

    [NetworkReceiver(PROPERTY)]
    public bool coop_opponent_insurgency_started;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_num_turns_insurgency_started;

    [NetworkReceiver(PROPERTY)]
    public bool coop_opponent_insurgent_surge;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_total_soldiers;

    [NetworkReceiver(PROPERTY, Only.Coop)]
    public float coop_opponent_fighter_deficit_mod;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_insurgent_surge_soldier_disparity;

    [NetworkReceiver(PROPERTY)]
    public float coop_opponent_insurgent_surge_timer;

    [NetworkReceiver(PROPERTY, Only.Coop)]
    public int coop_insurgent_surge_host_endturn;

    [NetworkReceiver(PROPERTY)]
    public bool coop_insurgent_shock_override;

    [NetworkReceiver(PROPERTY)]
    public bool coop_opponent_peace_complete;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_total_rebels;

    [NetworkReceiver(PROPERTY)]
    public float opponent_rebel_graveyard;

    [NetworkReceiver(PROPERTY)]
    public float coop_opponent_gov_supporter_perc;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_difficulty;

    [NetworkReceiver(PROPERTY)]
    public bool coop_opponent_universal_justice;

    [NetworkReceiver(PROPERTY)]
    public float coop_opponent_average_zone_gov_supporter_perc;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_total_int_soldiers;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_total_nat_soldiers;

    [NetworkReceiver(PROPERTY)]
    public float coop_opponent_fight_progress_mod;

    [NetworkReceiver(PROPERTY)]
    public float coop_opponent_total_rebels_potential;

    [NetworkReceiver(PROPERTY)]
    public float coop_opponent_max_rebel_territory;

    [NetworkReceiver(PROPERTY)]
    public float coop_opponent_opium_total_production;

    [NetworkReceiver(PROPERTY)]
    public bool coop_opponent_show_peace_bar;

    [NetworkReceiver(PROPERTY)]
    public float coop_opponent_peace_bar_progress;

    [NetworkReceiver(PROPERTY)]
    public bool coop_opponent_peace_bar_walkout;

    [NetworkReceiver(PROPERTY)]
    public int coop_gov_supporter;

    [NetworkReceiver(PROPERTY)]
    public int coop_hostile_supporter;

    [NetworkReceiver(PROPERTY)]
    public int coop_neutral_supporter;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_airstrike_count;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_drone_count;

    [NetworkReceiver(PROPERTY)]
    public int coop_opponent_fort_count;

    [NetworkReceiver(PROPERTY)]
    public float airstrikeCooldown;

    [NetworkReceiver(PROPERTY)]
    public int airstrikeCharges;

    [NetworkReceiver(PROPERTY)]
    public float fortCooldown;

    [NetworkReceiver(PROPERTY)]
    public float rebelCampCooldown;

    [NetworkReceiver(PROPERTY)]
    public int fortCharges;

    [NetworkReceiver(PROPERTY)]
    public float droneCooldown;

    [NetworkReceiver(PROPERTY)]
    public int droneCharges;

    [NetworkReceiver(PROPERTY)]
    public int num_forts;

    [NetworkReceiver(PROPERTY)]
    public int potential_num_forts;

    /// <summary>
    /// Null means that the host has not sent it yet, which a plain 0 could not show. Because of the
    /// flags, the host's figure is the one that counts, and a guest cannot send its own.
    /// </summary>
    [NetworkReceiver(PROPERTY, Only.Coop | Only.FromHost)]
    public float? coopFinalAuthority;

    [NetworkReceiver(PROPERTY)]
    public bool opponentCheated;

    /// <summary>Whether the other player has won, as the host has declared.</summary>
    [NetworkReceiver(PROPERTY, Only.Versus | Only.FromHost)]
    public bool versusWonGame;

    [NetworkReceiver(PROPERTY)]
    public float versusOpponentRepChange;

    [NetworkReceiver(PROPERTY)]
    public int opponent_num_rebel_base;

    [NetworkReceiver(PROPERTY)]
    public float opponent_max_num_rebel_base;

    [NetworkReceiver(PROPERTY)]
    public int opponent_num_rebel_base_ever;

    /// <summary>
    /// How many turns the other region has at the start of the match before its insurgency begins. Null until the other
    /// game has sent it.
    /// </summary>
    [NetworkReceiver(PROPERTY)]
    public int? opponentInvasionShock;

    /// <summary>
    /// GetInvasionCooldown divides this by opponentInvasionShock. At turn 15 of 60 it returns 1 -
    /// 0.25 = 0.75, and from turn 60 on the clamp holds it at 0. A shock of 0 has its own case
    /// there, because 0 / 0 would not give a number.
    /// </summary>
    [NetworkReceiver(PROPERTY)]
    public int opponentGameTurn;

    [NetworkReceiver(PROPERTY)]
    public int opponentRebelsNeeded;

    [NetworkReceiver(PROPERTY)]
    public float opponent_insurgent_capability;

    [NetworkReceiver(PROPERTY)]
    public float opponent_temp_negotiation_mod;

    [NetworkReceiver(PROPERTY)]
    public float opponent_temp_negotiation_mod_export;

    [NetworkReceiver(PROPERTY)]
    public float versus_average_zone_stability_progress;

    /// <summary>Setting this adds the value to the total, and also to the gains or the losses.</summary>
    public float coop_auth_change_local
    {
        // Reading returns the running total, not the last change. Assign the bare change, because
        // += would count the total twice: at 3, adding 1 that way passes in 4 and gives 7.
        get;
        set
        {
            // Setting 5 and then -2 leaves a total of 3, a gain of 5 and a loss of -2. A value of
            // 0 takes the loss branch and changes nothing.
            field += value;
            if (value > 0)
                coop_auth_gain += value;
            else
                coop_auth_loss += value;
        }
    }

    /// <summary>
    /// A reputation of 70 after a start of 55 gives 15, and a fall gives a negative number. Until
    /// the starting value has arrived it counts as 0, so the result is the whole reputation.
    /// </summary>
    public float ReputationSinceStart => coopOpponentReputation - coop_opponent_starting_authority;

    /// <summary>
    /// How much of the time before the other region's insurgency remains: from 1 at the start to 0 when it begins.
    /// </summary>
    public float GetInvasionCooldown() =>
        opponentInvasionShock switch
        {
            null => 1,
            0 => 0,
            { } shock => Maths.Clamp01(1 - (float)opponentGameTurn / shock),
        };
}
