namespace vantor.menu;

/// <summary>
/// The player's best result in campaigns, or with a map, a governor or a cheat: shields, the Mega Brutal badge or the
/// turns of a speed run.
/// </summary>
public class BestResult : Widget
{
    readonly Image[] difficulties = [Shield(), Shield(), Shield()];
    readonly Widget difficultyParent;
    readonly Image megaDificultyParent = Theme
        .Icon(MaterialIconKind.ShieldCrown, 40)
        .Color(Theme.Insurgent)
        .Tooltip("Mega Brutal");
    readonly Label speedrunText = Theme.Figure();
    readonly Widget speedrunTextParent;

    public BestResult()
    {
        difficultyParent = Row(difficulties).Tooltip("Difficulties beaten");
        speedrunTextParent = Theme.IconStat(MaterialIconKind.TimerOutline, speedrunText, "Best speed run, in turns");
        this.Containing(difficultyParent, megaDificultyParent, speedrunTextParent).AsRow().AlignMiddle();
    }

    public void Show(bool isAvailable, int bestDifficulty, bool isSpeedrun = false, int fewestTurns = -1)
    {
        Active = isAvailable;
        speedrunTextParent.Active = isSpeedrun;
        megaDificultyParent.Active = !isSpeedrun && bestDifficulty > Difficulty.Brutal;
        difficultyParent.Active = !isSpeedrun && bestDifficulty <= Difficulty.Brutal;
        speedrunText.Text = fewestTurns < 1 ? Locale.Text("-") : Locale.Number(fewestTurns);
        for (int i = 0; i < difficulties.Length; i++)
            difficulties[i].Tone = i <= bestDifficulty ? Tone.Accent : Tone.Track;
    }

    static Image Shield() => Theme.Icon(MaterialIconKind.Shield, Theme.Large);
}
