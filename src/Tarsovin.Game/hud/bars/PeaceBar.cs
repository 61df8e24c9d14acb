using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

/// <summary>The progress of the peace talks. It appears when they begin.</summary>
public class PeaceBar : SideBar, ISimulateQ0, Serializable
{
    /// <summary>
    /// The map's large project. Until it is over or the talks begin, its progress bar has this bar's place.
    /// </summary>
    public Infrastructure? lip;

    /// <summary>Whether the project's bar has left this bar's place for good.</summary>
    public bool activeOverride;

    public PeaceBar()
        : base(
            MaterialIconKind.Bird,
            Theme.Coalition,
            "Peace",
            "Progress towards a peace deal. Click to see how the talks stand."
        ) => button.OnClick(() => gameView.region.OpenForPeaceTalks());

    public void InitLIP(Infrastructure lip) => this.lip = lip;

    public void MakeActive()
    {
        ShowContainer(true);
        activeOverride = true;
    }

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        progressIndicator.SetValue(global.negotiation_peace_perc * 100);
        cross.Active = global.taliban_walk_out;
        bool isDue = IsDue(global);
        ShowContainer(isDue || !lip.Exists() || activeOverride);
        SetOpen(isDue);
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase) =>
        progressIndicator.Serialize(context, version, phase);

    bool IsDue(WorldSimulation global)
    {
        if (world.launchdata.isMultiplayer)
            return global.taliban_negotiation_started;
        if (global.IsScenario(OfficialScenario.DaduduzodAzuv))
            return global.negotiation_peace_perc > 0;
        // In the evacuation scenario, peace advances without talks, so the bar appears together with the one for
        // reputation.
        if (global.IsScenario(OfficialScenario.ZadurerOdorudezor))
            return gameView.bottomBar.authorityBar.Node.IsLive;
        return global.taliban_negotiation_started;
    }
}
