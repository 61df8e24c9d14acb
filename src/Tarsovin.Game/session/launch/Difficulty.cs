namespace vantor.game;

/// <summary>The four difficulties, with the numbers that are used in saves and sheets.</summary>
public static class Difficulty
{
    /// <summary>Not a difficulty, but recorded in its place until the player has won.</summary>
    public const int NeverWonGame = -1;
    public const int Casual = 0;
    public const int Normal = 1;
    public const int Brutal = 2;
    public const int MegaBrutal = 3;

    /// <summary>Returns the English name, which is also the translation key.</summary>
    public static string ByName(int difficulty) =>
        difficulty switch
        {
            Casual => "Casual",
            Normal => "Normal",
            Brutal => "Brutal",
            MegaBrutal => "Mega Brutal",
            _ => $"unknown-{difficulty}",
        };
}
