/*
 * Gives population windows a shared chart, three figures and the hooks for showing them. When the
 * window is created, OnWillShow is subscribed to its fader and InitOnce runs once after that.
 * Subclasses lay out the chart and labels, for example with PeopleCard, and pass new numbers to
 * UpdatePopulationSupport.
 */
namespace vantor.game;

/// <summary>Base class for windows about a zone or the region, with a pie chart of the population's support.</summary>
public abstract class BaseOverview : Window
{
    public Color neutralSlice = CustomColors.Graphs.neutralSupporter;
    public Color hostileSlice = Theme.Insurgent;
    public Color supportiveColor = Theme.Stable;

    /// <summary>Its slices are "neutral", "hostile" and "supportive".</summary>
    public readonly PieChart populationChart = PieChart.Population();
    public readonly Label govText = Theme.Figure();
    public readonly Label rebelText = Theme.Figure();
    public readonly Label neutralText = Theme.Figure();

    public virtual void InitOnce() { }

    public abstract void OnWillShow(Fader fader);

    public abstract void OnWillHide(Fader fader);

    /// <summary>
    /// All three arguments are plain integers, so a swapped order would go unnoticed by the
    /// compiler. The labels and the chart get the same numbers.
    /// </summary>
    public void UpdatePopulationSupport(int supportive, int hostile, int neutral)
    {
        govText.Text = Locale.Number(supportive);
        rebelText.Text = Locale.Number(hostile);
        neutralText.Text = Locale.Number(neutral);
        populationChart.UpdateSlice("neutral", neutral);
        populationChart.UpdateSlice("hostile", hostile);
        populationChart.UpdateSlice("supportive", supportive);
        // Drawn after all three slices are set, so the chart does not mix old and new values.
        populationChart.Draw();
    }

    /// <summary>The pie chart with its three values below, for the touch front end.</summary>
    protected Box PeopleCard(float pieSize)
    {
        static Widget Count(string english, Color color, Label figure) =>
            Row(new Box().Color(color).Size(20).Rounded(), Theme.Text(english).Muted().Grow(), figure)
                .Gap(12)
                .AlignMiddle();

        // The card holds the shared chart and labels themselves, so later updates appear in it.
        // The slice colours are read now, and changing those fields afterwards does not recolour
        // the card's squares.
        populationChart.textHidePercentage = 0.25f;
        return Theme
            .Card(
                populationChart.rect.Size(pieSize),
                Column(
                        Count("Supporters", supportiveColor, govText),
                        Count("Neutral", neutralSlice, neutralText),
                        Count("Hostile", hostileSlice, rebelText)
                    )
                    .Gap(8)
                    .Grow()
            )
            .AsRow()
            .Gap(24)
            .Pad(24, 16)
            .AlignMiddle();
    }

    protected override void WhenCreated()
    {
        // The base class goes first, before its fader is used below.
        base.WhenCreated();
        fader.OnWillShow += OnWillShow;
        InitOnce();
    }
}
