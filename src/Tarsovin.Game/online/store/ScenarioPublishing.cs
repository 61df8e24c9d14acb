using System.Globalization;

namespace vantor.game;

/// <summary>Prepares a scenario for the store.</summary>
public static class ScenarioPublishing
{
    extension(Scenario)
    {
        /// <summary>Creates the store's record for a scenario that will be published.</summary>
        public static VantorUGC.ScenarioServerMeta CreateNewServerMeta(Scenario scenario, VantorUser user) =>
            new()
            {
                title = scenario.meta.title,
                description = scenario.meta.description,
                dateUpdated = Time.LocalNow.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture),
                author = user.username,
                tags = [.. scenario.GetTags()],
            };
    }
}
