/*
 * Checks how perks change a running game, which perks may be drawn together, and how they are
 * saved, loaded and displayed. Tests of effects start a game with chosen perks, or apply perks to
 * a running one, and then read the simulation's fields or the initiatives in the world. To show
 * that loading does not apply a perk a second time, they take a Snapshot, save, reload and compare
 * it with a new Snapshot. The other tests only boot, and call the perk lists and selectors
 * directly.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Game.Tests;

public class PerkTests
{
    /// <summary>
    /// Multiplying comes first: 2 * 3 + 0.5 = 6.5, where adding first would give 7.5. For the
    /// whole-number field, 7 * 1.5 - 2.9 = 7.6 ends as 8. The third multiply key has no value of
    /// its own, so the currency stays at 10. The unknown flag and the increment of a flag must not
    /// stop the other entries from being applied.
    /// </summary>
    [Fact]
    public void A_perk_multiplies_before_it_adds_and_ignores_fields_that_do_not_fit()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var global = game.Global;
        global.nat_soldier_train_time = 7;
        global.pr_mod = 2;
        global.dollar_currency = 10;
        var perk = new Perk
        {
            ident = 900,
            bool_enable = ["no_such_flag", "no_remote_forts"],
            multiply_key = ["nat_soldier_train_time", "pr_mod", "dollar_currency"],
            multiply_value = [1.5f, 3],
            increment_key = ["no_remote_forts", "nat_soldier_train_time", "pr_mod"],
            increment_value = [1, -2.9f, 0.5f],
        };

        perk.ApplyWhileInGame(global, game.World);
        // The second call must change nothing, since the world already has perk 900 enabled.
        // Otherwise pr_mod would go on from 6.5 to 20.
        perk.ApplyWhileInGame(global, game.World);

        Assert.Equal((8, 6.5f, 10), (global.nat_soldier_train_time, global.pr_mod, global.dollar_currency));
        Assert.True(global.no_remote_forts && game.World.perks.IsEnabled(900));
    }

    [Theory]
    [InlineData(PerkType.PLAYER_MINOR)]
    [InlineData(PerkType.PLAYER_MAJOR)]
    [InlineData(PerkType.REBEL)]
    [InlineData(PerkType.MAP_MINOR)]
    [InlineData(PerkType.MAP_MAJOR)]
    public void A_game_with_all_perks_of_a_type_runs_and_loading_does_not_apply_them_again(PerkType kind)
    {
        using var game = TestGame.Start(
            Launcher.FloodPlains,
            configure: launch => launch.perks.AddRange(Perk.All.Where(perk => perk.perktype == kind))
        );
        // The snapshot is taken after the turns and directly before saving, so any difference
        // after the reload comes from saving or loading.
        var before = Snapshot(game.PlayTurns(3));
        Assert.True(game.QuickSave());

        Assert.Equal(before, Snapshot(game.Reload()));
        // Playing on shows that the loaded game still runs with these perks, not only that it
        // looks the same.
        game.PlayTurns(2);
    }

    [Fact]
    public void A_region_has_the_oil_and_the_restrictions_that_its_features_describe()
    {
        string[] features = ["Oil Fields", "Weapons Ban", "Holy Ground"];
        using var game = TestGame.Start(
            Launcher.FloodPlains,
            configure: launch => launch.perks.AddRange(Perk.All.Where(perk => features.Contains(perk.title)))
        );

        Assert.Equal(3, game.World.zones.Count(zone => zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick)));
        Assert.All(
            ["local_militia", "local_police_recruitment", "local_police_expansion", "garrisons"],
            banned => Assert.True(game.World.techs.lookup[banned].padlock)
        );
    }

    /// <summary>
    /// There is always one candidate more than the number drawn. With one clashing title, two
    /// candidates compete for one place and the mode or difficulty bars the clashing one. With two
    /// titles, three candidates compete for two places and the pair excludes each other. Either way
    /// the harmless perk has to be among those drawn.
    /// </summary>
    [Theory]
    [InlineData("coop", Difficulty.Normal, "Blood Feud")]
    [InlineData("coop", Difficulty.MegaBrutal, "Weapons Ban")]
    [InlineData("campaign", Difficulty.MegaBrutal, "Weapons Ban")]
    [InlineData("coop", Difficulty.Normal, "Weapons Ban", "Demanding Public")]
    [InlineData("challenge", Difficulty.Brutal, "Weapons Ban", "Demanding Public")]
    public void A_region_has_no_feature_that_its_other_rules_contradict(
        string mode,
        int difficulty,
        params string[] clash
    )
    {
        using var game = TestGame.Boot();
        // One of the others is barred, so this one is always needed to get enough features.
        const string harmless = "Builders' Guilds";
        var campaign = new Campaign("", difficulty);

        // The seed matters only to the challenge selector. For a campaign the loop simply repeats
        // the draw 50 times with the same campaign.
        for (int seed = 0; seed < 50; seed++)
            Assert.Contains(Draw(seed), perk => perk.title == harmless);

        IEnumerable<Perk> Draw(int seed)
        {
            // Each draw gets a list of its own, so nothing a selector does to it can reach the
            // next draw.
            List<Perk> features = [.. Perk.All.Where(perk => perk.title == harmless || clash.Contains(perk.title))];
            return mode == "campaign"
                ? campaign.perkSelector.PickRandomPerks(PerkType.MAP_MINOR, [], clash.Length, features)
                : new ChallengePerkSelector([]).SelectPerks(
                    features,
                    clash.Length,
                    new Rand(seed),
                    isCoop: mode == "coop",
                    difficulty
                );
        }
    }

    /// <summary>
    /// The same partner and challenge are set in every case, so the cases differ only in the perk
    /// and the initiative. The initiative has to be missing from the world altogether, not merely
    /// locked, which is why Find must return null.
    /// </summary>
    [Theory]
    [InlineData("Blood Feud", "peace_envoys")]
    [InlineData("Fixed Mandate", "security_contractors")]
    [InlineData("Forgotten War", "manage_expectations")]
    [InlineData("Driving School", "fire_support")]
    public void A_region_does_not_sell_an_initiative_that_can_have_no_effect_there(string perkTitle, string initiative)
    {
        using var game = TestGame.Start(
            Launcher.FloodPlains,
            configure: launch =>
            {
                launch.partner = Partner.TankCommander;
                launch.challenge = new Challenge(1, Difficulty.Normal, false);
                launch.perks.AddRange(Perk.All.Where(perk => perk.title == perkTitle));
            }
        );

        Assert.Null(game.World.techs.Find(initiative));
    }

    /// <summary>
    /// With the billets acquired, one simulation step takes 0.9 from the timer, from 100 to 99.1.
    /// The timer is set just before the step so that nothing else has run it down.
    /// </summary>
    [Fact]
    public void Coalition_soldiers_stay_longer_at_a_derrick_with_billets()
    {
        using var game = TestGame.Start(Launcher.BlackGold);
        var well = game.World.zones.First(zone => zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick));
        var guard = game.Place<IntSoldier>(well, IntSoldier.Template);
        game.World.techs.Acquire(game.World.techs.lookup["oil_billets"], isFree: true);
        guard.withdraw_timer = 100;

        guard.OnSimulate(game.Global, game.World, well);

        Assert.Equal(99.1f, guard.withdraw_timer, 0.001f);
    }

    [Fact]
    public void A_perk_gained_in_play_changes_prices_at_once_and_not_again_at_a_load()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var roads = game.World.techs.lookup["main_roads_1"];
        // The price must be read before the perks are applied, because they change this same
        // object in place.
        float listed = roads.dollar_cost_to_do;

        foreach (var perk in Perk.All.Where(ChangesInitiatives))
            perk.ApplyWhileInGame(game.Global, game.World);

        // The price is multiplied before the surcharge is added: a listed price of 10 would become
        // 5 + 14 = 19.
        Assert.Equal(5 + 1.4f * listed, roads.dollar_cost_to_do);
        var before = Snapshot(game);
        Assert.True(game.QuickSave());
        Assert.Equal(before, Snapshot(game.Reload()));

        // Besides the perks on road prices, this picks those that enable edu_removes_corruption.
        // Snapshot records each unapplied initiative's corruption change as well as its price, so
        // a second application of either kind would show.
        static bool ChangesInitiatives(Perk perk) =>
            perk.tech_category.Contains(Category.main_roads) || perk.bool_enable.Contains("edu_removes_corruption");
    }

    /// <summary>
    /// Both contexts have to enter the same chapter before the list is written or read. Loading
    /// fills the list that is passed in, and the two perks left out must not leave gaps or empty
    /// entries there.
    /// </summary>
    [Fact]
    public void A_saved_list_leaves_out_custom_and_unknown_perks()
    {
        using var game = TestGame.Boot();
        const SerializationVersion version = (SerializationVersion)Constants.DovrexVersion;
        using var save = new SaveContext(version);
        save.Chapter("perks");
        List<Perk> loaded = [];

        Perk.Serialize(
            save,
            version,
            Phase.Saving,
            [new() { ident = 1, isCustom = true }, new() { ident = 9999 }, Perk.All[4]]
        );
        using var load = new LoadContext(save.ToBytes());
        load.Chapter("perks");
        Perk.Serialize(load, version, Phase.Loading, loaded);

        Assert.Equal([Perk.All[4]], loaded);
    }

    [Fact]
    public void A_perk_of_a_scenario_shows_only_pictures_of_the_scenario_or_of_the_game()
    {
        using var game = TestGame.Boot();
        var scenario = Scenario.CreateNew("scenario", root: Application.DataFolder);
        string own = Path.Combine(Directory.CreateDirectory(scenario.GetImagesDirectory()).FullName, "own.png");
        string secret = Path.Combine(Application.DataFolder, "secret.png");
        // Both files really exist, so the absolute path to secret.png comes back empty because of
        // where it lies and not because the file is missing.
        Array.ForEach([own, secret], file => File.WriteAllText(file, ""));
        scenario.overview.perks.Add(
            new()
            {
                icon = "own.png",
                iconOverlay = "../../secret.png",
                iconCorner = secret,
            }
        );
        scenario.overview.perks.Add(new() { icon = Perk.All[0].tech_icon });

        var (first, second) = (Perk.CreateCustomPerk(scenario, 0), Perk.CreateCustomPerk(scenario, 1));

        Assert.Equal((own, "", ""), (first.tech_icon, first.tech_overlay, first.tech_corner));
        // A picture that belongs to a perk of the game keeps its name instead of being looked up
        // in the scenario's folder. The ident is counted up from int.MinValue, so the perk at
        // index 1 gets int.MinValue + 1.
        Assert.Equal((Perk.All[0].tech_icon, int.MinValue + 1), (second.tech_icon, second.ident));
    }

    /// <summary>
    /// The family passed as the last argument shares one slot, while every other enabled perk of
    /// the type has its own, hence others + 1. Slots of undiscovered perks hold no Perk, so OfType
    /// leaves just the one that was played. Taking the last perk of the family shows that the slot
    /// presents the played member and not simply the first.
    /// </summary>
    [Fact]
    public void Playing_one_perk_of_a_family_marks_the_whole_family_as_discovered()
    {
        using var game = TestGame.Boot();
        var played = Perk.All.Last(perk => perk.family == "significantconcern");
        int others = Perk.All.Count(perk =>
            perk is { perktype: PerkType.MAP_MINOR, disable: false } && perk.family != played.family
        );
        Campaign.AddDiscoveredPerk(played);

        var slots = Perk.GetPlayedPerks(sortByType: true, [PerkType.MAP_MINOR], [played.family]);

        Assert.Equal(others + 1, slots.Count);
        Assert.Equal([played], slots.OfType<Perk>());
    }

    [Fact]
    public void The_overview_lists_the_perks_of_a_challenge_and_then_its_advisers()
    {
        using var game = TestGame.Start(
            Launcher.FloodPlains,
            configure: launch =>
            {
                launch.challenge = new Challenge(1, Difficulty.Normal, false) { region_name = "Test Valley" };
                launch.perks.AddRange(Perk.All[..2]);
                launch.staff.Add(Staff.Pilot);
            }
        );
        var window = game.WithClockStopped().World.gameView.commandWindow;

        window.Open();
        game.PlayFrames(40);

        // Two perks and one adviser were chosen, and the list holds one cell more than these
        // three.
        Assert.Equal(4, window.buff.GetNumberOfCells());
        Assert.Contains(window.buff.GetAllInChildren<Label>(), label => label.Text.Contains(Perk.All[1].title));
    }

    /// <summary>
    /// Collects as text whatever the perks can have changed: their titles, the simulation fields
    /// they name, the initiatives and the unlocked abilities. Fields are read by reflection, and a
    /// name without a public field yields an empty value instead of an error. An applied initiative
    /// is listed by its ident alone, so its price is not compared.
    /// </summary>
    static string[] Snapshot(TestGame game) =>
        [
            .. game.World.perks.perks.Select(perk => perk.title),
            .. game
                .World.perks.perks.SelectMany(perk =>
                    perk.multiply_key.Concat(perk.increment_key).Concat(perk.bool_enable)
                )
                .Select(name => $"{name} {typeof(WorldSimulation).GetField(name)?.GetValue(game.Global)}"),
            .. game.World.techs.lookup.Values.Select(tech =>
                tech.is_applied
                    ? tech.ident
                    : $"{tech.ident} {tech.dollar_cost_to_do} {tech.base_corruption_change} {tech.padlock}"
            ),
            .. game.World.abilities.abilities.Select(ability => $"{ability.type} {string.Join(',', ability.unlocked)}"),
        ];
}
