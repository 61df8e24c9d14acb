/*
 * Asks the player to confirm, then deletes the campaign's quicksave, forfeits the loaded campaign
 * and moves the menu to its end screen, while cancelling runs no action.
 */
namespace vantor.menu;

/// <summary>Abandons the campaign if the player confirms it.</summary>
public static class Forfeit
{
    public static void Confirm(DoZOR menu, Action? onQuickSaveDeleted = null)
    {
        SoundController.Click();
        Ask.Choose("Warning", "Are you sure you want to end this campaign?", ("Cancel", null), ("Forfeit", Abandon))
            ?.HighlightFirst();

        void Abandon()
        {
            CampaignQuickSave.Delete();
            onQuickSaveDeleted?.Invoke();
            // The quicksave is deleted and the callback has run by now, so without a loaded
            // campaign only the forfeiting and the change of screen are skipped.
            if (menu.activeCampaign is not { } campaign)
            {
                Log.Error(
                    "Attempt to delete a campaign that isn't loaded aborted. Campaign exists in files? {0}",
                    Campaign.HasSavedGame(Constants.CampaignFilename)
                );
                return;
            }
            campaign.Forfeit();
            menu.GoForwardWithSound(menu.campaignEnd);
        }
    }
}
