/*
 * Fills a scroll view with buttons in the constructor and attaches itself to that view. Each
 * callback receives its button and label, so that it can change them. The ToggleThese methods are
 * independent helpers that show or hide nodes anywhere in the scenes.
 */
namespace vantor.game;

/// <summary>A page of buttons, such as one that gives the player money and soldiers.</summary>
public class DebugButtons : Component, ISimulateQ0
{
    public delegate void SliderEvent(Button button, Label text);

    readonly Window window;
    readonly ScrollView content;

    public DebugButtons(Window window)
    {
        this.window = window;
        content = Theme.Scroll();
        content.Attach(this);
        AddButton("Pot of Gold", (_, _) => GivePotOfGold());
        // SendWalker works only with a ZoneController3d, so the touch front end does not get this
        // button.
        if (!FrontEnd.IsTouch)
            content.Add(
                MenuDebug.ActionRow("Walk a figure across the selected zone", () => Trials.SendWalker(window.world))
            );
    }

    /// <summary>
    /// Inactive nodes are included, since a node that was switched off could not be found again to
    /// switch it on.
    /// </summary>
    public static void ToggleThese(string name, bool state) =>
        Scenes
            .FindAll<Node>(includeInactive: true)
            .FindAll(node => node.Name == name)
            .ForEach(node => node.Active = state);

    /// <summary>
    /// Switches the node that carries the component, so whatever else sits on that node goes with
    /// it.
    /// </summary>
    public static void ToggleThese<T>(bool state)
        where T : Component => Scenes.FindAll<T>().ForEach(component => component.Node.Active = state);

    public void AddButton(string title, SliderEvent callback)
    {
        var button = content.Add(Theme.QuietButton(title));
        button.Clicked += () => callback(button, button.Label);
    }

    /// <summary>
    /// Adds 1500 dollars, unlocks each technology in the lookup and trains ten soldiers, one call
    /// each: eight international and two national.
    /// </summary>
    public void GivePotOfGold()
    {
        var world = window.world;
        Log.Info("Gave Pot of Gold");
        world.simulation.dollar_currency += 1500;
        foreach (var tech in world.techs.lookup.Values)
            world.techs.PadlockTech(tech, doLock: false);
        var parties = Enumerable.Repeat(Partisan.International, 8).Concat(Enumerable.Repeat(Partisan.National, 2));
        foreach (var party in parties)
            world.deployment.SpawnTrainee(1, party, 0);
    }

    public void SimulateQ0(WorldSimulation global, WorldController world) { }
}
