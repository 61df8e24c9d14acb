namespace vantor.game;

/// <summary>Watches a match for signs of tampering.</summary>
// TODO: the checks come with multiplayer.
public class MultiplayerCheatDetector
{
    public bool AnyCheatDetected => throw new NotImplementedException();
}
