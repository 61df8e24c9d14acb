namespace vantor.ui;

public partial class Clock
{
    const int MaxTurnsShown = 9999;

    /// <summary>
    /// The number of turns pulses once it exceeds this fraction of the best run, until it exceeds the best run itself.
    /// </summary>
    public float warningPercentage = 0.95f;

    /// <summary>The number of turns by which the pulsing begins later.</summary>
    public int warningPercentageModifier;
    public Color speedrunFailColor = Color.Red;
    public readonly Node[] normalTimeElements;
    public readonly Node[] speedrunElements;
    public readonly Label scoreToBeat;
    public readonly Label currentTurn;
    public readonly FillImage speedrunFill;
    public readonly Widget scoreTextCanvas;
    public readonly Interpolator<float> warningPulse = new(1, 0.15f, 2, EasingMode.Wave, bounce: true);

    /// <summary>In turns. Below 1 if there is no best run.</summary>
    int BestSpeedrun => world.partner.GetBestSpeedrunForLevel(world.launchdata.meta);

    public void ShowSpeedrun(int turn, int best)
    {
        bool isClose = best >= 1 && turn > warningPercentageModifier + warningPercentage * best;
        bool hasFailed = isClose && turn > best;
        currentTurn.Text = Math.Min(turn, MaxTurnsShown).ToString();
        currentTurn.Color = hasFailed ? speedrunFailColor : Color.White;
        speedrunFill.fill = best > 0 && turn < best ? (float)turn / best : 1;

        if (isClose && !hasFailed)
        {
            if (warningPulse.dir == 0 || warningPulse.t == 0)
                warningPulse.FadeIn();
            warningPulse.Bounce();
        }
        else
            warningPulse.FadeOut();
    }

    void SelectElements()
    {
        bool isSpeedrun = world.launchdata.isSpeedrun;
        foreach (var element in normalTimeElements)
            element.Active = !isSpeedrun;
        foreach (var element in speedrunElements)
            element.Active = isSpeedrun;
        if (isSpeedrun)
            scoreToBeat.Text = BestSpeedrun < 1 ? "-" : Math.Min(BestSpeedrun, MaxTurnsShown).ToString();
    }
}
