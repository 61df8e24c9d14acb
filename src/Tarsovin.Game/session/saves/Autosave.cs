namespace vantor.game;

/// <summary>Writes the quick save at regular intervals. Only used in campaigns and challenges.</summary>
public class Autosave : ISimulateQ0, ISimulationSetup
{
    public enum PeriodType
    {
        Turn,
        Month,
        Year,
    }

    bool autoSaving;
    bool hasFailed;
    int turnsBetweenSaves = 24;
    Timer? timer;

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase != LoadPhase.SpawningPrimary)
            return;
        DisableAutoSaving();
        EnableAutoSaving();
    }

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        if (timer == null || !autoSaving || !timer.Elapsed() || !world.IsSavingAllowed())
            return;
        timer.Restart();
        // Report only the first of several failures in a row.
        hasFailed = !world.QuickSave(reportsFailure: !hasFailed);
        if (!hasFailed)
            App.sharedSettings.Save();
    }

    public void EnableAutoSaving()
    {
        autoSaving = true;
        timer ??= new Timer(turnsBetweenSaves, TimerType.GameTurns, autostart: true);
    }

    public void EnableAutoSaving(int period, PeriodType type = PeriodType.Turn)
    {
        SetPeriod(period, type);
        EnableAutoSaving();
    }

    public void DisableAutoSaving() => (autoSaving, timer) = (false, null);

    /// <summary>Has no effect while auto-saving is enabled. Call <see cref="DisableAutoSaving"/> first.</summary>
    public void SetPeriod(int period, PeriodType type = PeriodType.Turn) =>
        turnsBetweenSaves = type switch
        {
            PeriodType.Month => period * Simulator.TurnsPerMonth,
            PeriodType.Year => period * Simulator.TurnsPerMonth * Simulator.monthsPerYear,
            _ => period,
        };
}
