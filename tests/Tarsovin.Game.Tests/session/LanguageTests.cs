/*
 * Switches the language before, during and after the start of a game and checks that the texts
 * follow while the course of the game stays the same. The current language is shared by the whole
 * program, so a switch also reaches windows and worlds that already exist. Where an expected text
 * comes from Locale.Text, it has to be fetched after the switch. Play gives comparable results for
 * two languages, and StillEnglish gathers labels that were missed.
 */
using static com.vantorstudios.foundation.MetaVariables;
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Game.Tests;

public class LanguageTests
{
    [Fact]
    public void A_seed_gives_the_same_game_in_two_languages_and_a_save_can_be_loaded_in_both()
    {
        var english = Play(Locale.EN, game => { });
        var german = Play(
            Locale.DE,
            game =>
            {
                int turn = game.Turn;
                Assert.True(game.QuickSave());
                // The save is written in German and loaded in Japanese. Three turns after the
                // saved one shows that the game went on from there and did not begin anew.
                Locale.SwitchLanguage(Locale.JA);
                Assert.Equal(turn + 3, game.Reload().PlayTurns(3).Turn);
            }
        );

        // The numbers are compared exactly, so even a small difference in the course of the two
        // games would show.
        Assert.Equal(english, german);
    }

    [Fact]
    public void A_scenario_has_the_same_tags_in_the_store_whatever_its_author_speaks()
    {
        using var game = TestGame.Boot();
        // DA is Dari here, not Danish, as the zone name in a later test shows. The tags still have
        // to be English.
        Locale.SwitchLanguage(Locale.DA);

        var scenario = new Scenario(new MetaVariables { category = ScenarioCategory.Type.Comedy }, null);

        Assert.Equal(["Comedy", "English"], scenario.GetTags());
    }

    [Fact]
    public void The_clock_puts_the_year_first_where_the_language_does()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var clock = game.World.gameView.clock;

        // The query is lazy: each language is switched on, and the clock redrawn, just before its
        // text is read.
        Assert.Equal(
            ["Apr 2002", "2002年4月", "2002年4月", "2002年4月", "2002년 4월"],
            new[] { Locale.EN, Locale.JA, Locale.ZH_HANS, Locale.ZH_HANT, Locale.KO }.Select(language =>
            {
                Locale.SwitchLanguage(language);
                clock.ReloadGui();
                return clock.dayText.Text;
            })
        );
    }

    [Fact]
    public void A_language_chosen_in_a_game_shows_in_its_windows_in_the_menu_and_after_a_restart()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(40);
        var player = new MenuPlayer(game.Host);
        new MapPlayer(game.Driver).AwaitClearView();
        game.World.gameView.clock.OnPause();
        // Makes sure that the game starts out in English, or finding no English later would mean
        // little.
        Assert.True(MenuPlayer.Sees("Reputation"));
        game.World.gameView.settings.Open();
        player.Settle();

        Locale.SwitchLanguage(Locale.RU);
        player.Press(Key.Escape);
        // A label counts as missed if translating its text would still change it. The findings are
        // collected at each stop and judged at the end, so a failure lists them together.
        var left = StillEnglish();
        // Each inner array is a path of clicks that starts from the map; Escape leads back before
        // the next one.
        foreach (
            string[] clicks in (string[][])
                [
                    ["Operation", "Overview", "Civilian"],
                    ["Region"],
                ]
        )
        {
            foreach (string caption in clicks)
            {
                player.Click(caption);
                left.AddRange(StillEnglish());
            }
            player.Press(Key.Escape);
        }
        player.OpenMenu();
        left.AddRange(StillEnglish());

        Assert.True(left.Count == 0, string.Join("\n", left.Distinct()));
        game.Restart();
        Assert.Equal(Locale.RU, Locale.CurrentLanguage);
    }

    [Fact]
    public void Tactics_the_news_and_the_sign_in_button_follow_the_language_while_they_are_on_show()
    {
        using var game = TestGame.Boot();
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        game.PlayTurns(1);

        // The display already exists at this point and is not asked to redraw, so its texts have
        // to change by themselves.
        Locale.SwitchLanguage(Locale.DE);

        var hud = game.World.gameView;
        Assert.StartsWith(
            Locale.Text(campaign.gauntlets[0].perks[0].title),
            hud.perkBox?.activePerkIcons[0].toolTip?.tooltip_Text
        );
        Assert.Equal(Locale.Text("Gain Supporters to Stabilise the region"), hud.newsTicker.text.Text);

        new MenuPlayer(game.Host).OpenMenu().Click(Locale.Text("Settings"));
        // This second switch happens while the settings are open in the menu, which tests the
        // button in place.
        Locale.SwitchLanguage(Locale.FR);
        Assert.True(MenuPlayer.Sees(Locale.Text("Sign in")));
    }

    [Fact]
    public void A_game_begun_in_another_language_names_concerns_and_its_project_in_the_present_one()
    {
        using var game = TestGame.Boot();
        Locale.SwitchLanguage(Locale.DE);
        game.Launch(new LaunchData(Launcher.AzureDam));
        var world = game.World;
        var zone = world.zones[0];
        zone.actions.active_priority = zone.actions.priority_health;
        var dam = Assert.Single(world.tokens.GetTokens<Infrastructure>());

        // The concern and the project were set up in German. If their finished texts had been
        // stored then, they would still be German after this switch.
        Locale.SwitchLanguage(Locale.EN);

        Assert.Contains("Concern (Health)", ZoneHoverTexts.Stability(zone));
        Assert.StartsWith("Start construction", Locale.Text(dam.popupPreBuild));
    }

    [Fact]
    public void Tank_units_and_renamed_abilities_follow_the_language()
    {
        using var game = TestGame.Boot();
        Locale.SwitchLanguage(Locale.DE);
        game.Launch(new LaunchData(Launcher.FloodPlains) { partner = Partner.TankCommander });
        var (world, abilities) = (game.World, game.World.abilities);
        abilities.LoadRequestAbilities();
        foreach (
            var (scenario, ability) in new[]
            {
                (OfficialScenario.FlyingFortress, AbilityType.Drone),
                (OfficialScenario.CovertOps, AbilityType.Fort),
                (OfficialScenario.None, AbilityType.RequestAirstrike),
            }
        )
        {
            // The scenario is replaced before the two unlocks, so the three abilities are unlocked
            // under different ones. None stays in force after the loop.
            world.launchdata.scenario = new Scenario(new MetaVariables { officialScenario = scenario }, null);
            abilities.Unlock(ability, SubAbilityType.active);
            abilities.Unlock(ability, SubAbilityType.passive);
        }

        Locale.SwitchLanguage(Locale.EN);

        Assert.Equal(
            ["SUPPORT HELO", "SENTRY TURRET", "REQUEST"],
            abilities.buttons.Select(button => button.abilityName.Text)
        );
        string[] tanks = ["deploy_us_soldiers_1", "deploy_national_soldiers_1"];
        Assert.All(tanks, ident => Assert.Contains("Tank unit", Locale.Text(world.techs.lookup[ident].flavour)));
    }

    [Fact]
    public void In_Dari_a_zone_has_the_same_name_in_tooltips_and_in_decisions()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var decisions = game.World.gameDecisions;
        // Looked up by its English name before the switch; Single fails if no zone or more than
        // one has it.
        var zone = game.World.zones.Single(zone => zone.simulation.real_zone_name == "Do Ab");

        Locale.SwitchLanguage(Locale.DA);

        const string Name = "دو آب";
        Assert.StartsWith($"<b>{Name}</b>", ZoneHoverTexts.Summary(zone));
        // The placeholder {zone} is filled from this context, so it has to be set before the text
        // is asked for.
        decisions.SetZoneContext(zone);
        Assert.Equal(Name, decisions.Text("{zone}"));
    }

    // News items that were stored before the language was changed are not translated again.
    static List<string> StillEnglish() =>
        [
            .. Scenes
                .FindAll<Label>()
                .Where(label => !label.Path.Contains("News") && Locale.Text(label.Text) != label.Text)
                .Select(label => $"{label.Path}: {label.Text}"),
        ];

    /// <summary>
    /// Plays up to turn 200 with fixed seeds for the game and the plan, so that the language is the
    /// only difference between two calls.
    /// </summary>
    static (int turn, float reputation, float stability, float money) Play(Language language, Action<TestGame> then)
    {
        using var game = TestGame.Boot(seed: 4);
        Locale.SwitchLanguage(language);
        var automatic = new AutomaticGame(game.Driver, new GamePlan(Launcher.FloodPlains, Seed: 4) { LastTurn = 200 });
        automatic.Begin();
        automatic.PlayOn();
        var region = game.World.simulation;
        // Read before the callback runs, so saving, reloading and playing on cannot change the
        // values that are compared.
        var result = (game.Turn, region.authority, region.stability, region.dollar_currency);
        then(game);
        return result;
    }
}
