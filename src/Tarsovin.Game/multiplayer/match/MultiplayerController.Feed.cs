/*
 * Gathers what the other player's minimap and panels show and sends it as messages named after the
 * receiving methods. SimulateQ0 and SimulateQ2 both lead to PerformQuarterUpdate, which sends the
 * turn number, zones, simulator data, rebel dots and support lines, and redraws the local panels
 * from opponentWorldInfo. RefreshMoney works apart from this and uses shownMoney to act only on
 * changes.
 */
using static com.vantorstudios.foundation.TechVariables;
using Building = vantor.game.GenericBuildingToken.Type;

namespace vantor.game;

// Sends this region's state to the other player's game, twice a turn if the connection is good.
public partial class MultiplayerController
{
    /// <summary>About as many as fit into one packet. Each dot takes 14 bytes.</summary>
    public const int MaxDotsSent = 280;

    (int Own, int Other) shownMoney;

    /// <summary>
    /// Charges advance here and not in SimulateQ2, so a slow connection that skips the second
    /// update does not change how fast they fill.
    /// </summary>
    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        PerformQuarterUpdate();
        if (isCoop)
            RechargeSharedSupport();
        else
            UpdateVersusCharges();
    }

    public void SimulateQ2(WorldSimulation global, WorldController world)
    {
        // While a reply is outstanding, pingStartTime is later than pingReturnTime, so the
        // difference is negative and the update runs. A reply after 1200 ms blocks it until the
        // next ping starts; one after 999 ms does not.
        if (!detectedRegularHighPing && (pingReturnTime - pingStartTime).TotalMilliseconds < Q2_THROTTLE_TIME_MS)
            PerformQuarterUpdate();
    }

    /// <summary>
    /// ClearMinimapTokens has to stay behind the loop. Sent earlier, it would remove tokens whose
    /// messages were still to come.
    /// </summary>
    public void UpdateZoneData()
    {
        foreach (var zone in world.zones)
        {
            // In versus, the other player commands the insurgents, and sees what they have hidden.
            foreach (var token in zone.tokens)
                if ((token.discovered || !isCoop) && token.GetMinimapTokenType() != MinimapToken.TokenType.None)
                    Send(nameof(MultiplayerMinimap.MinimapUpdateTokenData), Describe(token, zone));
            Send(nameof(MultiplayerMinimap.MinimapUpdateZoneData), Describe(zone));
        }
        // Despite its name, this removes only the tokens that were not sent this time.
        Send(nameof(MultiplayerMinimap.ClearMinimapTokens));
    }

    /// <summary>Updates the lists of perks on both players' screens.</summary>
    public void RefreshPerkViews()
    {
        if (world.launchdata.perks.Count == 0)
            return;
        world.gameView.perkBox?.Show();
        Send(nameof(MultiplayerMinimap.MinimapRefreshPerks), PerkIdents());
        world.gameView.commandWindow.buff.RefreshPerks();
    }

    /// <summary>Returns no more than <paramref name="most"/> elements, evenly distributed over the list.</summary>
    public static List<T> TakeEvenly<T>(List<T> all, int most) =>
        all.Count <= most ? all : [.. Enumerable.Range(0, most).Select(i => all[i * all.Count / most])];

    /// <summary>
    /// Leaves out perks that come with an initiative, so the result can be empty even if the match
    /// has perks. The handshake sends the same selection with the map.
    /// </summary>
    int[] PerkIdents() =>
        [.. world.launchdata.perks.Where(perk => !perk.ComesWithInitiative).Select(perk => perk.ident)];

    void PerformQuarterUpdate()
    {
        // PlayerDisconnected clears bothPlayersLoaded, so this also ends the updates once the
        // other player is gone.
        if (!bothPlayersLoaded || !network.initialized)
            return;
        // The other game's CheckSync subtracts this number from its own turn to decide whether to
        // slow down or wait.
        SendProperty(nameof(opponentTurn), Simulator.gameturn);
        UpdateZoneData();
        interactor.SendSimulatorData();
        RefreshTopPanel();
        SendRebelDots();
        SendSupportLines();
        hud.overviewWindow.deployment.Refresh();
        cheatDetector.CheckForCheating();
    }

    void RefreshTopPanel()
    {
        var panel = stabilityPanel;
        panel.UpdateLocalValues(world, opponentWorldInfo);
        panel.UpdateOpponentValues(world, opponentWorldInfo);
        panel.UpdateStability(world, opponentWorldInfo);
        if (isCoop)
            hud.coopStabilityPanel.experiences.UpdateExperienceTooltips(this, world);
        // Only switches the panel on. Until all headquarters are placed, its values are updated
        // without it being activated here.
        if (world.AreAllHQsPlaced())
            panel.Node.Active = true;
        if (!isCoop)
            hud.opponentReputationBar.SetValue(opponentWorldInfo.coopOpponentReputation);
    }

    // Called every frame, because both players can also spend money while the clock stands still. Only the co-op panel
    // shows it.
    void RefreshMoney()
    {
        // Whole dollars are compared, so going from 10.2 to 10.9 does nothing, while reaching 11.0
        // refreshes the panel. This keeps a method that runs every frame from sending tiny
        // changes.
        var money = (Own: (int)global.dollar_currency, Other: (int)opponentWorldInfo.coopOpponentMoney);
        if (!isCoop || money == shownMoney)
            return;
        // A change in the other player's money only redraws the panel. The value sent is the full
        // one, not the one cut to whole dollars.
        if (money.Own != shownMoney.Own)
            SendProperty(nameof(opponentWorldInfo.coopOpponentMoney), global.dollar_currency);
        shownMoney = money;
        stabilityPanel.UpdateLocalValues(world, opponentWorldInfo);
        stabilityPanel.UpdateOpponentValues(world, opponentWorldInfo);
    }

    // The charges depend on the other region's values, which are unknown before its first turn.
    void UpdateVersusCharges()
    {
        if (opponentWorldInfo.opponentGameTurn == 0)
            return;
        rebelCampAbilityCharger.Charge(global, world);
        rebelAttackMissionAbilityCharger.Charge(global, world);
        rebelSpawnAbilityCharger.Charge(global, world);
    }

    void RechargeSharedSupport()
    {
        // An ability that is not found gives null, which does not equal true, so its type is
        // skipped. Otherwise RechargeForCoop decides, and each true adds one charge.
        foreach (var type in AbilitySystem.SharedSupport)
            if (world.abilities.Find(type, SubAbilityType.active)?.RechargeForCoop(global) == true)
                interactor.UpdateChargeCount(type, 1);
    }

    static MultiplayerTokenMetadata Describe(Token token, ZoneController zone) =>
        new()
        {
            zoneIndex = zone.index,
            health = token.GetMinimapHealth(),
            type = token.GetMinimapTokenType(),
            cornerStatus = (int)token.GetMinimapTokenStatus(),
        };

    /// <summary>
    /// Some fields are written from the receiver's point of view: isSelectedByOpponent is true for
    /// the zone that this player has selected. The record is built afresh for each update, so it
    /// depends on no earlier message.
    /// </summary>
    MultiplayerZoneMetadata Describe(ZoneController zone)
    {
        // Asks the ability's own condition about this zone. Only a result of 1 counts as yes; an
        // ability that is not found gives null, and so false.
        bool Takes(AbilityType type) =>
            world.abilities.Find(type, SubAbilityType.active)?.default_local_condition(global, world, zone) == 1;

        var local = zone.local;
        return new()
        {
            zoneIndex = zone.index,
            zone_rebel_control = local.zone_rebel_control,
            zone_gov_control = local.zone_gov_control,
            stability = local.stability,
            modified_gov_perception = local.modified_gov_perception,
            active_priority = zone.actions.active_priority.name,
            priority_modifer = local.priority_modifer,
            rebel_rebel = local.rebel_rebel,
            total_rebels_inc_hidden = local.total_rebels_inc_hidden,
            full_intel = local.full_intel,
            isSelectedByOpponent = world.selected == zone,
            canAirstrike = Takes(AbilityType.Airstrike),
            canDrone = Takes(AbilityType.Drone),
            canFort = Takes(AbilityType.Fort),
            canRebelBase = RebelBaseMission.CanSpawnRebelBase(world, zone),
            hasFort = local.has_fort,
            rebel_reach = local.rebel_reach,
            fight_progress = local.fight_progress,
            fight_active = local.fight_active,
            security_level = local.security_level,
            rebel_strength = local.rebel_strength,
            total_soldier_strength = local.total_soldier_strength,
            hasHQ = local.has_militairy_hq,
            hostilePerception = local.hostile_perception,
            insurgentTakeoverCount = local.times_overrun_by_rebels,
            hasCave = local.has_cave,
            hasCamp = local.has_rebel_base,
            hasMinefield = zone.HasGenericBuilding(Building.MineField),
            hasStronghold = zone.HasGenericBuilding(Building.Stronghold),
            hasOpium = zone.HasGenericBuilding(Building.OpiumFarm),
            range_spawn = global.versus_rebel_camp_reach,
            hasTunnel = zone.HasTunnel,
        };
    }

    void SendRebelDots()
    {
        // Dots in zones come first, then those on journeys, which may have none. Cutting off the
        // end of this list would lose the travelling dots first, so it is thinned evenly instead.
        List<Dot> all =
        [
            .. world.zones.SelectMany(zone => zone.dotInfo.dots[DotSystem.rebel_pop]),
            .. world.dotsystem.journeys.SelectMany(journey => journey.dots ?? []),
        ];
        // Up to 280 dots, the list is used as it is. With 700, element i is taken from i * 700 /
        // 280, rounded down, which gives the indexes 0, 2, 5, 7 and so on.
        var dots = TakeEvenly(all, MaxDotsSent);
        // The two arrays are parallel: position i belongs to number i. Both must come from the
        // same list in the same order.
        Send(
            nameof(MultiplayerMinimap.MinimapUpdateRebelDots),
            dots.Select(dot => dot.Node.WorldPosition.XY()).ToArray(),
            dots.Select(dot => dot.num_persons).ToArray()
        );
    }

    void SendSupportLines()
    {
        // Each pair runs from the supporter to the supported zone. A soldier in zone 3 who
        // supports zone 5 and is backed by a fort in zone 7 adds (3, 5) and (7, 3). Duplicates are
        // kept.
        List<(int from, int to)> lines = [];
        foreach (var soldier in world.tokens.GetTokens<Soldier>())
        {
            int here = soldier.boundZone.index;
            lines.AddRange(soldier.GetZonesSupporting().Select(supported => (here, supported)));
            lines.AddRange(soldier.GetSupportingFortZoneIndexes().Select(fort => (fort, here)));
        }
        Send(
            nameof(MultiplayerMinimap.MinimapUpdateSupportLines),
            lines.Select(line => line.from).ToArray(),
            lines.Select(line => line.to).ToArray()
        );
    }
}
