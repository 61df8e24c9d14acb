/*
 * Adds the unlocks for maps, governors and cheats to the recording of a result. DoUnlocks lets the
 * base class record first and then passes a callback to UnlockAfterWin, which runs it only for a
 * victory that counts. Rewards reach the player in two ways: those added to the earned list are
 * made available after the callback, while the Brutal rewards and cheats are made available at
 * once. Announce queues the messages for both.
 */
using static vantor.game.ExitData.Command;

namespace vantor.game;

public partial class WorldController2d
{
    public override void DoUnlocks(ScoreCard card)
    {
        base.DoUnlocks(card);
        Log.Info("DoUnlocks called");
        UnlockAfterWin(
            card,
            earned =>
            {
                // A win at Casual does not earn the next map, and neither does a map that leads
                // nowhere or to one outside the Standard tier.
                if (
                    card.difficulty > Difficulty.Casual
                    && launchdata.meta.leads_to is { contentTier: ContentTier.Standard } next
                )
                    EarnNextMap(next, earned);
                UnlockBrutalRewards();
                if (UnlockManager.EligibleForCheatsUnlock())
                    UnlockManager.MakeAvailable(Unlockable.Cheats);
                // Without the check for availability, every later win would announce the Warlord
                // again.
                if (UnlockManager.EligibleForWarlord() && !UnlockManager.IsAvailable(Partner.Warlord.unlockable_ident))
                {
                    earned.Add(Partner.Warlord.unlockable_ident);
                    Announce(
                        Locale.Text("Tarsovin: Warlord"),
                        Locale.Text("You have beaten every map at Brutal difficulty and unlocked the Warlord!"),
                        "Play now",
                        "warlord",
                        ShowMapSelectScreen
                    );
                }
            }
        );
    }

    // A map's "prime" governor is the one with whom the player must win there to unlock the next map.
    void EarnNextMap(Launcher next, List<Unlockable> earned)
    {
        void EarnGovernorOf(Launcher map)
        {
            if (map.partner_required.contentTier == ContentTier.Standard)
                earned.Add(map.partner_required.unlockable_ident);
        }

        if (!launchdata.meta.NeedsPrime() || launchdata.meta.IsPrime(partner))
        {
            // The map becomes available only after the callback, so this still tells whether it is
            // new to the player.
            if (!UnlockManager.IsAvailable(next.unlockable_ident))
                Announce(
                    Locale.Text("New unlocks"),
                    Locale.Text("You have unlocked the {0} map.", Locale.Text(next.region_name)),
                    "Play now",
                    next.preview_image,
                    ShowMapSelectScreen
                );
            earned.Add(next.unlockable_ident);
            EarnGovernorOf(next);
        }
        // Outside the condition, so this map's own governor is earned even if the player won
        // without the prime one.
        EarnGovernorOf(launchdata.meta);
    }

    static void UnlockBrutalRewards()
    {
        static void Unlock(Unlockable unlockable, string name, string text, string image, ExitData.Command command)
        {
            if (UnlockManager.IsAvailable(unlockable))
                return;
            UnlockManager.MakeAvailable(unlockable);
            Announce(
                Locale.Text("Tarsovin: {0}", Locale.Text(name)),
                Locale.Text(text, Locale.Text(name)),
                "Show me",
                image,
                command
            );
        }

        foreach (var map in UnlockManager.GetBrutalMapUnlocks())
            Unlock(
                map.unlockable_ident,
                map.region_name,
                "You have beaten every previous map at Brutal difficulty and unlocked {0}!",
                map.preview_image,
                ShowSpecialMapSelectScreen
            );
        foreach (var governor in UnlockManager.GetBrutalPartnerUnlocks())
            Unlock(
                governor.unlockable_ident,
                governor.title,
                "You have beaten every previous Governor at Brutal difficulty and unlocked {0}!",
                "special",
                ShowMapSelectScreen
            );
    }

    /// <summary>
    /// Only the button is translated here. Callers pass the title and text already translated.
    /// </summary>
    static void Announce(string title, string text, string button, string image, ExitData.Command command) =>
        App.EnqueueExitData(new ExitData(title, text, Locale.Text(button), image, command));
}
