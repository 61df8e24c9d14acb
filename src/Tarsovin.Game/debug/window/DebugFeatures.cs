/*
 * Builds a window in which selector picks an action for the Add button, while eventPicker forces a
 * decision as soon as one is chosen. The actions come from Actions, and many of them call
 * AddAtSelected here to spawn their tokens. The decisions are filled in later, by Setup, because
 * they are read from the world. Actions that need a zone use the world's current selection, so a
 * developer selects a zone first.
 */
namespace vantor.game;

/// <summary>
/// Lets a developer change the running game: apply an action, mostly to the selected zone, or force a decision.
/// </summary>
public partial class DebugFeatures : Window, ISimulateQ0, ISimulationSetup
{
    /// <summary>In this window, the amount is always 1. Many actions do the opposite if it is negative.</summary>
    public delegate void ChangeValueEvent(int amount);

    /// <summary>The list of render modes. It is empty and hidden.</summary>
    public readonly Dropdown dropdown = Theme.Dropdown();
    /// <summary>
    /// Its index is used directly on selectorEvents, so its options must keep that list's order and
    /// length.
    /// </summary>
    public readonly Dropdown selector;
    /// <summary>
    /// Entry 0 is the heading "decision"; the entries after it are the identifiers that FireEvent
    /// passes on.
    /// </summary>
    public readonly Dropdown eventPicker;

    readonly List<(string name, ChangeValueEvent apply)> selectorEvents;

    public DebugFeatures()
    {
        // Must come before the layout below, which takes the selector's options from this list.
        selectorEvents = Actions();
        dropdown.Changed += SetDebugRenderMode;
        var remove = Theme.IconButton(MaterialIconKind.Minus, "", RemoveSelected);
        Theme
            .Panel(
                Row(Theme.Subheading("Debug features").Grow(), Theme.CloseButton(Close)),
                Row(
                        selector = Theme.Dropdown(selectorEvents.Select(action => action.name)).Grow(),
                        Theme.QuietButton("Add", AddSelected),
                        remove
                    )
                    .Gap(8),
                eventPicker = Theme.Dropdown(onChange: FireEvent),
                dropdown
            )
            .Width(520)
            .Anchor(Anchor.Left, Theme.EdgeMargin)
            .With(new AutoDebugHide { hideTheseObjects = [dropdown, remove] })
            .With(this);
        // The entries are internal names rather than texts for players, so they are shown
        // untranslated.
        selector.TranslatesOptions = eventPicker.TranslatesOptions = false;
    }

    public WorldTokens tokens => world.tokens;

    public void AddSelected() => selectorEvents[selector.Value].apply(1);

    /// <summary>Does nothing: actions cannot be undone here, and the button is hidden.</summary>
    public void RemoveSelected() { }

    public void SortOptions() { }

    public void TriggerBreakpoint() { }

    /// <summary>
    /// Accepts only index 0, which changes nothing; any other index is logged as an error.
    /// </summary>
    public void SetDebugRenderMode(int index)
    {
        if (index != 0)
            Log.Error("Unknown dropdown ID {0}", index);
    }

    public void PopulateDebugRenderModeDropdown() => dropdown.Options = [];

    /// <summary>
    /// The heading goes first and only the identifiers after it are sorted, so index 0 never stands
    /// for a decision.
    /// </summary>
    public void PopulateEventDropdown() =>
        eventPicker.Options = ["decision", .. world.gameDecisions.decisions.Select(decision => decision.ident).Order()];

    public void FireEvent(int index)
    {
        // Choosing the heading is not a request for a decision.
        if (index == 0)
            return;
        try
        {
            // The selected zone may be null here and is passed on as it is. If the decision
            // throws, the catch below turns that into a message and the game goes on.
            world.gameDecisions.ForceDecision(eventPicker.Options[index], world.selected);
        }
        catch (Exception exception)
        {
            // Prefers the inner exception, since an outer one may only wrap the real cause.
            string reason = (exception.InnerException ?? exception).Message;
            Confirm
                .CreateInstance(gameView)
                .Open(
                    $"The decision resulted into a crash and is aborted. Reason: '{reason}' This could mean some of the local conditions cannot be bypassed or ignored.",
                    "Carry On"
                );
        }
        // Returns to the heading after success and failure alike, so that the same decision can be
        // picked again. Doing it without notification keeps FireEvent from being called once more.
        eventPicker.SetWithoutNotify(0);
    }

    /// <summary>
    /// Spawns at the given position, or leaves the place to SpawnToken if there is none. Returns
    /// null, with a warning, if no zone is selected, so callers must handle null.
    /// </summary>
    public T? AddAtSelected<T>(string template, Vector2? position = null)
        where T : Token
    {
        if (world.selected is { } zone)
            return position is { } point
                ? tokens.SpawnToken<T>(zone, point, template, optimalPosition: true)
                : tokens.SpawnToken<T>(zone, template);
        Log.Warning("Cannot spawn soldier - no zone is selected.");
        return null;
    }

    /// <summary>
    /// Uses the zone to which the headquarters token is bound, whatever is selected. Without that
    /// token it warns and returns null.
    /// </summary>
    public T? AddAtHeadquarters<T>(string template)
        where T : Token
    {
        if (tokens.GetToken<Headquarter>() is { } headquarters)
            return tokens.SpawnToken<T>(headquarters.boundZone, template);
        Log.Warning("Cannot spawn soldier - headquarters is not found.");
        return null;
    }

    /// <summary>
    /// Checks the selection before spawning, so that no vehicle is left without a destination. It
    /// is then dispatched to the selected zone.
    /// </summary>
    public T? AddVehicleAtSelected<T>(string template)
        where T : Vehicle
    {
        if (world.selected is not { } zone)
        {
            Log.Warning("Cannot spawn vehicle - no zone selected");
            return null;
        }
        var vehicle = world.vehicles.Spawn<T>(template);
        vehicle?.Dispatch(zone, world);
        return vehicle;
    }

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        // Setup receives a load phase, and the picker is filled in this one only.
        if (phase == LoadPhase.SpawningPrimary)
            PopulateEventDropdown();
    }

    public void SimulateQ0(WorldSimulation global, WorldController world) { }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        SetOptions(
            autopause: false,
            hideui: false,
            autoZoomOut: false,
            disableCameraInteraction: false,
            hideWorld: true,
            disableCamera: false
        );
    }
}
