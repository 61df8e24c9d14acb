namespace vantor.menu;

/// <summary>
/// Base class for the choice of the map, the governor and the advisers. It has a progress panel and the list of the
/// campaign's perks.
/// </summary>
public abstract class WizardScreen3d : MenuScreen3d
{
    public readonly ProgressPanel progress = new();
    public readonly Button perkButton;

    /// <summary>
    /// A text beside the "Next" button. It explains how to unlock the selected item or the others, or warns that the
    /// governor is exhausted.
    /// </summary>
    protected readonly Label lockNote = Theme.Caption().Wrapped().AlignRight().Margin(0, 0, 16, 0);

    const float SecondsToMakeRoom = 0.25f;

    readonly bool showMapPerks;
    float room;

    /// <param name="showMapPerks">Whether the list of perks includes those of the selected stage.</param>
    protected WizardScreen3d(DoZOR3d mainMenu, bool showMapPerks)
        : base(mainMenu)
    {
        this.showMapPerks = showMapPerks;
        perkButton = MenuLook.PerkButton(ShowPerkList, showMapPerks);
    }

    bool HasPerks => ActiveCampaign?.CampaignHasPerks(showMapPerks) ?? false;

    /// <summary>Opens or closes the list of the campaign's perks.</summary>
    public virtual void ShowPerkList()
    {
        if (ActiveCampaign == null)
            return;
        if (perkPopup.Exists())
            ClosePerkPopup();
        else if (HasPerks)
            perkPopup = PerkPopup.Show(ActiveCampaign, Node, this, showMapPerks);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) =>
        perkButton.Active = perkButton.Interactable = HasPerks;

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward) => ClosePerkPopup();

    /// <summary>
    /// Makes room for the list of perks: <paramref name="room"/> is 0 while it is closed, and 1 while it is open.
    /// </summary>
    protected virtual void MakeRoom(float room) { }

    protected override void EachFrame()
    {
        float wanted = perkPopup.Exists() ? 1 : 0;
        if (room == wanted)
            return;
        room = Maths.MoveTowards(room, wanted, Time.Delta / SecondsToMakeRoom);
        MakeRoom(room);
    }

    protected static int Wrap(int index, int count) =>
        index < 0 ? count - 1
        : index >= count ? 0
        : index;

    /// <summary>
    /// Sets the text beside the "Next" button, and dims the button if the selected item is locked. It can still be
    /// clicked, and then explains how to unlock the item.
    /// </summary>
    protected void ShowLock(Button next, bool isLocked, string howToUnlock, bool isOnlyChoice = false)
    {
        next.Opacity = isLocked ? 0.5f : 1;
        lockNote.English =
            isLocked ? howToUnlock
            : isOnlyChoice ? "The others open as you win games."
            : "";
    }

    /// <summary>Unlocks a map or a governor, and tells the player. Does nothing if it is already unlocked.</summary>
    protected static void Unlock(Unlockable unlockable, string format, string englishName)
    {
        if (UnlockManager.IsAvailable(unlockable))
            return;
        UnlockManager.MakeAvailable(unlockable);
        DoZOR.ShowNews(
            new(Locale.Text("New unlocks"), Locale.Text(format, Locale.Text(englishName)), Locale.Text("OK"))
        );
    }
}
