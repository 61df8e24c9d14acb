/*
 * Plays one match between two players and checks on the guest's side what the host has done. As
 * runs an action for one of them, so each attack comes as a pair: the host acts, then the guest
 * must see the tunnel or the journey. Sabotage comes before MoveInsurgents because it opens the
 * uplink onto which both of them drag.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Tools;

partial class Tour
{
    void Versus()
    {
        StartMatch(coop: false);
        SkipToWar();
        As(Host, () => TakePicture("map"));
        Chat(Host, "Good luck!");
        As(Host, Sabotage);
        As(Guest, () => Expect(World.zones.Any(zone => zone.HasTunnel)));
        As(Host, MoveInsurgents);
        As(Guest, () => Expect(Match.rebelMoveAbilityJourneyManager.activeJourneys.Count > 0));
        As(Host, LookAtUplink);
        As(Host, Back);
        GiveUpAndReturn(Guest, "Concede");
    }

    void Sabotage()
    {
        var region = World.simulation;
        FundInMatch("rapid_assault_1_rebel");
        // The stock is set to known amounts so that use can be measured: one card sent takes the
        // tunnel maximum from 2 to 1, and one camp takes the charge from 1 to 0.
        region.versus_tunnel_card_max = region.versus_mine_card_max = region.versus_cave_card_max = 2;
        region.rebelCampChargePool = 1;
        OpenUplink();

        var tunnel = GiftCard.versusCards[GiftCard.Type.Tunnel];
        var site = OtherZones.First(zone => tunnel.CanZoneSend(zone.metadata));
        Drag(CardOf(GiftCard.Type.Tunnel), OnUplink(site), "card");
        Expect(region.versus_tunnel_card_max == 1);

        Drag(ButtonOf(AbilityType.RebelCamp), OnUplink(OtherZones.First(zone => zone.metadata.canRebelBase)), "camp");
        Expect(region.rebelCampChargePool == 0);
    }

    // The first drop chooses the origin, each click after it a target, and a right click ends the move.
    void MoveInsurgents()
    {
        // The target is chosen among the neighbours of this origin, so First throws if none of the
        // other zones borders it.
        var origin = OtherZones.First(zone => zone.CanTake(AbilityType.RebelMove));
        Drag(ButtonOf(AbilityType.RebelMove), OnUplink(origin));
        var target = OnUplink(OtherZones.First(origin.ContainsNeighbour));
        host.Glide(target);
        host.Step(4);
        TakePicture("move");
        host.Click(target);
        host.Click(target, MouseButton.Right);
    }
}
