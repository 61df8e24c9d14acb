/*
 * Finds controls by their visible caption, clicks or presses keys through the host, then runs
 * frames until the menu has settled. Most actions return the same player, so that steps can be
 * chained, and the menu and world are looked up on each use.
 */
namespace Tarsovin.Game.Tests;

/// <summary>Works the menus as a player does: by the pointer, on what is written on the screen.</summary>
public sealed class MenuPlayer(Host host)
{
    const int FramesToSettle = 40;

    public DoZOR3d Menu => Scenes.Find<DoZOR3d>() ?? throw new InvalidOperationException("The menu is not open.");
    public WorldController World => App.GetWorld() ?? throw new InvalidOperationException("No game is running.");

    public static bool Sees(string text) => Scenes.FindAll<Label>().Exists(label => label.Text.Contains(text));

    public MenuPlayer OpenMenu()
    {
        App.LoadMenu();
        return Settle();
    }

    public MenuPlayer Click(params string[] captions)
    {
        foreach (var caption in captions)
        {
            var labels = Scenes.FindAll<Label>().Where(label => label.Text == caption);
            // Several labels may share a caption, for instance on a covered screen, so the first
            // button that the pointer can reach is taken.
            var control = labels
                .Select(label => label.GetInParents<Button>())
                .OfType<Button>()
                .FirstOrDefault(IsInReach);
            Click(control ?? throw new InvalidOperationException($"Nothing that reads '{caption}' can be clicked."));
        }
        return this;
    }

    public MenuPlayer Click(Widget control)
    {
        Assert.True(IsInReach(control), $"{control.Path} is covered.");
        host.Click(control.ScreenRect.Center);
        return Settle();
    }

    public MenuPlayer Press(Key key)
    {
        host.Tap(key);
        return Settle();
    }

    public WorldController AwaitGame()
    {
        // A built world is not enough: the loader scene must be gone too.
        Assert.True(
            host.StepUntil(() => App.GetWorld() is { IsBuilt: true } && !Scenes.IsLoaded(FrontEnd.LoaderScene))
        );
        Settle();
        return World;
    }

    public MenuPlayer Settle()
    {
        host.Step(FramesToSettle);
        return this;
    }

    static bool IsInReach(Widget control)
    {
        // Scrolls the control into view first, because the hit test uses its position on the
        // screen.
        control.GetInParents<ScrollView>()?.Reveal(control);
        return Interface.Hit(control.ScreenRect.Center)?.IsInside(control) == true;
    }
}
