namespace vantor.game;

/// <summary>In a match the players agree on the game's speed.</summary>
// TODO: the votes come with multiplayer.
public class MultiplayerClockControls : IVantorSubPacketReceiver
{
    public MultiplayerClockControls(MultiplayerController match, Simulator simulator, Clock3D clock) =>
        throw new NotImplementedException();

    public bool allowChange { get; set; }
    public Timer unpauseTimer => throw new NotImplementedException();

    public void ChangeRequestStatus(Simulator.GameSpeed speed) => throw new NotImplementedException();

    public void UpdateTimers() => throw new NotImplementedException();
}
