/*
 * Lists the cheats and switches them in the launch data, which is the only place where the choice
 * is kept. A click goes to OnCheatClicked, which changes the set if cheats are unlocked, and then
 * ReloadGui redraws everything from it. The buttons are created once, before the first showing.
 */
namespace vantor.menu;

/// <summary>Turns cheats on and off for the next game. Shown in front of the difficulty screen.</summary>
public class MenuCheats3d : MenuScreen3d
{
    public readonly List<MenuCheatButton> buttons = [];
    public readonly Widget cheatsTransform = Grid(4).Gap(16);
    public readonly Widget cheatsEnabled;
    public readonly Label cheatsDisabled = Theme.Text().Muted();

    public MenuCheats3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        cheatsEnabled = Theme.QuietButton("Cheats Enabled", GoCheatWarning, MaterialIconKind.Alert);
        Theme
            .Dialog(
                1480,
                Theme.Heading("Cheats"),
                cheatsTransform,
                Row(cheatsEnabled, cheatsDisabled, Spacer(), Theme.OkButton("OK", GoOkay))
            )
            .With(this);
    }

    public static bool AreCheatsAvailable() => UnlockManager.IsAvailable(Unlockable.Cheats);

    public static void GoCheatWarning() =>
        Ask.Tell("Cheats Enabled", "Warning: no progress can be made whilst cheats are enabled.");

    public bool IsCheatEnabled(Cheat cheat) => Launch.cheats.Contains(cheat);

    public override void WillShowFirstTime()
    {
        // Created in the order of Cheat.All, because ReloadGui pairs buttons and cheats by
        // position.
        foreach (var cheat in Cheat.All)
            buttons.Add(cheatsTransform.Add(new MenuCheatButton(() => OnCheatClicked(cheat))));
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => ReloadGui();

    public void OnCheatClicked(Cheat cheat)
    {
        if (AreCheatsAvailable())
            Launch.cheats.Set(cheat, !IsCheatEnabled(cheat));
        // Also runs when cheats are locked, so the tile goes back to showing the stored choice.
        ReloadGui();
    }

    public void GoOkay() => mainMenu.CloseOnTop();

    public void ReloadGui()
    {
        foreach (var (button, cheat) in buttons.Zip(Cheat.All))
            button.InitWithCheat(cheat, IsCheatEnabled(cheat), AreCheatsAvailable());
        cheatsEnabled.Active = Launch.cheats.NumItems > 0;
        // The warning and the note exclude each other, so the note's text may assume that no cheat
        // is on.
        cheatsDisabled.Active = !cheatsEnabled.Active;
        cheatsDisabled.English = AreCheatsAvailable()
            ? "No cheats are on. This game counts towards your progress."
            : "The cheats open with your first win on Normal or above.";
    }
}
