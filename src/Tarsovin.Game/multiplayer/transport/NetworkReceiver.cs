using System.Reflection;

namespace vantor.game;

/// <summary>Who alone may send a message. Limits add up: <c>Only.Coop | Only.Host</c>.</summary>
[Flags]
public enum Only
{
    Coop = 1,
    Versus = 2,
    Host = 4,
}

/// <summary>
/// Marks a public method that the other program may call by name, or a field that it may set. A match drops what
/// breaks the limits.
/// </summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Field)]
public sealed class NetworkReceiver(NetworkReceiver.Reciever receiverType, Only limits = default) : Attribute
{
    public enum Reciever
    {
        METHOD,
        PROPERTY,
    }

    public readonly Reciever receiverType = receiverType;
    public readonly Only limits = limits;

    /// <summary>The marks of all messages, by the names that they are sent by.</summary>
    public static IReadOnlyDictionary<string, NetworkReceiver> All =>
        field ??= (
            from type in typeof(NetworkReceiver).Assembly.GetTypes()
            where
                type.IsAssignableTo(typeof(IVantorPacketReceiver))
                || type.IsAssignableTo(typeof(IVantorSubPacketReceiver))
            from member in type.GetMembers()
            where member.DeclaringType == type
            from mark in member.GetCustomAttributes<NetworkReceiver>()
            select (member.Name, mark)
        ).ToDictionary();
}

/// <summary>A component whose <see cref="NetworkReceiver"/> members the other program can reach.</summary>
public interface IVantorPacketReceiver
{
    IVantorSubPacketReceiver?[]? NonMonoReceivers();
}

/// <summary>A plain object whose <see cref="NetworkReceiver"/> members are reached through the match driver.</summary>
public interface IVantorSubPacketReceiver;
