/*
 * Carries a versus player's orders to the insurgents in the opponent's region, and the answers
 * back. The Send methods and their neighbours pass zone indexes instead of objects, since each
 * game has its own zones. The receiving game looks the zone up with ZoneAt, checks the order
 * against its own state and then changes its tokens, buildings or global modifiers. Some orders
 * that cannot be carried out are answered, so that the sender's minimap is released or a cave,
 * building or card is given back. Effects of initiatives arrive with their values, which CanBeSent
 * compares with the known initiatives before they are applied.
 */
using System.Runtime.CompilerServices;
using static vantor.game.NetworkReceiver.Reciever;
using Building = vantor.game.GenericBuildingToken.Type;

namespace vantor.game;

// In versus, each player commands the insurgents in the other one's region, by moving them, with cards and with
// initiatives.
public partial class MultiplayerInteractor
{
    /// <summary>
    /// Orders a move from this player's minimap. Nothing is moved here: the opponent's game decides
    /// in ReceiveRebelMoveAbility how many fighters go, if any. The achievement needs a tunnel move
    /// in a lobby that is not friends-only.
    /// </summary>
    public void SendRebelMoveAbility(
        MultiplayerMinimapZone fromZone,
        MultiplayerMinimapZone toZone,
        bool isTunnel,
        int rebelsToSend
    )
    {
        hasOrderedInsurgents = true;
        world.achievements.TryUnlock(isTunnel && !Network.lobbyManager.isFriendsOnly, Achievement.escape_hatch);
        Send(nameof(ReceiveRebelMoveAbility), fromZone.zoneIndex, toZone.zoneIndex, isTunnel, rebelsToSend);
    }

    public void SendRebelMoveFinished(int fromZoneIndex, int toZoneIndex) =>
        Send(nameof(ReceiveRebelMoveFinished), fromZoneIndex, toZoneIndex);

    /// <summary>
    /// Lets the commanding player choose the zone of origin again. ReceiveRebelMoveAbility sends it
    /// both when it refuses a move and when a tunnel move is done.
    /// </summary>
    public void SendRebelMoveAllowed(int fromZoneIndex) => Send(nameof(ReceiveRebelMoveAllowed), fromZoneIndex);

    public void SendCaveToZone(int zoneIndex) => Send(nameof(ReceiveCaveInZone), zoneIndex);

    public void SendRebelToZone(int zoneIndex, int count) => Send(nameof(ReceiveRebelInZone), zoneIndex, count);

    public void DestroyFortInZone(int zoneIndex) => Send(nameof(ReceiveDestroyFortInZone), zoneIndex);

    public void PlaceCampInZone(int zoneIndex) => Send(nameof(ReceiveDestroyCampInZone), zoneIndex);

    public void SendBuildingToZone(int zoneIndex, Building type) =>
        Send(nameof(ReceiveRBuildingInZone), zoneIndex, (int)type);

    /// <summary>
    /// Runs in the region where the insurgents are. The number moved is capped by those present: an
    /// order for 5 from a zone that has 3 moves 3. An order for zero or fewer, or from an empty
    /// zone, is refused.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveRebelMoveAbility(int fromZone, int toZone, bool isTunnel, int rebelsToSend)
    {
        if ((ZoneAt(fromZone), ZoneAt(toZone)) is not ({ } from, { } to))
        {
            Log.Error(
                "Tried to send rebels between zones with indexes {0} and {1} but max zones in this region is {2}",
                fromZone,
                toZone,
                world.zones.Length
            );
            return;
        }

        // The fighters or the tunnel may be gone by now. Reply even then, because the other player cannot choose
        // this zone of origin again until the reply arrives.
        int fighters = Math.Min(rebelsToSend, world.dotsystem.Get(from, DotSystem.rebel_pop));
        // A tunnel move needs a tunnel at both ends but no shared border, while a move over land
        // needs the zones to be neighbours.
        bool hasWay = isTunnel ? from.HasTunnel && to.HasTunnel : from.FindNeighbour(to) != null;
        // The upper limit is compared with the number ordered, not with the capped one, so an
        // oversized order is refused even if few fighters are present.
        if (fighters < 1 || rebelsToSend > RebelMoveAbilityHelper.MAX_REBELS_SENT_PER_ZONE || !hasWay)
        {
            SendRebelMoveAllowed(fromZone);
            return;
        }

        // A tunnel move is complete at once, so both answers go out here. A move over land only
        // starts a journey, which the journey manager takes over.
        if (isTunnel)
        {
            world.dotsystem.MoveThroughTunnel(from, to, fighters, DotSystem.rebel_pop);
            SendRebelMoveFinished(fromZone, toZone);
            SendRebelMoveAllowed(fromZone);
        }
        else
            multiController.rebelMoveAbilityJourneyManager.CreateRebelAttackJourney(world, from, to, fighters);
        // Reached for both kinds of move. The player is not warned about zones that the insurgents
        // already control.
        if (!to.local.zone_rebel_control)
            Notify(to, Locale.Text("Attack!"), "techicons/perk_rebelflag", Color.Red);
    }

    /// <summary>
    /// Runs on the commanding player's side and clears the move tokens at the origin. An index that
    /// the minimap does not know is ignored.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveRebelMoveFinished(int fromZoneIndex, int toZoneIndex)
    {
        // Always true, because nothing adds to targetSent.
        if (Hud.minimap.rebelMoveAbilityHelper is not { targetSent.Count: > 0 })
            Hud.minimap.minimapZonesByZoneIndex.GetValueOrDefault(fromZoneIndex)?.RemoveRebelMoveTokens();
    }

    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveRebelMoveAllowed(int fromZoneIndex) => Hud.minimap.FindZone(fromZoneIndex)?.EndRebelMoves();

    /// <summary>
    /// A zone holds one cave at most through this path. If there is one already, the answer makes
    /// the sender's deployment window take the cave back, so it is not used up.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveCaveInZone(int zoneIndex)
    {
        if (ZoneAt(zoneIndex) is not { } zone)
            return;
        if (zone.tokens.HasToken<CaveToken>())
        {
            Send(nameof(ReceiveReturnedCave));
            return;
        }
        zone.SpawnCave();
        multiController.UpdateZoneData();
    }

    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveReturnedCave() => Hud.overviewWindow.deployment.ReturnCave();

    /// <summary>
    /// Accepts exactly the number that the ambush card gives. Other counts and unknown zones change
    /// nothing.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveRebelInZone(int zoneIndex, int count)
    {
        if (count == GiftCard.AmbushCard.InsurgentCount)
            ZoneAt(zoneIndex)?.local.r2rr += count;
    }

    /// <summary>
    /// Without a fort in the zone, the card goes back through Return and security stays as it was.
    /// Otherwise security_level drops as well, for example from 3 to 2.5 with fort_policing_1, or
    /// to 2.9 without it.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveDestroyFortInZone(int zoneIndex)
    {
        if (ZoneAt(zoneIndex) is not { } zone)
            return;
        if (zone.tokens.GetToken<Fort>() is not { } garrison)
        {
            Return(GiftCard.Type.DestroyFort);
            return;
        }
        garrison.Destroy();
        zone.local.security_level -= global.fort_policing_1 ? 0.5f : 0.1f;
        multiController.UpdateZoneData();
    }

    /// <summary>Despite its name, this creates a camp.</summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveDestroyCampInZone(int zoneIndex)
    {
        if (ZoneAt(zoneIndex) is { } zone)
            PerformRebelCampActiveAbility(zone);
    }

    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveRBuildingInZone(int zoneIndex, int type)
    {
        // The cast accepts any number, so the check below is what limits this message to
        // minefields and tunnels. A new building type that can be sent must be added there.
        var building = (Building)type;
        if (building is not (Building.MineField or Building.Tunnel) || ZoneAt(zoneIndex) is not { } zone)
            return;
        // A duplicate is not built. Its type goes back, so that ReceiveReturnedBuilding can
        // restore it for the sender.
        if (zone.HasGenericBuilding(building))
        {
            Send(nameof(ReceiveReturnedBuilding), type);
            return;
        }
        zone.SpawnGenericBuilding(building);
        multiController.UpdateZoneData();
    }

    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveReturnedBuilding(int buildingType) =>
        Hud.overviewWindow.deployment.ReturnBuilding((Building)buildingType);

    /// <summary>Whether there is an initiative that sends these values to the calling method.</summary>
    static bool CanBeSent(float[] values, [CallerMemberName] string receiver = "") => Sponsorship.Has(receiver, values);

    /// <summary>
    /// CanBeSent gets this method's name from the compiler and looks it up together with the
    /// values, in parameter order. Renaming this method or one of the similar ones below, or
    /// calling CanBeSent through a helper, changes what is looked up. Both amounts are added, so
    /// repeated messages accumulate.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void VersusReceiveInsurgentFunding(float value1, float value2)
    {
        if (!CanBeSent([value1, value2]))
            return;
        global.rebel_max_strength_versus += value1;
        global.max_num_rebel_base += value2;
    }

    /// <summary>
    /// Replaces the modifier instead of adding to it, so receiving the same value twice has the
    /// same effect as once.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void VersusReceiveDefense(float value)
    {
        if (CanBeSent([value]))
            global.versus_rebel_defense = value;
    }

    [NetworkReceiver(METHOD, Only.Versus)]
    public void VersusReceiveWeaponTraining(float value)
    {
        if (CanBeSent([value]))
            global.versus_rebel_weapons_training = value;
    }

    [NetworkReceiver(METHOD, Only.Versus)]
    public void VersusReceivePropaganda(float value)
    {
        if (CanBeSent([value]))
            global.versus_rebel_propaganda = value;
    }

    [NetworkReceiver(METHOD, Only.Versus)]
    public void VersusReceiveGraveyardSpeed(float value)
    {
        if (!CanBeSent([value]))
            return;
        // The speed is replaced, but the graveyard is halved again with each accepted message.
        global.versus_rebel_graveyard_speed = value;
        global.rebel_graveyard /= 2;
    }

    /// <summary>
    /// The two values are checked as a pair, so both modifiers change or neither does.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void VersusReceiveCampCapability(float capability_value, float territory_value)
    {
        if (!CanBeSent([capability_value, territory_value]))
            return;
        global.versus_rebel_camp_capability = capability_value;
        global.versus_rebel_territory_auth_loss = territory_value;
    }

    /// <summary>
    /// Carries no value, so there is nothing for CanBeSent to compare. Setting the flag again has
    /// no effect.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void VersusReceiveCampReach() => global.versus_rebel_camp_reach = true;

    [NetworkReceiver(METHOD, Only.Versus)]
    public void VersusReceiveStrongCamp(float value)
    {
        // Multiplies, so accepted messages compound: a factor of 0.5 received twice would leave a
        // quarter of the damage.
        if (CanBeSent([value]))
            global.rebel_base_airstrike_damage *= value;
    }

    /// <summary>Activates a perk in this region, if there is an initiative with which the opponent can do so.</summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void UnlockPerkRemote(int perkIdent)
    {
        // Initiatives store the perk as text. Those whose text is empty or not a number fail to
        // parse and are passed over.
        bool canBeSent = world.techs.lookup.Values.Any(tech =>
            int.TryParse(tech.unlock_perk_remote, out int sent) && sent == perkIdent
        );
        if (!world.launchdata.IsVersus || !canBeSent || Perk.FindByIdent(perkIdent) is not { } perk)
            return;
        // The views are refreshed after the perk is applied, so that they can show its effects.
        perk.ApplyWhileInGame(global, world);
        multiController.RefreshPerkViews();
    }
}
