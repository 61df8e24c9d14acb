/*
 * Carries out the abilities that one player aims at a zone of the other's region, and pings.
 * SendActiveAbility takes the charge, if the kind has one, and sends the kind and the zone's
 * index. In the other game ReceiveActiveAbility checks both numbers and lets EffectOf pick the
 * method for the current mode. Most of these methods ask Allowed again, because the region may
 * have changed since the zone was chosen. If a Garrison, camp or insurgent spawn is refused,
 * Return sends the kind back, and ReceiveReturned restores the charge in the first game.
 */
using static com.vantorstudios.foundation.TechVariables;
using static vantor.game.NetworkReceiver.Reciever;
using ChatEvent = vantor.ui.ChatWindowManager.ChatEventType;
using Kind = vantor.game.GiftCard.Type;

namespace vantor.game;

// Abilities that players use on each other's region. The game of the player who uses one pays for it, and the other
// game carries it out.
public partial class MultiplayerInteractor
{
    /// <summary>
    /// Upper limit for one deployment in PerformRebelSpawnActiveAbility.
    /// </summary>
    const int MaxInsurgentsDeployed = 4;

    /// <summary>
    /// Null until the first ping. It is kept so that SoundPing can tell whether the last sound is
    /// still playing.
    /// </summary>
    SoundSource? pingAudio;
    bool hasOrderedInsurgents;

    /// <summary>The zone in which the opponent wants the insurgents to attack. No rule reads it.</summary>
    public ZoneController? versusRebelFocusZone { get; set; }

    /// <summary>
    /// Whether the player has helped the insurgents, either with an order in the uplink or with an initiative.
    /// </summary>
    public bool HasHelpedInsurgents =>
        hasOrderedInsurgents || world.techs.GetTab(TechVariables.Tab.Multiplayer).techs.Exists(tech => tech.is_applied);

    /// <summary>
    /// Read in each game for its own mode: InfectOpponent tests it, and BeInfected unlocks it on
    /// the other side.
    /// </summary>
    Achievement Infection => IsCoop ? Achievement.vantor_infection_coop : Achievement.vantor_infection_versus;

    /// <summary>
    /// The charge is taken before the other game has looked at the zone, so a refusal arrives later
    /// through ReceiveReturned. A kind without a case costs nothing here, but is still sent.
    /// </summary>
    public void SendActiveAbility(Kind tokenType, MultiplayerMinimapZone zone)
    {
        // Only for the co-op kinds, whose charges are counted by AbilityType. The insurgent kinds
        // use their own pools in global.
        void Spend(AbilityType support, ChatEvent announcement)
        {
            UpdateChargeCount(support, -1);
            Announce(announcement, zone.displayName);
        }

        switch (tokenType)
        {
            case Kind.Airstrike:
                Spend(AbilityType.Airstrike, ChatEvent.AAAirstrike);
                break;
            case Kind.Drone:
                Spend(AbilityType.Drone, ChatEvent.AADrone);
                break;
            case Kind.Fort:
                Spend(AbilityType.Fort, ChatEvent.AAFort);
                break;
            case Kind.Ping:
                Announce(ChatEvent.AAPing, zone.displayName, OtherRegion.mapName);
                SoundPing();
                break;
            case Kind.RebelCamp:
                global.rebelCampChargePool--;
                multiController.rebelCampAbilityCharger.UpdateCooldownPostUse(zone.metadata.rebel_reach);
                break;
            case Kind.RebelFocus:
                // Marking a focus takes no charge, which is why PerformRebelFocusActiveAbility has
                // nothing to return when it refuses.
                Hud.minimap.RebelFocusZone(zone.zoneIndex);
                break;
            case Kind.RebelAttackMission:
                global.rebelAttackMissionChargePool--;
                break;
            case Kind.RebelSpawn:
                global.rebelSpawnChargePool--;
                break;
        }
        // Combined with the earlier value, so that a later ping or airstrike does not clear it.
        hasOrderedInsurgents |=
            tokenType is Kind.RebelCamp or Kind.RebelFocus or Kind.RebelAttackMission or Kind.RebelSpawn;
        SoundController.Play("audio/send_gift");
        // The zone travels as an index that the receiver looks up with ZoneAt, so it has to mean
        // the same zone in both games.
        Send(nameof(ReceiveActiveAbility), (int)tokenType, zone.zoneIndex);
    }

    /// <summary>
    /// Called when the other region could not take what this player has used there, because it had changed meanwhile.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void ReceiveReturned(int giftCardTypeIndex)
    {
        var tray = Hud.overviewWindow.deployment;
        // Only the kind comes back, not the zone. Each case must undo exactly what was paid for
        // that kind, such as one charge in rebelCampChargePool for a camp.
        switch ((Kind)giftCardTypeIndex)
        {
            case Kind.Fort:
                UpdateChargeCount(AbilityType.Fort, 1);
                tray.Refuse(MinimapAAButton.WhyRefused(AbilityType.Fort));
                break;
            case Kind.RebelCamp:
                global.rebelCampChargePool++;
                tray.Refuse(MinimapAAButton.WhyRefused(AbilityType.RebelCamp));
                break;
            case Kind.RebelSpawn:
                global.rebelSpawnChargePool++;
                tray.Refuse(MinimapAAButton.WhyRefused(AbilityType.RebelSpawn));
                break;
            // Here a maximum number of cards is raised instead of a charge pool, and the tray is
            // refreshed before it shows the reason.
            case Kind.DestroyFort:
                global.versus_takeover_card_max++;
                tray.Refresh();
                tray.Refuse("The Garrison was already gone.");
                break;
        }
    }

    /// <summary>
    /// The numbers come from the other game, so they are tested in order: a defined kind, an
    /// existing zone, an effect in this mode. The first failure is logged and nothing is performed.
    /// A RebelSpawn that arrives in co-op, for example, passes the first two tests and stops at the
    /// third.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void ReceiveActiveAbility(int giftCardTypeIndex, int zoneIndex)
    {
        var kind = (Kind)giftCardTypeIndex;
        if (!Enum.IsDefined(kind))
            Log.Error("Receieved an active ability that can't be mapped to a type, index was {0}", giftCardTypeIndex);
        else if (ZoneAt(zoneIndex) is not { } zone)
            Log.Error(
                "Attempted {0} at zone index {1} failed because no zone was found with the given index",
                kind,
                zoneIndex
            );
        else if (EffectOf(kind) is not { } perform)
            Log.Error("Unsupported active ability sent for GiftCard.Type {0}", kind);
        else
            perform(zone);
    }

    public void PerformAirstrikeActiveAbility(ZoneController targetZone) =>
        Fly(AbilityType.Airstrike, FighterJet.Template, targetZone);

    public void PerformDroneActiveAbility(ZoneController targetZone) =>
        Fly(AbilityType.Drone, Drone.Template, targetZone);

    /// <summary>
    /// The check comes before any change, so a refusal leaves this region as it was and only sends
    /// the charge back.
    /// </summary>
    public void PerformFortActiveAbility(ZoneController targetZone)
    {
        if (Allowed(AbilityType.Fort, targetZone) is not { } garrison)
        {
            Return(Kind.Fort);
            return;
        }
        global.potential_num_forts++;
        world.gameDecisions.ForceDecision("auto_fort_placement", targetZone);
        garrison.ApplyMultiplayerActiveAbility(global);
    }

    /// <summary>
    /// Allowed serves only as a test here; the ability part that it returns is not applied.
    /// </summary>
    public void PerformRebelCampActiveAbility(ZoneController targetZone)
    {
        if (Allowed(AbilityType.RebelCamp, targetZone) != null)
            PitchCamp(targetZone);
        else
            Return(Kind.RebelCamp);
    }

    public void PerformRebelFocusActiveAbility(ZoneController targetZone)
    {
        // Choosing the same zone a second time clears the focus, while another zone replaces it.
        if (Allowed(AbilityType.RebelFocus, targetZone) != null)
            versusRebelFocusZone = versusRebelFocusZone == targetZone ? null : targetZone;
    }

    public void PerformRebelSpawnActiveAbility(ZoneController targetZone)
    {
        if (Allowed(AbilityType.RebelSpawn, targetZone) == null)
        {
            Return(Kind.RebelSpawn);
            return;
        }
        // At least one insurgent comes even if none are needed: a need of 0 gives 1, 3 gives 3,
        // and 9 gives 4. The same number goes into the zone, the training total and the analytics.
        int recruits = Maths.Clamp(global.rebels_needed, 1, MaxInsurgentsDeployed);
        targetZone.local.initial_rebels += recruits;
        targetZone.local.uprising_successful = true;
        global.training_succeed_count++;
        global.rebels_trained_count += recruits;
        Notify(targetZone, Locale.Text("Insurgents!"), "techicons/perk_singlerebel", Color.Red);
        Analytics.Kibana("versus_insurgent_deploy", [recruits]);
    }

    /// <summary>
    /// Does not ask Allowed, so this kind has no refusal to send back.
    /// </summary>
    public void PerformRebelAttackMissionActiveAbility(ZoneController targetZone) =>
        world.missions.ForceMission("rebel_attack", targetZone);

    /// <summary>
    /// If this player has the achievement that spreads like an infection, gives it to the other one. The player who
    /// was the first ever to sign in to the hub can pass it on without having it.
    /// </summary>
    public void InfectOpponent()
    {
        bool isInfected = App.sharedSettings.progress.completedAchievements.Contains(Infection.ordinalValue);
        if (isInfected || SteamManager.Hub.IsFirstPlayer)
            SendNow(nameof(BeInfected));
    }

    [NetworkReceiver(METHOD)]
    public void BeInfected() => world.achievements.Unlock(Infection);

    /// <summary>
    /// Decides which kinds work in which mode: pings in both, support from the air and Garrisons in
    /// co-op, insurgents in versus. Null makes ReceiveActiveAbility log an error. A new kind needs
    /// an entry here besides its case in SendActiveAbility, and one in ReceiveReturned if it can be
    /// refused.
    /// </summary>
    Action<ZoneController>? EffectOf(Kind kind) =>
        (kind, IsCoop) switch
        {
            (Kind.Ping, _) => ShowPing,
            (Kind.Airstrike, true) => PerformAirstrikeActiveAbility,
            (Kind.Drone, true) => PerformDroneActiveAbility,
            (Kind.Fort, true) => PerformFortActiveAbility,
            (Kind.RebelCamp, false) => PerformRebelCampActiveAbility,
            (Kind.RebelFocus, false) => PerformRebelFocusActiveAbility,
            (Kind.RebelAttackMission, false) => PerformRebelAttackMissionActiveAbility,
            (Kind.RebelSpawn, false) => PerformRebelSpawnActiveAbility,
            _ => null,
        };

    void Return(Kind kind) => Send(nameof(ReceiveReturned), (int)kind);

    /// <summary>Returns the active part of an ability, if it can be used in the zone.</summary>
    Ability.SubAbility? Allowed(AbilityType type, ZoneController zone) =>
        world.abilities.Find(type, SubAbilityType.active) is { } part
        && part.local_condition?.Invoke(global, world, zone) > 0
            ? part
            : null;

    void Fly(AbilityType type, string aircraft, ZoneController zone)
    {
        // An ability without a local_condition is refused too, because a comparison of null with 0
        // is false. The part is kept, since its effects are applied after the dispatch.
        if (Allowed(type, zone) is not { } part)
            return;
        world.vehicles.Spawn<Vehicle>(aircraft)?.Dispatch(zone, world);
        part.ApplyMultiplayerActiveAbility(global);
    }

    static void PitchCamp(ZoneController zone) => zone.SpawnAt(ZonePositions.Type.RebelBase, RebelBase.Template);

    void ShowPing(ZoneController zone)
    {
        world.group[ZoneGroup.Ping]?.Add(zone);
        Ripple(zone);
        SoundPing();
        Hud.notificationPanel.ShowPingedZoneNotification();
    }

    /// <summary>
    /// Used by the sender and the receiver of a ping. A ping during the sound of an earlier one
    /// does not start it again, so quick pings do not overlap.
    /// </summary>
    void SoundPing()
    {
        if (pingAudio is not { IsPlaying: true })
            pingAudio = SoundController.Play("audio/ping");
    }
}
