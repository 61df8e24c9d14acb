using static com.vantorstudios.foundation.TechVariables;
using static vantor.game.NetworkReceiver.Reciever;
using ChatEvent = vantor.ui.ChatWindowManager.ChatEventType;

namespace vantor.game;

// Support in co-op matches. Both players add to the same charges. Each kind of support can be used by one of them, and
// requested by the other.
public partial class MultiplayerInteractor
{
    const int FullPool = 6;

    /// <summary>
    /// Changes the number of charges in both games, because each has a copy. Only the game that has gained or used a
    /// charge calls this.
    /// </summary>
    public void UpdateChargeCount(AbilityType type, int change)
    {
        if (IsCoop)
            Send(nameof(UpdateCharges), (int)type, change);
        UpdateCharges((int)type, change);
    }

    [NetworkReceiver(METHOD, Only.Coop)]
    public void UpdateCharges(int abilityTypeIndex, int change)
    {
        void Change(ref int pool) => pool = Maths.Clamp(pool + change, 0, FullPool);

        if (change is not (1 or -1))
            return;
        switch ((AbilityType)abilityTypeIndex)
        {
            case AbilityType.Airstrike:
                Change(ref global.airstrikeChargePool);
                break;
            case AbilityType.Drone:
                Change(ref global.droneChargePool);
                break;
            case AbilityType.Fort:
                Change(ref global.fortChargePool);
                break;
        }
    }

    /// <summary>Sends the cooldown of the player's own ability to the other player's game.</summary>
    public void UpdateCooldown(AbilityType abilityType, string cooldownAttributeName)
    {
        var part = world.abilities.Find(abilityType, SubAbilityType.active);
        if (part != null && part.parent.IsUnlocked(SubAbilityType.active))
            SendValue(cooldownAttributeName, IsCoop ? part.GetCoopCooldown() : part.GetCooldown());
    }

    public void RequestAirstrike(ZoneController zone) =>
        Request(ChatEvent.RequestAirstrike, zone, nameof(OpponentRequestedAirstrike));

    public void RequestDrone(ZoneController zone) =>
        Request(ChatEvent.RequestDrone, zone, nameof(OpponentRequestedDrone));

    public void RequestFort(ZoneController zone) => Request(ChatEvent.RequestFort, zone, nameof(OpponentRequestedFort));

    [NetworkReceiver(METHOD, Only.Coop)]
    public void OpponentRequestedAirstrike(int zoneIndex) => ShowRequest(AbilityType.Airstrike, zoneIndex);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void OpponentRequestedDrone(int zoneIndex) => ShowRequest(AbilityType.Drone, zoneIndex);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void OpponentRequestedFort(int zoneIndex) => ShowRequest(AbilityType.Fort, zoneIndex);

    void Request(ChatEvent announcement, ZoneController zone, string receiver)
    {
        Announce(announcement, zone.local.real_zone_name);
        Ripple(zone);
        Send(receiver, zone.index);
    }

    void ShowRequest(AbilityType type, int zoneIndex)
    {
        Hud.uplinkButton.Pulse();
        Hud.notificationPanel.ShowSupportRequestNotification();
        Hud.minimap.AddRequestedAbilityUse(type, zoneIndex);
    }
}
