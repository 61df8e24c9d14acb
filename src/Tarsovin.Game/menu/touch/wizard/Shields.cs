namespace vantor.menu;

/// <summary>A shield for each difficulty from Casual up. Those up to the player's highest win are lit.</summary>
public class Shields : Widget
{
    readonly Image[] difficulies;

    public Shields(float size = 40)
    {
        difficulies =
        [
            .. Enumerable.Range(0, Difficulty.MegaBrutal).Select(_ => Theme.Icon(MaterialIconKind.Shield, size)),
            Theme.Icon(MaterialIconKind.ShieldCrown, size),
        ];
        this.Containing(difficulies).AsRow().AlignMiddle();
    }

    public int Best { get; private set; } = Difficulty.NeverWonGame;

    public void Show(int best)
    {
        Best = best;
        for (int i = 0; i < difficulies.Length; i++)
            difficulies[i].Color =
                i > best ? Theme.Sand.WithAlpha(0.3f)
                : i == Difficulty.MegaBrutal ? Theme.Insurgent
                : Theme.Gold;
    }
}
