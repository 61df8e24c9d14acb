namespace vantor.menu;

/// <summary>
/// One page of the menu. It lives as long as the menu's scene, and only its controller shows and hides it.
/// </summary>
public partial class MenuScreen(DoZOR doZOR) : Component
{
    /// <summary>The side that a screen comes in from.</summary>
    public enum Direction
    {
        Top,
        Right,
        Bottom,
        Left,
        Center,
    }

    public readonly DoZOR doZOR = doZOR;

    /// <summary>Going back passes over this screen.</summary>
    public bool ignoredByBackButton;
    public Direction origin = Direction.Right;
    public bool allowBack = true;
    public bool isInitialized;
    public bool isOpen;

    /// <summary>A sequence that carries the move in place of the slide. It must hold a stop clip.</summary>
    public Timeline? forwardDirector;
    public Timeline? backDirector;
    public bool animateForward = true;
    public bool animateBackward = true;
    public PerkPopup? perkPopup;

    public Widget canvasGroup => Node as Widget ?? throw Unset.Link();
    public Widget rectTransform => canvasGroup;
    public GameSettings settings => App.sharedSettings;

    /// <summary>Going back from this screen skips all those that led to it.</summary>
    public virtual bool LeadsBackToRoot => false;

    /// <summary>Something else takes the mouse wheel, or gives it back.</summary>
    public virtual void ScrollPriorityClaim(bool external) { }

    public virtual void WillShowFirstTime() { }

    /// <summary>Another screen to show in place of this one.</summary>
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
