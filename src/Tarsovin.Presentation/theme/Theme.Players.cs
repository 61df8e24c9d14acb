namespace vantor.ui;

public static partial class Theme
{
    /// <summary>The colour of a player in lobbies and matches.</summary>
    public static Color PlayerColour(bool isLocal) => isLocal ? Gold : Coalition;
}
