namespace vantor.game;

/// <summary>The four difficulties, by the numbers that saves and sheets hold.</summary>
public static class Difficulty
{
    public const int NeverWonGame = -1;
    public const int Casual = 0;
    public const int Normal = 1;
    public const int Brutal = 2;
    public const int MegaBrutal = 3;

    /// <summary>The English name; translate it to show it.</summary>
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
