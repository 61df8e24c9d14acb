using System.Reflection;
using static vantor.game.NetworkReceiver;

namespace vantor.game;

// No list of messages has to be kept: each packet contains the name of the method to call or of the field to set.
public partial class SteamNetworkManager
{
    /// <summary>Each must be an <see cref="IVantorPacketReceiver"/>. They are searched in this order.</summary>
    public readonly List<Component> receivers = [];

    /// <summary>Called before a packet is passed to its receiver. If it returns false, the packet is dropped.</summary>
    public Predicate<VantorPacket> accepts = _ => true;

    readonly Dictionary<string, Handler> methodDictionary = [];
    readonly Dictionary<string, Handler> propertyDictionary = [];

    /// <summary>The sender of the packet that is being handled, as reported by the hub. Otherwise 0.</summary>
    public ulong sender { get; private set; }

    /// <summary>
    /// Whether the packet that is being handled was sent by the lobby's owner, who may be the local player.
    /// </summary>
    public bool isFromHost => sender != 0 && sender == lobbyManager.hostID;

    /// <summary>Whether the packet that is being handled was sent by the other player.</summary>
    public bool isFromPeer => sender != 0 && sender != Lobbies.LocalUser;

    public bool HandleMethodPacket(VantorPacket packet) => Deliver(packet, Reciever.METHOD, methodDictionary);

    public bool HandlePropertyPacket(VantorPacket packet) => Deliver(packet, Reciever.PROPERTY, propertyDictionary);

    /// <summary>Passes a packet to its receiver. Exceptions are logged.</summary>
    public void Dispatch(VantorPacket packet)
    {
        sender = packet.sender;
        try
        {
            bool handled = packet.type switch
            {
                VantorPacket.PacketType.EMPTY => true,
                _ when !accepts(packet) => true,
                VantorPacket.PacketType.METHOD => HandleMethodPacket(packet),
                VantorPacket.PacketType.PROPERTY => HandlePropertyPacket(packet),
                _ => false,
            };
            if (!handled)
                Log.Warning("Packet {0} wasn't processed by anything.", packet.receiverName);
        }
        catch (Exception exception)
        {
            var cause = exception is TargetInvocationException { InnerException: { } inner } ? inner : exception;
            Log.Exception(cause, "The receiver of packet {0} failed.", packet.receiverName);
        }
        sender = 0;
    }

    protected override void WhenStarted()
    {
        foreach (var stranger in receivers.Where(receiver => receiver is not IVantorPacketReceiver))
            Log.Error("{0} is listed as a receiver but is not an IVantorPacketReceiver.", stranger);
    }

    static bool CanReceive(MemberInfo member, VantorPacket packet, Reciever kind, string prefix)
    {
        if (member.GetCustomAttribute<NetworkReceiver>()?.receiverType != kind)
        {
            Log.Warning(
                prefix
                    + (
                        kind == Reciever.METHOD
                            ? "Method {0} was found but doesn't have the METHOD NetworkReceiver attribute."
                            : "Property {0} was found but doesn't have the PROPERTY NetworkReceiver attribute."
                    ),
                member.Name
            );
            return false;
        }
        if (member is not MethodInfo method || method.GetParameters().Length == packet.methodParameters.Length)
            return true;
        Log.Warning(
            prefix + "Method {0} was found the parameter counts {1} and {2}(recieved) don't match",
            member.Name,
            method.GetParameters().Length,
            packet.methodParameters.Length
        );
        return false;
    }

    static MemberInfo? Find(object owner, string name, Reciever kind) =>
        kind == Reciever.METHOD
            ? Array.Find(owner.GetType().GetMethods(), method => method.Name == name)
            : owner.GetType().GetField(name);

    bool Deliver(VantorPacket packet, Reciever kind, Dictionary<string, Handler> cache)
    {
        if (cache.TryGetValue(packet.receiverName, out var known))
        {
            known.Take(packet);
            return true;
        }
        bool handled = false;
        foreach (var (owner, prefix) in Candidates().ToList())
        {
            if (Find(owner, packet.receiverName, kind) is not { } member || !CanReceive(member, packet, kind, prefix))
                continue;
            if (handled)
                Log.Warning("Packet was processed by multiple IVantorPacketRecievers!");
            var handler = new Handler(member, owner);
            handler.Take(packet);
            cache.TryAdd(packet.receiverName, handler);
            handled = true;
        }
        return handled;
    }

    IEnumerable<(object owner, string prefix)> Candidates()
    {
        foreach (var receiver in receivers.OfType<IVantorPacketReceiver>())
        {
            yield return (receiver, "");
            foreach (object sub in (receiver.NonMonoReceivers() ?? []).OfType<object>())
                yield return (sub, "Sub ");
        }
    }

    /// <summary>A method or a field, and the object to which it belongs.</summary>
    readonly record struct Handler(MemberInfo member, object owner)
    {
        public void Take(VantorPacket packet)
        {
            if (member is FieldInfo field)
                field.SetValue(owner, packet.propertyValue);
            else
                ((MethodInfo)member).Invoke(owner, packet.methodParameters);
        }
    }
}
