namespace vantor.game;

/// <summary>
/// Unlocks an achievement if all zones with oil derricks are stable at the same time in the first four years of the
/// game.
/// </summary>
public class BlackGoldOilFlowAchievementController(WorldController world)
{
    const int MAX_YEAR = 4;

    bool hasUnlockedOrExpired;

    public void CheckForAchievementUnlock()
    {
        if (hasUnlockedOrExpired)
            return;
        var (start, now) = (world.simulator.visualStartDate, world.simulator.GetDate());
        if ((now.year, now.month).CompareTo((start.year + MAX_YEAR, start.month)) >= 0)
        {
            hasUnlockedOrExpired = true;
            return;
        }

        var derricks = world.tokens.GetTokens<GenericBuildingToken>(building =>
            building.info.buildingType == GenericBuildingToken.Type.OilDerrick
        );
        if (derricks.Count == 0 || derricks.Exists(derrick => derrick.zone?.simulation.stability < 1))
            return;
        Log.Info("We're unlocking the achievement!");
        world.achievements.Unlock(Achievement.the_oil_must_flow);
        hasUnlockedOrExpired = true;
    }
}
