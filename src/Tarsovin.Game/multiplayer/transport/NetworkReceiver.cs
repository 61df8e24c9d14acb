namespace vantor.game;

/// <summary>Marks a public method that the other program may call by name, or a field that it may set.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Field)]
public sealed class NetworkReceiver(NetworkReceiver.Reciever receiverType) : Attribute
{
    public enum Reciever
    {
        METHOD,
        PROPERTY,
    }

    public readonly Reciever receiverType = receiverType;
}

/// <summary>A component whose <see cref="NetworkReceiver"/> members the other program can reach.</summary>
public interface IVantorPacketReceiver
{
    IVantorSubPacketReceiver?[]? NonMonoReceivers();
}

/// <summary>A plain object whose <see cref="NetworkReceiver"/> members are reached through the match driver.</summary>
public interface IVantorSubPacketReceiver;
