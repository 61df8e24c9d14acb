/*
 * Compares the funds and reputation in the simulation with those seen at the previous call of
 * CheckForCheating. A jump that reaches its limit sets a flag, tells the other player and is sent
 * to the analytics. The flags are never cleared here, so each kind is reported at most once.
 */
namespace vantor.game;

/// <summary>
/// Detects sudden increases of money or reputation in the player's own region that the rules do not allow.
/// </summary>
public class MultiplayerCheatDetector(WorldController3d worldController)
{
    const float SuspiciousIncome = 180;
    const float SuspiciousAcclaim = 150;

    /// <summary>Here <c>newFunds</c> is the suspicious increase, not the total.</summary>
    public (bool isCheating, float newFunds) cheatDollars;
    /// <summary>
    /// Unlike the funds, newReputation is the total, not the increase.
    /// </summary>
    public (bool isCheating, float newReputation) cheatReputation;

    float previousFunds;
    float previousReputation = 80;

    public bool AnyCheatDetected => cheatDollars.isCheating || cheatReputation.isCheating;

    public void CheckForCheating()
    {
        var global = worldController.simulation;
        // Gifts do not count: from 100 to 300 with a gift of 50 is a rise of 150, below the limit.
        float rise = global.dollar_currency - global.gifted_amount_diff - previousFunds;
        // The total itself must have grown, because a negative gift difference could raise the
        // result without any new money.
        if (global.dollar_currency > previousFunds && rise >= SuspiciousIncome && !cheatDollars.isCheating)
        {
            cheatDollars = (true, rise);
            Report("modified_dollars", rise);
        }
        previousFunds = global.dollar_currency;
        // Reset so that the same gift is not subtracted again at the next call.
        global.gifted_amount_diff = 0;

        // With the initial value of 80, the first call reacts to a reputation of 230 or more.
        if (global.authority >= previousReputation + SuspiciousAcclaim && !cheatReputation.isCheating)
        {
            cheatReputation = (true, global.authority);
            Report("modified_reputation", global.authority);
        }
        previousReputation = global.authority;
    }

    void Report(string kind, float amount)
    {
        var network = worldController.multiplayerController.network;
        network.SendImmediateProperty(VantorPacket.Target.Player, nameof(OpponentWorldInfo.opponentCheated), true);
        // The other player is told even if there is no local player to name in the analytics.
        if (network.GetLocalPlayer() is { } player)
            Analytics.Kibana(
                "multiplayer_cheat",
                [
                    kind,
                    worldController.launchdata.IsCoop ? "COOP" : "VS",
                    $"{player.steamID}",
                    player.playerDisplayName,
                ],
                [(int)amount]
            );
    }
}
