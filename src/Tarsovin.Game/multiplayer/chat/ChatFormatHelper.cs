using static vantor.ui.ChatWindowManager;
using static vantor.ui.ChatWindowManager.ChatEventType;

namespace vantor.ui;

/// <summary>
/// The text of each kind of chat message. {0} is the name of the sender, or of the player whom the message is about.
/// The other placeholders are the texts of the message.
/// </summary>
public static class ChatFormatHelper
{
    // csharpier-ignore
    public static readonly IReadOnlyDictionary<ChatEventType, Format> eventFormat = new Dictionary<ChatEventType, Format>
    {
        [NONE] = new(Locale.T("<color=white><b>{0}</b></color>: {1}"), 1, MaterialIconKind.Chat),
        [ChatDisabled] = new(Locale.T("<color=white><b>{0} </b></color>has muted chat."), 0, MaterialIconKind.MessageOff),
        [ChatEnabled] = new(Locale.T("<color=white><b>{0} </b></color>has un-muted chat."), 0, MaterialIconKind.MessageText),
        [Money] = new(Locale.T("<color=white><b>{0} </b></color>has sent funds to {1}"), 1, MaterialIconKind.CashMultiple),
        [ChatEventType.IntSoldier] = new(Locale.T("<color=white><b>{0} </b></color>has sent a Coalition Soldier Unit to {1}"), 1, MaterialIconKind.ShieldStar),
        [ChatEventType.NatSoldier] = new(Locale.T("<color=white><b>{0} </b></color>has sent a National Soldier Unit to {1}"), 1, MaterialIconKind.ShieldAccount),
        [NatTank] = new(Locale.T("<color=white><b>{0} </b></color>has sent a National Tank Unit to {1}"), 1, MaterialIconKind.Tank),
        [IntTank] = new(Locale.T("<color=white><b>{0} </b></color>has sent a Coalition Tank Unit to {1}"), 1, MaterialIconKind.Tank),
        [AAPing] = new(Locale.T("<color=white><b>{0} </b></color>pinged {1} in {2}"), 2, MaterialIconKind.MapMarkerRadius),
        [AAAirstrike] = new(Locale.T("<color=white><b>{0} </b></color>has launched an Airstrike in {1}"), 1, MaterialIconKind.Airplane),
        [AAFort] = new(Locale.T("<color=white><b>{0} </b></color>has placed a Garrison in {1}"), 1, MaterialIconKind.ChessRook, Locale.T("The zone's Governor decides whether it is built.")),
        [AADrone] = new(Locale.T("<color=white><b>{0} </b></color>has launched a Drone in {1}"), 1, MaterialIconKind.Quadcopter),
        [RequestAirstrike] = new(Locale.T("<color=white><b>{0} </b></color>has requested an Airstrike in {1}"), 1, MaterialIconKind.Airplane),
        [RequestDrone] = new(Locale.T("<color=white><b>{0} </b></color>has requested a Drone in {1}"), 1, MaterialIconKind.Quadcopter),
        [RequestFort] = new(Locale.T("<color=white><b>{0} </b></color>has requested a Garrison in {1}"), 1, MaterialIconKind.ChessRook),
        [OpponentLeftGame] = new(Locale.T("<color=white><b>{0}</b></color> has left the game"), 0, MaterialIconKind.ExitRun),
        [GiftWentBack] = new(Locale.T("An unclaimed gift went back to <color=white><b>{0}</b></color>"), 0, MaterialIconKind.GiftOff),
        [PeaceDeal] = new(Locale.T("<color=white><b>{0}</b></color>: {1}"), 1, MaterialIconKind.Handshake),
    };

    /// <summary>
    /// Returns false for messages that only a manipulated program would send: unknown ones, those that each program
    /// shows only to its own player, and those with too few texts.
    /// </summary>
    public static bool CanBeSent(ChatEventType eventType, int textCount) =>
        eventType is not (OpponentLeftGame or GiftWentBack or PeaceDeal)
        && eventFormat.TryGetValue(eventType, out var format)
        && textCount >= format.texts;

    /// <param name="texts">How many texts the message needs besides the player's name.</param>
    /// <param name="caption">An explanation below the message.</param>
    public readonly record struct Format(string english, int texts, MaterialIconKind icon, string caption = "");
}
