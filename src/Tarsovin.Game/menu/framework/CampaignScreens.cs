/*
 * Defines what the menu needs from the campaign's minimap, perk list, load panel and perk popup,
 * and leaves the behaviour to derived classes. The exception is PerkPopup, whose static Show
 * methods create the popup from a template and then hand it its data through Open.
 */
namespace vantor.menu;

// TODO: the campaign's own screens. These are the members that the rest of the menu needs of them.

/// <summary>One layout of the campaign's minimap, known by its node's name.</summary>
public class MenuMinimapPreset : Component
{
    /// <summary>One for each stage.</summary>
    public Component[] zones = [];
}

public abstract class MenuCampaignMinimap : Component
{
    public abstract Picture rt { get; }

    public abstract void Show(bool active);

    public abstract void ConfigureWithCampaign(Campaign campaign);

    public abstract void SelectGauntlet(Gauntlet stage, Campaign campaign);
}

public abstract class CampaignMapPerkList : Component
{
    public abstract void Show();

    public abstract void Hide();

    public abstract void UpdateGauntlet(Gauntlet stage, DoZOR controller);
}

public abstract class CampaignLoadPanel3d(DoZOR mainMenu) : MenuScreen(mainMenu)
{
    public bool containsQuickSave;

    public abstract bool HasCampaignQuickSave();

    /// <summary>
    /// Can return null, so check the result before reading from it.
    /// </summary>
    public abstract SaveMeta? GetQuicksaveFileMeta();

    public abstract void Load();

    public abstract void Delete();
}

public abstract class PerkPopup : Component
{
    public const string Template = "prefabs/PerkPopup";

    /// <summary>
    /// Uses the root found by MenuPopup as the parent.
    /// </summary>
    public static PerkPopup? Show(Campaign? campaign, MenuScreen? screen, bool showMapPerks) =>
        Show(campaign, MenuPopup.FindRoot(), screen, showMapPerks);

    /// <summary>
    /// Returns null without a campaign or a registered template, so callers must be ready to get no
    /// popup. Open is also skipped if Create yields null.
    /// </summary>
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

    /// <summary>
    /// Protected, so that other classes go through Show, which has already ruled out a null
    /// campaign.
    /// </summary>
    protected abstract void Open(Campaign campaign, MenuScreen? screen, bool showMapPerks);
}
