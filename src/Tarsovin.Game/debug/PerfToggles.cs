/*
 * Builds a panel of on/off buttons for measuring what parts of the scene cost. LoadButtons runs
 * once at the start and adds buttons for component types and for named nodes. All of them go
 * through AddButton, which keeps the on/off state and hands the new value to an action. The
 * actions differ in what they switch, a whole node or just a component, and in when they search
 * the scene.
 */
namespace vantor.game;

/// <summary>
/// Buttons that hide parts of the scene, to find out how much time each part takes. Each Toggle method adds one. The
/// space bar shows and hides the buttons.
/// </summary>
public class PerfToggles : Component
{
    static readonly string[] sceneParts =
    [
        "Drone Cam Test 1",
        "MasterTV",
        "Outline",
        "Fill",
        "PF_Clouds",
        "PF_Hinterlands_Cloud",
        "Root3",
        "Decorations",
        "[Decal Root]",
        "Content",
        "WaterTerrain",
        "Hinterlands",
        "Zones",
        "Ambience",
        "Lighting Flood Plains Baked",
        "Directional Light Day Primary",
        "Directional Light Day Secondary",
        "Directional Light Day Primary No Shadow",
        "PPV_Khost",
        "Notifications3d",
        "VerticalNotifications",
        "NewsReader",
        "Tree",
    ];

    readonly Canvas canvas;
    readonly ScrollView buttons;

    public PerfToggles() =>
        canvas = Node.Add(
            Theme.Canvas(
                Theme.Order.Debug,
                Theme.Panel(buttons = Theme.Scroll().Grow()).Width(460).Anchor(Anchor.LeftEdge, Theme.EdgeMargin)
            )
        );

    public void LoadButtons()
    {
        ToggleByType<GameView>();
        ToggleByType<Road3d>();
        ToggleByType<Field3d>();
        ToggleByType<Hinterlands3d>();
        ToggleByType<ZoneRenderer3d>();
        ToggleByType<WaterRenderer3d>();
        ToggleByType<Lattice3d>();
        ToggleScript<LerpCamera3d>();
        // A name gets a button only if a node bears it at this moment, whereas the types above get
        // one even when no such component exists.
        foreach (var name in sceneParts.Where(name => Named(name).Count > 0))
            ToggleByName(name);
    }

    public void AddButton(string label, Action<bool> action)
    {
        // Each button has its own captured state, which starts as on without a look at the scene.
        // The first click therefore sends false and the second true, and the label shows no state
        // before the first click.
        bool isEnabled = true;
        var button = buttons.Add(Theme.QuietButton(label));
        button.Clicked += () =>
        {
            isEnabled = !isEnabled;
            button.Label.Text = string.Format(isEnabled ? "{0} (is on)" : "{0} (is off)", label);
            action(isEnabled);
        };
    }

    /// <summary>
    /// The search runs again on each click, so nodes created later are included.
    /// </summary>
    public void ToggleByName(string name) => AddButton(name, isOn => Named(name).ForEach(node => node.Active = isOn));

    public void ToggleByType<T>()
        where T : Component => Toggle<T>((component, isOn) => component.Node.Active = isOn);

    /// <summary>
    /// Stops the component alone; its node and the node's other components stay active.
    /// </summary>
    public void ToggleScript<T>()
        where T : Component => Toggle<T>((component, isOn) => component.Enabled = isOn);

    protected override void WhenStarted() => LoadButtons();

    protected override void EachFrame()
    {
        if (Input.WasPressed(Key.Space))
            canvas.Active = !canvas.Active;
    }

    /// <summary>
    /// Inactive nodes must be included, or a part that was hidden could not be found again to show
    /// it. The whole name must match, ignoring case.
    /// </summary>
    static List<Node> Named(string name) =>
        Scenes
            .FindAll<Node>(includeInactive: true)
            .FindAll(node => node.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    void Toggle<T>(Action<T, bool> apply)
        where T : Component
    {
        // Found once, when the button is made, so components created later are not switched.
        var components = Scenes.FindAll<T>(includeInactive: true);
        AddButton(typeof(T).Name, isOn => components.ForEach(component => apply(component, isOn)));
    }
}
