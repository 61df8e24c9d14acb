/*
 * Edits the set of cheats in Launch.cheats through one card for each entry of Cheat.All. The cards
 * are built once, on the first showing; a tap changes the set and then redraws the cards through
 * ReloadGui. The warning mark exists here and on the difficulty screen, and ReloadCheatWarnings
 * switches both together.
 */
namespace vantor.menu;

/// <summary>Turns cheats on and off for the next game.</summary>
public class MenuCheats : MenuScreen2d
{
    public readonly List<MenuCheatButton> buttons = [];

    readonly CardRows rows = new(columns: 4);
    readonly Button warning = WarningMark();

    public MenuCheats(DoZOR2d mainMenu)
        : base(mainMenu) => Layout("Cheats", rows, warning, Theme.ThumbButton("OK", GoBack));

    /// <summary>A warning that is shown while any cheat is on.</summary>
    public static Button WarningMark() =>
        Theme
            .QuietButton("Cheats Enabled", MenuCheats3d.GoCheatWarning, MaterialIconKind.Alert)
            .Set(mark => mark.Icon.Color = Theme.Warning)
            .Inactive();

    public static bool AreCheatsAvailable() => UnlockManager.IsAvailable(Unlockable.Cheats);

    public bool IsCheatEnabled(Cheat cheat) => Launch.cheats.Contains(cheat);

    public override void WillShowFirstTime()
    {
        // Cards enter the buttons list in the order of Cheat.All, because ReloadGui pairs the two
        // by position. The info card goes into rows alone and so does not shift the pairs.
        foreach (var cheat in Cheat.All)
            AddButton(cheat);
        rows.AddCard(
            TouchLook.Card(
                DoZOR2d.OnCheatInfo,
                Column(
                        Theme.Icon(MaterialIconKind.InformationOutline, 144).Color(Theme.Gold),
                        Theme.Subheading("About Cheats")
                    )
                    .Gap(24)
                    .Centered()
                    .Grow()
            )
        );
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => ReloadGui();

    public void AddButton(Cheat cheat)
    {
        var card = new MenuCheatButton(() => OnCheatClicked(cheat));
        rows.AddCard(card.button);
        buttons.Add(card);
    }

    public void OnCheatClicked(Cheat cheat)
    {
        // While cheats are locked, a tap leaves the set unchanged and explains how to unlock them.
        if (AreCheatsAvailable())
            Launch.cheats.Set(cheat, !IsCheatEnabled(cheat));
        else
            Ask.Tell("Cheats Locked", "You need to beat every map with every governor on <b>'Brutal'</b> difficulty.");
        ReloadGui();
    }

    public void ReloadGui()
    {
        foreach (var (button, cheat) in buttons.Zip(Cheat.All))
            button.InitWithCheat(cheat, IsCheatEnabled(cheat), AreCheatsAvailable());
        ReloadCheatWarnings();
    }

    /// <summary>
    /// Reaches into mainMenu.difficulty, so that screen must exist before the first call.
    /// MenuDifficulty also calls this after it may have cleared the set.
    /// </summary>
    public void ReloadCheatWarnings() =>
        warning.Active = mainMenu.difficulty.cheatWarning.Active = Launch.cheats.NumItems > 0;
}
