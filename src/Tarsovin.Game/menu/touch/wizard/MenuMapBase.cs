namespace vantor.menu;

/// <summary>Base class for the screens on which the player chooses a region.</summary>
public class MenuMapBase(DoZOR2d mainMenu) : MenuScreen2d(mainMenu)
{
    /// <summary>Selects a map and goes on to the next step. If the map is locked, only returns false.</summary>
    public bool SelectLevel(Launcher map)
    {
        if (!UnlockManager.IsAvailable(map.unlockable_ident))
            return false;
        Launch.meta = map;
        Launch.cheats.Clear();
        Log.Info("Setup level '{0}' for playing.", map.level_scene2d);
        mainMenu.GoForward(GetNextScreen());
        return true;
    }

    public MenuScreen GetNextScreen() => mainMenu.FirstOpenStep(WizardTrail.Step.Governor);

    /// <summary>Selects a map or, if it is locked, explains how to unlock it.</summary>
    /// <param name="button">Has no effect.</param>
    public void TryStartWithButton(MapSelectButton? button, Launcher map)
    {
        if (SelectLevel(map))
            return;
        var previous = Array.Find(Launcher.All, other => other.leads_to == map);
        string howToUnlock = string.IsNullOrEmpty(map.unlock_popup_message)
            ? Locale.Text(
                "Beat <b>{0}</b> on <b>'Normal'</b> or <b>'Brutal'</b> difficulty to unlock this region.",
                Locale.Text(previous?.region_name ?? Locale.T("the previous region"))
            )
            : Locale.Text(map.unlock_popup_message);
        if (previous != null)
            howToUnlock += "\n" + Locale.Text("Suggested Governor: {0}", Locale.Text(previous.partner_required.title));
        MenuPopup.Show(Locale.Text("Map Locked"), howToUnlock);
    }

    protected void Choose(Launcher map)
    {
        SoundController.Click();
        TryStartWithButton(null, map);
    }

    protected void Refresh(MapSelectButton button, Launcher map, Partner? suggestion) =>
        button.InitWithLaunchData(
            map,
            UnlockManager.IsAvailable(map.unlockable_ident),
            suggestion,
            showShields: !Launch.isScenario
        );
}
