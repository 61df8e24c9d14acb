namespace vantor.menu;

/// <summary>
/// One page of the menu. All pages exist as long as the menu's scene, and <see cref="DoZOR"/> shows and hides them.
/// </summary>
public partial class MenuScreen(DoZOR doZOR) : Component
{
    /// <summary>The side from which a screen slides in. With Center, it only fades in.</summary>
    public enum Direction
    {
        Top,
        Right,
        Bottom,
        Left,
        Center,
    }

    public readonly DoZOR doZOR = doZOR;

    /// <summary>The back button skips this screen.</summary>
    public bool ignoredByBackButton;
    public Direction origin = Direction.Right;
    public bool allowBack = true;
    public bool isInitialized;
    public bool isOpen;

    /// <summary>
    /// An animation that replaces the normal transition. It must contain a stop event. No screen has one at present.
    /// </summary>
    public Timeline? forwardDirector;
    public Timeline? backDirector;
    public bool animateForward = true;
    public bool animateBackward = true;
    public PerkPopup? perkPopup;

    public Widget canvasGroup => Node as Widget ?? throw Unset.Link();
    public Widget rectTransform => canvasGroup;
    public GameSettings settings => App.sharedSettings;

    /// <summary>Whether the back button leads from this screen directly to the first one.</summary>
    public virtual bool LeadsBackToRoot => false;

    /// <summary>Tells the screen whether something else currently handles the mouse wheel.</summary>
    public virtual void ScrollPriorityClaim(bool external) { }

    public virtual void WillShowFirstTime() { }

    /// <summary>Returns a screen to show instead of this one, or null.</summary>
    public virtual MenuScreen? GetRedirect(bool isGoingForward, MenuScreen current) => null;

    public virtual Timeline? GetForwardDirector(MenuScreen previous) => forwardDirector;

    public virtual Timeline? GetBackwardDirector(MenuScreen next) => backDirector;

    public virtual void OnWillBecomeVisible(MenuScreen? previous, bool forward) { }

    public virtual void OnDidBecomeVisible(MenuScreen? previous, bool forward) { }

    public virtual void OnWillBecomeHidden(MenuScreen? next, bool forward) { }

    public virtual void OnDidBecomeHidden(MenuScreen? next, bool forward) { }

    public virtual void ShowPerkPopup() => ShowPerkPopup(showMapPerks: true);

    protected void ShowPerkPopup(bool showMapPerks)
    {
        if (!perkPopup.Exists())
            perkPopup = PerkPopup.Show(doZOR.activeCampaign, this, showMapPerks);
    }

    public void ClosePerkPopup()
    {
        if (perkPopup.Exists())
            perkPopup.Minimize();
        perkPopup = null;
    }

    public bool ShouldDisplayPerkButton() =>
        doZOR.activeCampaign is { } campaign
        && (campaign.playerUnlockedPerks.Count > 0 || campaign.rebelUnlockedPerks.Count > 0);

    public override string ToString() => GetType().Name;
}
