namespace vantor.game;

/// <summary>Sends encrypted messages with a delay, to simulate a slow connection. Only tests use it.</summary>
public class SteamNetworkThrottler : Singleton<SteamNetworkThrottler>
{
    public float sendDelaySeconds = 1;

    readonly Queue<QueuedMessage> queuedMessages = new(1024);

    public void EnqueueSend(ulong targetUserID, byte[] encrypted) =>
        queuedMessages.Enqueue(new(Time.Real, targetUserID, encrypted));

    protected override void EachFrame()
    {
        while (queuedMessages.TryPeek(out var oldest) && Time.Real - oldest.queueTime > sendDelaySeconds)
            Lobbies.Instance.SendP2PPacket(oldest.targetUserID, queuedMessages.Dequeue().encrypted);
    }

    readonly record struct QueuedMessage(float queueTime, ulong targetUserID, byte[] encrypted);
}
