/*
 * Records which expected messages the other player has confirmed. A name must be registered with
 * StoreExpectedReceipt before ReceiveReceipt, which is called over the network, can mark it as
 * received. Entries are not removed, so an instance can expect each name only once.
 */
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

/// <summary>Keeps track of which initial messages of a match the other player has confirmed.</summary>
public class MultiplayerPacketReceiptManager : IVantorSubPacketReceiver
{
    /// <summary>
    /// Receipts arrive as these numbers, so both players' games must agree on the order.
    /// </summary>
    public enum ReceiptName
    {
        MinimapInitialise,
        InitialisedZones,
        InitialDataFromHost,
    }

    readonly Dictionary<ReceiptName, bool> messageReceipts = [];

    public void StoreExpectedReceipt(ReceiptName name)
    {
        // A duplicate is only logged; a receipt that has already arrived stays true.
        if (!messageReceipts.TryAdd(name, false))
            Log.Error(
                "Tried to store new expected message receipt with name {0} but it already exists, and was received = {1}",
                name,
                messageReceipts[name]
            );
    }

    /// <summary>
    /// False both for a name still waiting and for one never stored.
    /// </summary>
    public bool HasReceivedReceipt(ReceiptName name) => messageReceipts.GetValueOrDefault(name);

    [NetworkReceiver(METHOD)]
    public void ReceiveReceipt(int index)
    {
        var name = (ReceiptName)index;
        // The cast accepts any number: 1 becomes InitialisedZones, while 3 has no name and is
        // rejected here.
        if (!Enum.IsDefined(name))
            Log.Error(
                "Received a receipt with ReceiptName index {0} which is out of bounds of available receipt name types",
                index
            );
        else if (messageReceipts.ContainsKey(name))
            messageReceipts[name] = true;
        else
            Log.Error(
                "Received receipt for message with name {0} but it was never stored as an expected receipt.",
                name
            );
    }
}
