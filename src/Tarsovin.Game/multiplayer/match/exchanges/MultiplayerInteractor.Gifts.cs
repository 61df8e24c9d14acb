/*
 * Moves soldiers, support and money between the two regions of a co-op match. The Send methods
 * take something from this region and call a receiver in the other game, which checks the numbers
 * and lets PlaceGift lay a token at the headquarters. The Return methods call the same receivers
 * with isReturn set, so a gift that comes back takes the same way. A soldier's remaining tour
 * travels along: Release reads it, Dispatch sends it, the receiver packs it into floatMeta, and
 * ReturnSoldier unpacks it again.
 */
using static com.vantorstudios.foundation.TechVariables;
using static vantor.game.NetworkReceiver.Reciever;
using ChatEvent = vantor.ui.ChatWindowManager.ChatEventType;
using Gift = vantor.game.GiftCard.Type;

namespace vantor.game;

// Gifts in co-op matches. A gift is taken from the sender immediately, and lies at the other player's headquarters
// until it is claimed or returned.
public partial class MultiplayerInteractor
{
    /// <summary>
    /// A soldier's remaining turns, how often they have been extended, and the turns for the way to the headquarters.
    /// </summary>
    readonly record struct TourOfDuty(float TurnsLeft, float Extensions, float Journey);

    /// <summary>The withdrawal timer of a soldier who has not been deployed yet.</summary>
    const float NotDeployed = -1;
    /// <summary>
    /// The limit for numbers from the other game, used for the timer, the extensions and the
    /// journey.
    /// </summary>
    const float MaxNumber = 9999;
    const int SoldiersForSharedCustody = 6;

    // Indexed by attachment
    static readonly Gift[] CoalitionGifts =
    [
        Gift.IntSoldier,
        Gift.IntTank,
        Gift.IntRural,
        Gift.IntRemote,
        Gift.IntUrban,
    ];
    /// <summary>
    /// Has the same order as CoalitionGifts, because the attachment's number is the index into
    /// both. A new attachment needs an entry in each, or a number that passes IsValidUnit would lie
    /// beyond the end.
    /// </summary>
    static readonly Gift[] NationalGifts =
    [
        Gift.NatSoldier,
        Gift.NatTank,
        Gift.NatRural,
        Gift.NatRemote,
        Gift.NatUrban,
    ];

    /// <summary>
    /// Counts units that were released and sent. Returned soldiers and experts do not change it.
    /// </summary>
    public int totalSentSoldiers { get; private set; }

    string OtherPlayersName => Network.GetOtherPlayer()?.playerDisplayName ?? "";

    /// <summary>
    /// Release takes out a single unit whatever the count, and PlaceGift in the other game ignores
    /// a count other than 1, so callers should pass 1. For an expert nothing is released or sent
    /// here.
    /// </summary>
    public void SendSoldier(Partisan type, AttachmentType attachment, int count)
    {
        if (count <= 0)
            return;
        if (type != Partisan.Expert)
        {
            // Must come before the dispatch, which needs the tour. If no unit is found, nothing is
            // sent, counted or announced.
            if (Release(type, attachment) is not { } tour)
                return;
            Dispatch(type, attachment, count, tour, isReturn: false);
            totalSentSoldiers += count;
            Announce(
                (type, attachment) switch
                {
                    (Partisan.International, AttachmentType.Tank) => ChatEvent.IntTank,
                    (Partisan.International, _) => ChatEvent.IntSoldier,
                    (_, AttachmentType.Tank) => ChatEvent.NatTank,
                    _ => ChatEvent.NatSoldier,
                },
                OtherPlayersName
            );
        }
        world.achievements.TryUnlock(totalSentSoldiers >= SoldiersForSharedCustody, Achievement.shared_custody);
    }

    public void ReturnSoldier(Partisan type, AttachmentType attachment, int count, float[]? floatMeta)
    {
        // Three numbers come from a coalition soldier who was deployed, one from a national
        // soldier with a journey, and null from a unit without either. So [12, 1, 3] means 12
        // turns left, one extension and a journey of 3, while [3] means only the journey.
        var tour = floatMeta switch
        {
            [var turnsLeft, var extensions, var journey] => new TourOfDuty(turnsLeft, extensions, journey),
            [var journey] => new TourOfDuty(NotDeployed, 0, journey),
            _ => new TourOfDuty(NotDeployed, 0, 0),
        };
        if (type != Partisan.Expert)
            Dispatch(type, attachment, count, tour, isReturn: true);
    }

    public void SendSupport(AbilityType type, int count)
    {
        // Types without a receiver stop here, so the last branch below can only be a Garrison. One
        // is deducted, which fits the single card that the other game accepts.
        if (count < 1 || ReceiverOf(type) is not { } receiver)
            return;
        Send(receiver, count, false);
        if (type == AbilityType.Airstrike)
            global.coop_airstrike_count--;
        else if (type == AbilityType.Drone)
            global.coop_drone_count--;
        else
            global.coop_fort_count--;
    }

    public void ReturnSupport(AbilityType type, int count)
    {
        if (count >= 1 && ReceiverOf(type) is { } receiver)
            Send(receiver, count, true);
    }

    /// <summary>
    /// The amount must match the value of a dollar card, because PlaceGift in the other game
    /// ignores others, and by then it has been deducted here.
    /// </summary>
    public void SendMoney(float amount)
    {
        global.dollar_currency -= amount;
        global.ledger.Record(Locale.T("Uplink"), -amount);
        Send(nameof(ReceiveMoney), amount, false);
        if (Network.GetOtherPlayer() != null)
            Announce(ChatEvent.Money, OtherPlayersName);
    }

    /// <summary>
    /// Nothing is deducted here, because PlaceGift only laid down a token and added no money to
    /// this region.
    /// </summary>
    public void ReturnMoney(float amount) => Send(nameof(ReceiveMoney), amount, true);

    public void SendGiftGeneric(Gift giftType) => Send(nameof(ReceiveGiftGeneric), (int)giftType);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveIntSoldier(
        int attachmentType,
        int count,
        float withdrawTimer,
        float withdrawExtendedCount,
        float additionalTrainTime,
        bool isReturn
    )
    {
        // The timer has only an upper limit, because NotDeployed is negative and has to pass. The
        // attachment is checked before it is used as an index below.
        if (
            withdrawTimer > MaxNumber
            || !IsValidNumber(withdrawExtendedCount)
            || !IsValidUnit(attachmentType, additionalTrainTime)
        )
            return;
        // Null marks a unit that was never deployed, and ReturnSoldier turns it back into
        // NotDeployed.
        float[]? floatMeta =
            withdrawTimer == NotDeployed ? null : [withdrawTimer, withdrawExtendedCount, additionalTrainTime];
        PlaceGift(CoalitionGifts[attachmentType], count, floatMeta, isReturn);
    }

    /// <summary>
    /// Has no timer or extensions, because Dispatch sends only the journey for national soldiers. A
    /// journey of 0 becomes null, which ReturnSoldier reads as 0 again.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveNatSoldier(int attachmentType, int count, float additionalTrainTime, bool isReturn)
    {
        if (IsValidUnit(attachmentType, additionalTrainTime))
            PlaceGift(
                NationalGifts[attachmentType],
                count,
                additionalTrainTime == 0 ? null : [additionalTrainTime],
                isReturn
            );
    }

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveExpert(int count) => PlaceGift(Gift.Expert, count, null, isReturn: false);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveAirstrike(int count, bool isReturn) => PlaceGift(Gift.Airstrike, count, null, isReturn);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveDrone(int count, bool isReturn) => PlaceGift(Gift.Drone, count, null, isReturn);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveFort(int count, bool isReturn) => PlaceGift(Gift.Fort, count, null, isReturn);

    /// <summary>
    /// Fractions are dropped before the amount is compared with the card's value, so 250.9 counts
    /// as 250.
    /// </summary>
    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveMoney(float amount, bool isReturn) =>
        PlaceGift(Gift.Money, Maths.FloorToInt(amount), null, isReturn);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveGiftGeneric(int giftTypeIndex) =>
        Log.Error("Received generic gift for type {0} which is not yet implemented", (Gift)giftTypeIndex);

    // Values from the other player's game must be checked.
    static bool IsValidNumber(float number) => number is >= 0 and <= MaxNumber;

    /// <summary>
    /// The attachment must be a defined value, because the receivers use it as an index into the
    /// gift tables.
    /// </summary>
    static bool IsValidUnit(int attachment, float journey) =>
        Enum.IsDefined((AttachmentType)attachment) && IsValidNumber(journey);

    static string? ReceiverOf(AbilityType support) =>
        support switch
        {
            AbilityType.Airstrike => nameof(ReceiveAirstrike),
            AbilityType.Drone => nameof(ReceiveDrone),
            AbilityType.Fort => nameof(ReceiveFort),
            _ => null,
        };

    /// <summary>
    /// Removes a trained unit that waits to be deployed, or else one on the map. Returns null if there is neither.
    /// </summary>
    TourOfDuty? Release(Partisan party, AttachmentType attachment)
    {
        // A waiting unit is preferred to one on the map. It has no tour to carry over and no way
        // to travel.
        if (world.deployment.WithdrawTrainedSoldier(party, attachment))
            return new(NotDeployed, 0, 0);

        bool isCoalition = party == Partisan.International;
        Soldier? soldier = isCoalition
            ? world.GetForcedWithdrawableSoldier<IntSoldier>(attachment, world)
            : world.GetForcedWithdrawableSoldier<NatSoldier>(attachment, world);
        if (soldier == null)
        {
            Log.Error(
                isCoalition
                    ? "Failed to find an International Soldier with attachment: {0} to withdraw from the map or deployment, this card shouldn't exist. Exiting function."
                    : "Failed to find an National Soldier with attachment: {0} to withdraw from the map or deployment, this card shouldn't exist. Exiting function.",
                attachment
            );
            return null;
        }

        // The route is worked out before Withdraw, from the zone the soldier is bound to. Without
        // a headquarters the journey counts as 0.
        int journey = world.nexus?.zone is { } home
            ? TravelToken.ComputeTravelRoute(soldier, world, soldier.boundZone, home, party, [attachment]).turns
            : 0;
        soldier.Withdraw();
        // The timer and the extensions are read after Withdraw, so any change that it makes to
        // them is sent along.
        return new(soldier.withdraw_timer, soldier.withdraw_extended_count, journey);
    }

    void Dispatch(Partisan party, AttachmentType attachment, int count, TourOfDuty tour, bool isReturn)
    {
        var (turnsLeft, extensions, journey) = tour;
        // The arguments must keep the order of the receivers' parameters: six for the coalition,
        // four for national soldiers.
        if (party == Partisan.International)
            Send(nameof(ReceiveIntSoldier), (int)attachment, count, turnsLeft, extensions, journey, isReturn);
        else
            Send(nameof(ReceiveNatSoldier), (int)attachment, count, journey, isReturn);
    }

    // Each gift is a single card, so ignore other amounts. Without a headquarters, a new gift is returned immediately,
    // and one that has come back is lost.
    void PlaceGift(Gift type, int count, float[]? floatMeta, bool isReturn)
    {
        // For money the count is the amount in dollars and must equal the card's value. For other
        // gifts it must be 1, so a message with 2 tanks is dropped without an answer.
        if (count != (type == Gift.Money ? GiftCard.DollarCard.dollars : 1))
            return;
        if (world.nexus?.zone is { } home)
        {
            world
                .tokens.SpawnToken<GiftToken>(home, home.RandomPosition(8), GiftToken.Template, optimalPosition: true)
                ?.SetType(type, count, floatMeta, isReturn);
            // Close open tooltips, because they would cover the gift.
            foreach (var token in home.tokens)
                token.tokenHandle?.tooltip.OnExit();
            // The sender gets a chat message that the gift is back, while the receiver of a new
            // gift gets a notification.
            if (isReturn)
                ShowGiftReturned(toOtherPlayer: false);
            else
                Hud.notificationPanel.ShowGiftNotification();
        }
        else if (!isReturn)
            GiftCard.coopCards.GetValueOrDefault(type)?.ReturnGiftCard(floatMeta, count);
    }

    /// <summary>Shows a message that a gift has gone back to the player who sent it.</summary>
    public void ShowGiftReturned(bool toOtherPlayer) =>
        Hud.chat.ShowMessage(
            ChatEvent.GiftWentBack,
            toOtherPlayer ? Network.GetOtherPlayer()?.steamID ?? 0 : Lobbies.LocalUser
        );
}
