namespace vantor.ui;

public static partial class Theme
{
    /// <summary>What marks the two players of a lobby or a match, wherever both are shown.</summary>
    public static Color PlayerColour(bool isLocal) => isLocal ? Gold : Coalition;
}
