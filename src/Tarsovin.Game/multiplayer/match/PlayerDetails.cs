namespace vantor.game;

/// <summary>What the other player chose before the match.</summary>
// TODO: the rest of the choices come with the pre-game screens.
public class PlayerDetails
{
    public string operationName = "";
    public int versusRank;
    public VersusManager.TierBundle tierBundle;
}
