/*
 * Overwrites files of a copied sample scenario with huge, negative and non-numeric values, plays
 * thirty turns and inspects the world that results. The copy comes before the local function
 * Write, and the launch comes last because it reads the finished folder.
 */
namespace Tarsovin.Game.Tests;

/// <summary>Anybody can publish a scenario, so its numbers must not be able to break the game.</summary>
public class ExtremeScenarioTests
{
    [Fact]
    public void Extreme_initiatives_and_zones_of_a_scenario_neither_freeze_the_game_nor_make_its_values_infinite()
    {
        using var game = TestGame.Boot();
        string folder = Path.Combine(Application.DataFolder, "extreme");
        ScenarioFolder.CopySample(folder);
        Write("meta.json", """{ "hasInitiativeLab": true, "hasZoneLab": true, "hasCivilianLab": true }""");
        Write("overview.json", """{ "scenario_map_selection": 1 }""");
        Write("civilian.json", """{ "auth_loss_corruption_mod": -100 }""");
        Write(
            "zones.json",
            """{ "zones": [{ "taliban_bias": 1e6 }, { "taliban_bias": -1e6, "gov_support_perc": 9 }] }"""
        );
        // The values sit at the edges of their types. 2000000000 fits an int, but twice that does
        // not; 1e38 fits a float, but four of them exceed its maximum of about 3.4e38; and -1e99
        // is beyond a float from the start.
        Write(
            "techs.csv",
            """
            "ident","preevolve","global_gov_perception_max","nat_manpower_change","base_corruption_change","pr_mod_change"
            "army","true","1e38","2000000000","NaN","0"
            "doubt","true","0","0","0","-1e99"
            """
        );
        Write(
            "actions.csv",
            """
            "ident","parent_tech","action_family","cost_to_build","local_gov_perception_change","local_road_network_change"
            "wells","army","wells","0.1","1e38","1e38"
            """
        );

        game.Launch(new LaunchData(ScenarioLoader.Read(folder).GetValue())).Driver.PlaceHeadquarters();
        game.PlayTurns(30);

        GameChecks.ReportNonFiniteValues(game.World);
        // Two billion of manpower must still yield somebody to deploy, but not a list that takes
        // forever to fill.
        Assert.InRange(game.World.deployment.trainees.Count, 1, 1000);
        // Without a completed "army" action, the check for finite values would not cover the
        // effects of actions.csv.
        Assert.True(game.World.techs.lookup["army"].num_actions_completed > 0);

        void Write(string file, string text) => File.WriteAllText(Path.Combine(folder, file), text);
    }
}
