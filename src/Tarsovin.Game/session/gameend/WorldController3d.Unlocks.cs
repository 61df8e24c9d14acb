/*
 * Collects what a match unlocks: the map that the played one leads to, the governor that the
 * partner leads to, and Cheats. DoUnlocks runs the base class's unlocks first, then hands
 * UnlockAfterWin a callback that fills its earned collection and queues popups for the next start
 * of the menu.
 */
namespace vantor.game;

public partial class WorldController3d
{
    public override void DoUnlocks(ScoreCard card)
    {
        base.DoUnlocks(card);
        UnlockAfterWin(
            card,
            earned =>
            {
                void Earn(Unlockable unlockable, string message, string? picture = null)
                {
                    // Only the popup depends on this check. An unlockable that is already
                    // available is still added to earned, but without a second message.
                    if (!UnlockManager.IsAvailable(unlockable))
                        App.EnqueueExitData(
                            new ExitData(Locale.Text("New unlocks"), message, Locale.Text("OK"), picture)
                        );
                    earned.Add(unlockable);
                }

                if (launchdata.meta.leads_to is { } map)
                    Earn(
                        map.unlockable_ident,
                        Locale.Text("Congratulations, you have unlocked the {0} map.", Locale.Text(map.region_name)),
                        map.preview_image
                    );
                if (Partner.LeadsToPc(partner) is { } governor)
                    Earn(
                        governor.unlockable_ident,
                        Locale.Text(
                            "Congratulations, you have unlocked the {0} Governor.",
                            Locale.Text(governor.title)
                        ),
                        governor.polaroid
                    );
                // Casual is 0, so a game on Normal (1) or harder earns Cheats, and one on Casual
                // does not.
                if (card.difficulty > Difficulty.Casual)
                    Earn(
                        Unlockable.Cheats,
                        Locale.Text("Congratulations, you have unlocked Cheats. These can be used on any beaten maps"),
                        "events/cheats"
                    );
            }
        );
    }

    /// <summary>Does nothing: a match unlocks the same things as other games.</summary>
    public void DoMultiplayerUnlocks(ScoreCard card) { }

    public override void MultiplayerEndUI() => matchHud.ShowOverResult();
}
