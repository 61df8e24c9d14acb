using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

// What the co-op peace talks send to the other player's region, and how that region applies it.
public partial class GameDecisions : IVantorSubPacketReceiver
{
    [NetworkReceiver(METHOD, Only.Coop)]
    public void receive_multiplayer_generic_regional_support_level_fall(float value) => AngerRegion(value);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void receive_multiplayer_universal_justice_outcome(float value) => ShiftRegionSupport(-value);

    /// <summary>Also called after answers other than a threat. Both values are changes, and can be negative.</summary>
    [NetworkReceiver(METHOD, Only.Coop)]
    public void receive_taliban_contact_threaten(float rebel_max_strength_local, float max_num_rebel_base) =>
        AntagoniseInsurgents(rebel_max_strength_local, max_num_rebel_base);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void receive_multiplayer_peace_negotiations_progov_option(int value) =>
        global.rebel_base_starting_spawn += value;

    /// <summary>
    /// Called when the other player has signed a deal. If it was negotiated for their own region, it costs nothing here.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Coop)]
    public void receive_taliban_final_agree(float rep_cost)
    {
        // If both players sign at the same moment, each has already paid for their own deal.
        if (global.peace_complete)
            return;
        EndPeaceTalks();
        global.stab_change_rebel_activity -= Maths.Clamp(rep_cost, -global.min_post_peace_rep, AffordablePrice);
    }

    [NetworkReceiver(METHOD, Only.Coop)]
    public void receive_taliban_final_concessions() => SetTalksBack(DealReopened);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void receive_taliban_final_reject() => SetTalksBack(DealTornUp);

    /// <summary>
    /// Called when the other player has made peace. It is also valid here, so this withdraws the open questions of the
    /// talks, and lets no new decisions come.
    /// </summary>
    public void EndPeaceTalks()
    {
        global.peace_complete = true;
        engaged.FindAll(open => open.decision.meta.token == "peace").ForEach(Drop);
        EndDecisions();
    }

    bool IsCoopMatch => world.launchdata.isMultiplayer && world.launchdata.multiplayerMetadata is { isCoop: true };

    OpponentWorldInfo OtherRegion => global.opponentWorld ?? throw Unset.Link();

    MultiplayerController Match =>
        world.Multiplayer ?? throw new InvalidOperationException("Co-op talks need a running match.");

    static int Players(bool coop) => coop ? 2 : 1;

    /// <summary>Talks for both regions need the Lead Negotiator, a role that one of the players can have.</summary>
    bool MayNegotiate(bool coop) => !coop || global.coop_peace_negotiator;

    /// <summary>Co-op talks use the lower of the two players' difficulties.</summary>
    int TalksDifficulty(bool coop) =>
        coop ? Math.Min(global.difficulty, OtherRegion.coop_opponent_difficulty) : global.difficulty;

    void multiplayer_generic_regional_support_level_fall(bool outcome, float chance_mod, NamedFloat support_fall)
    {
        if (generic_regional_support_level_fall(outcome, chance_mod, support_fall))
            SendToOtherPlayer(nameof(receive_multiplayer_generic_regional_support_level_fall), support_fall.value);
    }

    void multiplayer_universal_justice_check(bool outcome, float chance_mod, NamedFloat support_fall_amount)
    {
        if (
            universal_justice_check(outcome, chance_mod, support_fall_amount)
            && OtherRegion.coop_opponent_universal_justice
        )
            SendToOtherPlayer(nameof(receive_multiplayer_universal_justice_outcome), support_fall_amount.value);
    }

    void multiplayer_insurgent_negotiate_object(bool outcome, float chance) =>
        InsurgentsObject(outcome, chance, TalksDifficulty(coop: true));

    /// <summary>Changes the reputation. In co-op, each player gets half.</summary>
    void BookReputation(bool coop, float change)
    {
        global.auth_change_other += change / Players(coop);
        if (coop)
            Match.interactor.ChargeOpponentForAuthChange(change / 2);
    }

    void SendToOtherPlayer(string receiver, params object[] parameters) =>
        Match.network.SendImmediateMethod(VantorPacket.Target.Player, receiver, parameters);

    WarState StateOfTheWar(bool coop)
    {
        var own = new WarState(
            global.num_zones,
            global.num_zone_rebel_control,
            global.num_zone_rebels_contesting,
            global.total_rebels
        );
        if (!coop)
            return own;
        return new WarState(
            own.Zones + OtherRegion.coopOpponentTotalZones,
            own.HeldZones + OtherRegion.coopOpponentRebelZones,
            own.ContestedZones + OtherRegion.coopOpponentRebelContestingZones,
            own.Insurgents + OtherRegion.coop_opponent_total_rebels
        );
    }

    readonly record struct WarState(int Zones, int HeldZones, int ContestedZones, int Insurgents);
}
