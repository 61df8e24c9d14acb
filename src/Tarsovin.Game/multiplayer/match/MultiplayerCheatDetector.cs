namespace vantor.game;

// TODO: the checks come with multiplayer.
public class MultiplayerCheatDetector
{
    public bool AnyCheatDetected => throw new NotImplementedException();
}
