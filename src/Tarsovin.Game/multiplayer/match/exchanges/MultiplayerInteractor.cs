using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

/// <summary>
/// The messages with which the two regions of a match affect each other. Each message has the name of the method that
/// receives it. <see cref="MessageFilter"/> drops those that belong to the other kind of match.
/// </summary>
public partial class MultiplayerInteractor(WorldController3d world, MultiplayerController multiController)
    : IVantorSubPacketReceiver
{
    public readonly WorldMapNotificationHelper worldMapNotificationHelper = new(world);

    WorldSimulation global => world.simulation;
    SteamNetworkManager Network => multiController.network;
    OpponentWorldInfo OtherRegion => multiController.opponentWorldInfo;
    MatchHud Hud => multiController.hud;
    bool IsCoop => world.launchdata.IsCoop;

    public void ProcessWorldMapNotifications() => worldMapNotificationHelper.ProcessNotifications();

    /// <summary>Only shows notifications of versus cards, so that a player cannot send texts of their own.</summary>
    [NetworkReceiver(METHOD, Only.Versus)]
    public void ReceiveZoneNotification(int zoneIndex, string label, string icon, float r, float g, float b, float a)
    {
        var colour = new Color(r, g, b, a);
        bool isKnown = GiftCard.versusCards.Values.Any(card =>
            (card.notificationLabel, card.notificationIcon, card.notificationColour) == (label, icon, colour)
        );
        if (isKnown && ZoneAt(zoneIndex) is { } zone)
            Notify(zone, Locale.Text(label), icon, colour);
    }

    /// <summary>Shows the other player a zone of this region.</summary>
    public void SendPingLocalZone(ZoneController zone)
    {
        SoundController.Play("audio/ping");
        Ripple(zone);
        Send(nameof(ReceivePingOnOpponentLocalZone), zone.index);
    }

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceivePingOnOpponentLocalZone(int zoneIndex)
    {
        Hud.uplinkButton.Pulse();
        Hud.minimap.OnOpponentPingedOwnZone(zoneIndex);
    }

    ZoneController? ZoneAt(int index) => world.zones.ElementAtOrDefault(index);

    // Show nothing in zones on which the player has no intel.
    void Notify(ZoneController zone, string text, string icon, Color boxColor)
    {
        if (zone.local.full_intel)
            worldMapNotificationHelper.Add(zone, text, icon, boxColor, Color.White);
    }

    void Ripple(ZoneController zone) =>
        world.effects.FireAndForget(
            "PC/prefabs/particles/PingRipple",
            zone.position.ToVector3(),
            world.effects.GetRoot("Middle"),
            raycast: true
        );

    void Announce(ChatWindowManager.ChatEventType what, params string[] texts) =>
        multiController.chat.FormatAndSend(what, texts);

    void Send(string method, params object[] values) => Network.SendMethod(VantorPacket.Target.Player, method, values);

    void SendNow(string method, params object[] values) =>
        Network.SendImmediateMethod(VantorPacket.Target.Player, method, values);

    /// <summary>Sets a field of the other player's OpponentWorldInfo.</summary>
    void SendValue(string field, object value) => Network.SendProperty(VantorPacket.Target.Player, field, value);

    /// <summary>
    /// Delays notifications on the map while the game is paused, so that the player does not miss them.
    /// </summary>
    public class WorldMapNotificationHelper(WorldController world)
    {
        public const float NOTIFICATION_ANIMATION_TIME = 8;

        public readonly List<QueuedNotification> queuedNotifications = [];

        public void Add(ZoneController targetZone, string text, string icon, Color boxColor, Color textColor) =>
            queuedNotifications.Add(new(targetZone, text, icon, boxColor, textColor));

        public void ProcessNotifications()
        {
            if (world.simulator.IsSpeed(Simulator.GameSpeed.Pause))
                return;
            foreach (var (zone, text, icon, boxColor, textColor) in queuedNotifications)
                world.notifications.Add(zone, text, icon, boxColor, textColor, NOTIFICATION_ANIMATION_TIME);
            queuedNotifications.Clear();
        }

        public record QueuedNotification(
            ZoneController targetZone,
            string text,
            string iconResourceLocation,
            Color boxColor,
            Color textColor
        );
    }
}
