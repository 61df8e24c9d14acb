namespace vantor.menu;

/// <summary>The perks that a campaign has gathered.</summary>
// TODO: comes with the campaign screens; these are the members that the rest of the menu needs.
public abstract class PerkPopup : Component
{
    public const string Template = "prefabs/PerkPopup";

    public static PerkPopup? Show(Campaign? campaign, MenuScreen? screen, bool showMapPerks) =>
        Show(campaign, MenuPopup.FindRoot(), screen, showMapPerks);

    public static PerkPopup? Show(Campaign? campaign, Node? root, MenuScreen? screen, bool showMapPerks)
    {
        if (campaign == null || !Templates.Has(Template))
            return null;
        var popup = Templates.Create<PerkPopup>(Template, root);
        popup?.Open(campaign, screen, showMapPerks);
        return popup;
    }

    public abstract void Minimize();

    public abstract void ReloadGUI();

    protected abstract void Open(Campaign campaign, MenuScreen? screen, bool showMapPerks);
}
