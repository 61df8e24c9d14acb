/*
 * Shows the tactics icon and its button, on each ReloadGui, only in a challenge campaign with at
 * least one active perk icon.
 */
namespace vantor.ui;

/// <summary>The touch front end's bottom bar.</summary>
public partial class BottomBar2d : BottomBar
{
    public required Node campaignIconMask;
    public required Node campaignTabs;

    public override void ReloadGui()
    {
        base.ReloadGui();
        campaignIconMask.Active = campaignTabs.Active =
            world.launchdata.isChallengeCampaign && gameView.perkBox is { activePerkIcons.Count: > 0 };
    }
}
