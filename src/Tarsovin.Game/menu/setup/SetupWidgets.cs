/*
 * Builds two small read-outs for the setup menus: one for a player's best result and one for a
 * progress bar. Both lay out their widgets once in the constructor, and their Show methods then
 * only change texts, colours, fill and visibility, so either can be shown again for another item.
 * ProgressPanel.Show works out its figures from the unlocks first and lets an active campaign
 * overwrite them.
 */
namespace vantor.menu;

/// <summary>The player's best with a map, a governor or a cheat: shields, the Mega Brutal badge or a speed run's turns.</summary>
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

    /// <summary>
    /// With isSpeedrun false, either the shields or the Mega Brutal badge shows, depending on which
    /// side of Brutal the best lies. With it true, both give way to the turns, and a bestRun below
    /// 1 shows as a dash.
    /// </summary>
    public void Show(bool isAvailable, int best, bool isSpeedrun = false, int bestRun = -1)
    {
        Active = isAvailable;
        speedrunTextParent.Active = isSpeedrun;
        megaDificultyParent.Active = !isSpeedrun && best > Difficulty.Brutal;
        difficultyParent.Active = !isSpeedrun && best <= Difficulty.Brutal;
        speedrunText.Text = bestRun < 1 ? Locale.Text("-") : Locale.Number(bestRun);
        // Shields count from 0, so a best of 1 lights the first two and a best of -1 lights none.
        for (var i = 0; i < difficulties.Length; i++)
            difficulties[i].Tone = i <= best ? Tone.Accent : Tone.Track;
    }

    static Image Shield() => Theme.Icon(MaterialIconKind.Shield, Theme.Large);
}

/// <summary>How much of something is unlocked, or how far a campaign has come.</summary>
public class ProgressPanel : Box
{
    public readonly Label progressTitle = Theme.Text().Muted();
    public readonly Meter progressSlider = Theme.Bar(Theme.Gold);
    public readonly Label progressText = Theme.Figure();

    public ProgressPanel() =>
        this.Containing(progressTitle, progressSlider.Grow(), progressText)
            .AsRow()
            .AlignMiddle()
            .Gap(16)
            .Pad(24, 0)
            .Size(MenuLook.SideWidth + 120, 64)
            .Color(Theme.Dark)
            .Rounded(Theme.PanelCorner);

    /// <summary>An active campaign's progress takes the place of the unlocks.</summary>
    public void Show(DoZOR menu, string englishTitle, float shareUnlocked, int total)
    {
        // This is a float, even after the campaign's whole numbers are assigned to it, so the
        // division below keeps its fraction: map 3 of 12 fills 0.25 of the bar, not 0.
        var done = shareUnlocked * total;
        progressTitle.Text = Locale.Text(englishTitle);
        if (menu.activeCampaign is { } campaign)
        {
            (done, total) = (campaign.GetMapNumber(), campaign.gauntlets.Count);
            progressTitle.Text = Locale.Text("{0} Progress", menu.launcher.operationName);
        }
        progressSlider.FillAmount = done / total;
        progressText.Text = $"{Locale.Number(done, 0)}/{Locale.Number(total)}";
    }
}
