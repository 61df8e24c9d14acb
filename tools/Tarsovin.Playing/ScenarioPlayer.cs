/*
 * Drives the scenario browser through simulated input, from the home screen to a running game.
 * OpenBrowser comes first, then OpenTab or Search fills the list, Choose clicks an entry, and Play
 * goes through the wizard and returns the world. Most steps return this object, so that calls can
 * be chained. The state they share is in the game's own browser, which is looked up again at each
 * use.
 */
namespace Tarsovin.Playing;

/// <summary>Finds and starts scenarios in either front end's browser, by mouse or finger.</summary>
public sealed class ScenarioPlayer(GameDriver game)
{
    const int MaxPages = 100;

    public MenuPlayer Menus { get; } = new(game.Host, byFinger: FrontEnd.IsTouch);

    public MenuScenarioBrowser Browser =>
        FrontEnd.IsTouch ? Menus.TouchMenu.menuScenarioBrowser : Menus.Menu.MenuScenariosBrowser;

    public IEnumerable<string> Titles => Browser.Shown.Select(entry => entry.title);

    /// <summary>Puts a copy of the sample scenario among the player's own.</summary>
    public static string AddLocalSample(string name)
    {
        string folder = Path.Combine(ScenarioSaver.GetScenarioSaveRoot(), name);
        // The copy does not overwrite, so this throws if the name's folder already holds the
        // sample's files.
        ScenarioFolder.CopySample(folder);
        return folder;
    }

    /// <summary>
    /// Opens the scenario browser from the home screen, and answers the questions that new players get.
    /// </summary>
    public ScenarioPlayer OpenBrowser()
    {
        Menus.OpenMenu();
        if (FrontEnd.IsTouch)
        {
            Menus.Click("Play");
            Answer("No");
            Menus.Click("Scenarios");
            Answer("New Game");
            Answer("Continue");
            Menus.Click("Browse and Play");
        }
        else
            Menus.Click("Single Player", "Scenarios");
        return this;
    }

    public ScenarioPlayer OpenTab(string caption)
    {
        Menus.Click(caption);
        return AwaitList();
    }

    public ScenarioPlayer Search(string text)
    {
        OpenTab("Search");
        if (Browser is MenuScenarioBrowser3d desktop)
        {
            // Selecting the old text makes the typed text replace it instead of adding to it.
            Menus.Click(desktop.textSearchField);
            desktop.textSearchField.SelectAll();
        }
        game.Host.Type(text);
        Menus.Press(Key.Return);
        return AwaitList();
    }

    /// <summary>Scrolls down until the list is complete.</summary>
    public ScenarioPlayer ReadToTheEnd()
    {
        for (int page = 0; Browser.scroller.moreItemsAvailable; page++)
        {
            // Reached only if more items are still on offer after 100 pages have been loaded.
            if (page == MaxPages)
                throw new TimeoutException("The list does not end.");
            int before = Browser.Shown.Count;
            // The count is also the index just past the last entry: with 20 shown, 0 to 19, this
            // jumps to 20.
            Browser.scroller.scroller.JumpTo(before);
            game.Await("the next page", () => HasGrownOrEnded(before));
        }
        return this;
    }

    public ScenarioPlayer Choose(string title)
    {
        // This comparison is exact, but the one below goes through English.Reads. A title that
        // matches only there is still found, after the whole list has been read.
        if (!Titles.Contains(title))
            ReadToTheEnd();
        int index = Browser.Shown.FindIndex(entry => English.Reads(entry.title, title));
        Browser.scroller.scroller.JumpTo(index);
        game.Host.Step(2);
        Menus.Click(
            (Browser.scroller.GetCellViewAt(index) as ScenarioBrowserItem)?.selector
                ?? throw new InvalidOperationException($"'{title}' is not listed.")
        );
        return this;
    }

    public WorldController Play()
    {
        Menus.Click("Play");
        return TakeTheWizard();
    }

    /// <summary>
    /// Clicks through the wizard. Where it offers a choice, takes the first region or governor, or Normal.
    /// </summary>
    public WorldController TakeTheWizard()
    {
        AwaitLoading();
        while (Scenes.Find<DoZOR>()?.Top is { } step and not (MenuPreloader or MenuPreloader3d))
        {
            Menus.Click(
                step switch
                {
                    MenuMapSelect => Launcher.FloodPlains.region_name,
                    MenuPartnerSelect => Partner.CivilServant.title,
                    MenuDifficulty => "Normal",
                    _ => "Next",
                }
            );
            // Each click must bring up another step. Without this check, a click that has no
            // effect would repeat forever.
            if (Scenes.Find<DoZOR>()?.Top == step)
                throw new InvalidOperationException($"The wizard stays on {step}.");
        }
        return Menus.AwaitGame();
    }

    /// <summary>Waits while the scenario's folder is read in the background, behind a pop-up.</summary>
    public void AwaitLoading()
    {
        game.Await("the scenario's files", () => !MenuPlayer.Sees("Loading scenario"), seconds: 3600);
        Menus.Settle();
    }

    ScenarioPlayer AwaitList()
    {
        // From 0, one entry is enough. An empty result also ends the wait, once no more items are
        // available.
        game.Await("the list", () => HasGrownOrEnded(0), seconds: 3600);
        Menus.Settle();
        return this;
    }

    bool HasGrownOrEnded(int before) => Browser.Shown.Count > before || !Browser.scroller.moreItemsAvailable;

    void Answer(string caption)
    {
        // Does nothing unless a pop-up is open and the caption is found, so a question that
        // doesn't appear is passed over.
        if (Scenes.Find<MenuPopup>() != null && MenuPlayer.Find(caption) != null)
            Menus.Click(caption);
    }
}
