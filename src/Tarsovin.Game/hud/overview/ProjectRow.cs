/*
 * Fills one list row from different sources: a planned, running or finished project, a news item
 * or a concern. The overloads for running and finished projects go through the one that takes a
 * ZoneAction, so overriding that one affects them too. Each path starts with Reset and then sets
 * what differs, which is why additions belong after the reset.
 */
namespace vantor.ui;

/// <summary>A row in the list of a zone's projects. Rows are recycled, so they are reset before each use.</summary>
public abstract class ProjectRow : Component
{
    const float DestroyedAlpha = 0.6f;

    public int gameturn;

    /// <summary>From 0 to 1.</summary>
    public required ProgressIndicator progress;
    public required StateSprite status;
    public required Label initiativeName;
    public Color concernBarColor = new(1, 0.4745098f, 0.4745098f, 0.9f);
    public Color defaultBarColor = new(0.42745098f, 0.4117647f, 0.38039216f, 0.627451f);

    public Widget rectTransform => (Widget)Node;

    /// <param name="showAsterisk">Marks a project that an expert has started.</param>
    public virtual void ConfigureWithAction(LaunchData launch, ZoneAction action, bool showAsterisk, int turn)
    {
        Reset();
        // The action's symbols apply only while its name is translated, and are removed at the end
        // of this statement.
        using (Locale.AddSymbolSet(action.GetLocalisationSymbols(null)))
            initiativeName.Text = Locale.Text(action.name) + (showAsterisk ? "*" : "");
        gameturn = turn;
    }

    /// <param name="turn">Has no effect, because a running project knows the turn of its start.</param>
    public virtual void ConfigureWithAction(LaunchData launch, LocalZoneAction running, bool showAsterisk, int turn)
    {
        ConfigureWithAction(launch, running.action, showAsterisk, running.start_turn);
        progress.SetValue(running.progress);
    }

    public virtual void ConfigureWithAction(
        LaunchData launch,
        (int turn, ZoneAction action, bool completed, bool forced) finished,
        WorldController world
    )
    {
        ConfigureWithAction(launch, finished.action, finished.forced, finished.turn);
        // Must follow the call above, whose Reset puts the opacity back to 1. A destroyed project
        // ends up at 0.6 with an empty progress bar, a completed one at 1 with a full bar.
        SetAlpha(finished.completed ? 1 : DestroyedAlpha);
        status.SwitchState(finished.completed ? "complete" : "destroyed", forceReload: true);
        progress.SetValue(finished.completed ? 1 : 0);
    }

    public virtual void ConfigureWithNewsItem(LaunchData launch, NewsEntry entry, WorldController world)
    {
        Reset();
        progress.SetValue(1);
        gameturn = entry.gameturn;
        initiativeName.Text = Locale.Text(entry.title);
        // News has no project status, so the icon is made invisible.
        status.alpha = 0;
    }

    /// <summary>
    /// Shown as a high-priority news item; the image path is not used here, but an override can use
    /// it.
    /// </summary>
    public virtual void ConfigureWithConcern(LaunchData launch, string text, string imagePath, WorldController world) =>
        ConfigureWithNewsItem(launch, new NewsEntry(text, NewsEntry.Priority.High), world);

    public virtual void SetAlpha(float alpha)
    {
        progress.SetAlphaAll(alpha);
        // Replaces only the opacity, so the name keeps its colour.
        initiativeName.Color = initiativeName.Color.WithAlpha(alpha);
    }

    protected virtual void Reset()
    {
        status.color = Color.White;
        SetAlpha(1);
    }
}
