using System.Collections.Concurrent;
using System.Reflection;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

// All messages from the hub go through this queue.
public partial class HubClient
{
    readonly ConcurrentQueue<Message> arriving = [];
    readonly Queue<(Message message, float due)> waiting = [];

    /// <summary>Delays each message by this many seconds, so that tools can simulate a slow connection.</summary>
    public float Delay { get; set; }

    /// <summary>
    /// Tools that synchronise two games set this to false, and call <see cref="ReceiveMessages"/> themselves.
    /// </summary>
    public bool ReceivesAutomatically { get; set; } = true;

    /// <summary>
    /// Adds an action to the queue, behind the messages that have already arrived. Safe to call from any thread.
    /// </summary>
    public void Post(Action deliver) => arriving.Enqueue(new("reply", deliver, null));

    public void ReceiveMessages()
    {
        while (arriving.TryDequeue(out var message))
            waiting.Enqueue((message, Time.Real + Delay));
    }

    protected override void EachFrame()
    {
        if (ReceivesAutomatically)
            ReceiveMessages();
        if (waiting.Count > HubLimits.UnreadMessages)
            link?.Close(atOnce: true);
        while (waiting.TryPeek(out var next) && next.due <= Time.Real)
            if (!IsStale(waiting.Dequeue().message))
                Deliver(next.message);
    }

    bool IsStale(Message message) => message.From != null && message.From != link;

    void Arrive(HubLink? from, MethodInfo callback, object?[] arguments) =>
        arriving.Enqueue(
            new(
                callback.Name,
                () => callback.Invoke(this, BindingFlags.DoNotWrapExceptions, null, arguments, null),
                from
            )
        );

    static void Deliver(Message message)
    {
        try
        {
            message.Deliver();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Could not handle a message from the hub: {0}", message.Callback);
        }
    }

    readonly record struct Message(string Callback, Action Deliver, HubLink? From);
}
