namespace Tarsovin.Playing;

/// <summary>Uses menus and windows like a player, by mouse or finger. Controls are found by their captions.</summary>
public sealed class MenuPlayer(Host host, bool byFinger = false)
{
    const int FramesToSettle = 40;

    public DoZOR3d Menu => Scenes.Find<DoZOR3d>() ?? throw new InvalidOperationException("The menu is not open.");
    public DoZOR2d TouchMenu => Scenes.Find<DoZOR2d>() ?? throw new InvalidOperationException("The menu is not open.");
    public WorldController World => App.GetWorld() ?? throw new InvalidOperationException("No game is running.");

    public static bool Sees(string text) =>
        Scenes.FindAll<Label>().Exists(label => label.Text.Contains(text) || English.Of(label).Contains(text));

    /// <summary>The button with this caption or tooltip that nothing covers, if there is one.</summary>
    public static Button? Find(string caption) =>
        Scenes
            .FindAll<Label>()
            .Where(label => English.Of(label) == caption || English.Reads(label.Text, caption))
            .Select(label => label.GetInParents<Button>())
            .OfType<Button>()
            .Concat(Scenes.FindAll<Button>().Where(button => button.Tooltip is { } tip && English.Reads(tip, caption)))
            .FirstOrDefault(TryReveal);

    /// <summary>
    /// Loads the menu, and declines the offer to sign in, which the touch menu makes at its first start.
    /// </summary>
    public MenuPlayer OpenMenu()
    {
        App.LoadMenu();
        Settle();
        return Scenes.Find<SignInPopup>() == null ? this : Click("Cancel");
    }

    public static Button Need(string caption) =>
        Find(caption) ?? throw new InvalidOperationException($"Nothing that reads '{caption}' can be clicked.");

    /// <summary>The control in a named row of a settings page.</summary>
    public static T ControlOf<T>(string row)
        where T : Widget => Scenes.FindNamed(row)?.Need<T>() ?? throw new InvalidOperationException($"No row '{row}'.");

    public MenuPlayer Click(params string[] captions)
    {
        foreach (var caption in captions)
            Click(Need(caption));
        return this;
    }

    public MenuPlayer Click(Widget control)
    {
        host.StepUntil(() => !Input.IgnoresPresses);
        host.Poke(RevealedCenterOf(control), byFinger);
        return Settle();
    }

    /// <summary>Rests the pointer on a control until its tooltip shows.</summary>
    public MenuPlayer Hover(Widget control)
    {
        host.MovePointer(RevealedCenterOf(control));
        return Settle().Settle();
    }

    /// <summary>Clicks a field and types over what it holds.</summary>
    public MenuPlayer Fill(TextField field, string text)
    {
        Click(field);
        field.SelectAll();
        host.Tap(Key.Backspace);
        host.Type(text);
        return Settle();
    }

    public MenuPlayer Press(Key key)
    {
        host.Tap(key);
        return Settle();
    }

    public WorldController AwaitGame()
    {
        if (!host.StepUntil(() => App.GetWorld() is { IsBuilt: true } && !Scenes.IsLoaded(FrontEnd.LoaderScene)))
            throw new TimeoutException("The game did not load.");
        Settle();
        return World;
    }

    public MenuPlayer Settle()
    {
        host.Step(FramesToSettle);
        return this;
    }

    static Vector2 RevealedCenterOf(Widget control) =>
        TryReveal(control)
            ? control.ScreenRect.Center
            : throw new InvalidOperationException(
                $"{control.Path} is covered by {Interface.Hit(control.ScreenRect.Center)?.Path ?? "nothing"}."
            );

    /// <summary>
    /// Scrolls to a control, and returns whether it can be clicked. While a screen slides in, it may still be outside.
    /// </summary>
    public static bool TryReveal(Widget control)
    {
        control.GetInParents<ScrollView>()?.Reveal(control);
        var centre = control.ScreenRect.Center;
        return new Rect(Vector2.Zero, Display.Size).Contains(centre)
            && Interface.Hit(centre)?.IsInside(control) == true;
    }
}
