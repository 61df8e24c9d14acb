/*
 * Shows the region's progress as a bar and a sentence, with the reasons for recent changes, the
 * population's support and the map. ReloadGui draws all of it from the current world. It runs when
 * the overview is about to show and on each SimulateQ0 while it is open, so a closed overview
 * costs nothing and is still up to date when it appears.
 */
namespace vantor.game;

/// <summary>An overview of the whole region: its stability, its population, and the region map.</summary>
public abstract class WorldOverview : BaseOverview, ISimulateQ0, IReloadGui
{
    public required Label overviewTitle;
    public required ProgressIndicator stabilityBar;
    public required Label minimapTitle;

    /// <summary>Explains what has recently changed the stability.</summary>
    protected readonly Label lastMonth = Theme.Caption().Wrapped();
    public required MinimapGraphic minimap;

    /// <summary>
    /// Returns an English sentence about the progress towards the stability target. {0} stands for the percentage.
    /// </summary>
    public static string ProgressSentence(float progress) =>
        progress switch
        {
            < 0.01f => Locale.T("Stability {0}: {operation} has not made any progress"),
            < 0.05f => Locale.T("Stability {0}: {operation} has made a tiny amount of progress."),
            < 0.1f => Locale.T("Stability {0}: {operation} is making some progress."),
            < 0.4f => Locale.T("Stability {0}: {operation} is making progress."),
            >= 1 => Locale.T("Stability {0}: {operation} has stabilised the region"),
            _ => Locale.T("Stability {0}: {operation} is making significant progress."),
        };

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        if (IsOpen())
            ReloadGui();
    }

    public virtual void ReloadGui()
    {
        var global = world.simulation;
        // A fraction, where 1 means that the target is reached. At 0.35 the bar is set to 35 and
        // the sentence is "is making progress", because 0.35 lies between 0.1 and 0.4.
        float progress = Figures.Progress(global);
        stabilityBar.SetValue(progress * 100);
        overviewTitle.Text = Locale.Text(ProgressSentence(progress), Figures.Stability(progress));
        lastMonth.Text = Reasons.StabilitySummary(world);
        minimap.ReloadGui();
        // Rebuilds the map from the zones on every reload, so this is work to keep in mind before
        // calling ReloadGui more often.
        minimap.GenerateMesh(world.zones);
        UpdatePopulationSupport(global.gov_supporter, global.hostile_supporter, global.neutral_supporter);
    }

    /// <summary>
    /// Needed because SimulateQ0 skips a closed overview, whose figures may therefore be out of
    /// date.
    /// </summary>
    public override void OnWillShow(Fader fader) => ReloadGui();

    public override void OnWillHide(Fader fader) { }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        SetOptions(
            autopause: false,
            hideui: false,
            autoZoomOut: true,
            disableCameraInteraction: true,
            hideWorld: true,
            disableCamera: false
        );
    }
}
