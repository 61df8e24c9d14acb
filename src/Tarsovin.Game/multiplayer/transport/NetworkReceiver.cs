using System.Reflection;

namespace vantor.game;

/// <summary>
/// Who may send a message, and in which kind of match. Values can be combined: <c>Only.Coop | Only.FromHost</c>.
/// </summary>
[Flags]
public enum Only
{
    Coop = 1,
    Versus = 2,
    FromHost = 4,
}

/// <summary>
/// Marks a public method that the other player's game may call by name, or a field that it may set. In a match,
/// <see cref="MessageFilter"/> drops messages that violate the limits.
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

    /// <summary>The attributes of all receivers, by the names of their messages.</summary>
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

/// <summary>A component whose <see cref="NetworkReceiver"/> members can receive messages.</summary>
public interface IVantorPacketReceiver
{
    IVantorSubPacketReceiver?[]? NonMonoReceivers();
}

/// <summary>
/// An object that is not a component, but has <see cref="NetworkReceiver"/> members. A component makes it available
/// through <see cref="IVantorPacketReceiver.NonMonoReceivers"/>.
/// </summary>
public interface IVantorSubPacketReceiver;
