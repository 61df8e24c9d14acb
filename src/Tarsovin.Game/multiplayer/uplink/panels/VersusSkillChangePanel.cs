namespace vantor.ui;

/// <summary>Shows how a ranked match has changed the player's rank, and why.</summary>
public class VersusSkillChangePanel : Component
{
    /// <summary>
    /// If the opponent's tier differs by no more than this, a victory is described as a sign of skill.
    /// </summary>
    const int CloseMatch = 2;

    public readonly Label header = Theme.Overline();
    public readonly Label subHeader = Theme.Subheading();
    public readonly Label scoreChange = Theme.Heading();
    public readonly Image scoreChangeArrow = Theme.Icon(MaterialIconKind.Triangle, Theme.Large);

    public VersusSkillChangePanel() =>
        Theme
            .Card(Column(header, subHeader).Grow(), scoreChangeArrow, scoreChange)
            .AsRow()
            .AlignMiddle()
            .Pad(16, 8)
            .Gap(12)
            .Named("SkillChange")
            .Inactive()
            .With(this);

    public void Show(ScoreCard card, int winStreak, int tierDifference)
    {
        Node.Active = true;
        header.Text = Locale.Text("SKILL");
        subHeader.Text = card.gameWin ? string.Join(' ', WinNotes(winStreak, tierDifference)) : Locale.Text("Defeat");
        scoreChangeArrow.Scale = new Vector3(1, card.gameWin ? 1 : -1, 1);
        scoreChange.Text = Locale.Number(card.skillChange, alwaysShowSign: card.skillChange > 0);
        scoreChange.Tone = scoreChangeArrow.Tone = card.gameWin ? Tone.Good : Tone.Bad;
    }

    static IEnumerable<string> WinNotes(int winStreak, int tierDifference)
    {
        yield return Locale.Text("Victory");
        if (winStreak >= 2)
            yield return winStreak == 2 ? Locale.Text("• Win Streak") : Locale.Text("• Win Streak x{0}", winStreak);
        if (tierDifference <= CloseMatch)
            yield return Locale.Text("• True Skill");
    }
}
