/*
 * Holds the content checks to account from two sides: the real sheets, scripts and templates must
 * give no faults, and data that is broken on purpose must give the expected one. A breaking test
 * takes sheets or source text, spoils them in memory and passes them to the static FaultsOf of one
 * check, so no content on disk changes. The source snippets are only text for the checks to parse
 * and are never compiled. Every test case gets its own booted headless host, since xUnit creates a
 * new instance of the class for each case.
 */
using vantor.game;
using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace Tarsovin.Tools.Tests;

/// <summary>
/// Some broken rows show up only through another row. For example, taking water_supplies away from
/// BANKER and limiting cisterns to KHOST leaves both rows valid by themselves, but BANKER on KHOST
/// can then no longer get to cisterns.
/// </summary>
public sealed class ContentCheckTests : IDisposable
{
    /// <summary>Errors in the sheets, by the message that the check must report.</summary>
    static readonly Dictionary<string, Action<RuleSheets>> BrokenSheets = new()
    {
        ["initiative cisterns: names the unknown initiative 'wells'"] = it =>
            Tech(it, "cisterns").required_initiatives_and = ["wells"],
        ["initiative cisterns: names the unknown picture"] = it => Tech(it, "cisterns").tech_icon = "techicons/none",
        ["initiative cisterns: names the unknown map 'MOON'"] = it => Tech(it, "cisterns").level = ["!moon"],
        ["initiative cisterns: does not sit beside water_supplies"] = it => Tech(it, "cisterns").grid_location = 0,
        ["initiative cisterns: no game loads it"] = it => Tech(it, "cisterns").level = ["!KHOST", "!HERAT"],
        ["shares its cell with"] = it => Tech(it, "cisterns").grid_location = Tech(it, "midwives").grid_location,
        ["initiative cisterns: cannot be reached (KHOST, BANKER"] = it =>
            (Tech(it, "water_supplies").partner, Tech(it, "cisterns").level) = (["!BANKER"], ["KHOST"]),
        ["initiative cisterns: cannot be reached (FLOODPLAINS, CIVILSERVANT, campaign, perk 1)"] = it =>
            it.Perks[0].force_disable_initiative = ["water_supplies"],
        ["initiative strategic_communications: changes nothing"] = it =>
            Tech(it, "strategic_communications").pr_mod_change = 0,
        ["sets soldier_unit_strength_mult_change, which no rule reads"] = it =>
            it.Initiatives[0].soldier_unit_strength_mult_change = 1,
        ["names the unknown initiative 'polio_eradication'"] = it => Tech(it, "polio_eradication").ident = "polio",
        ["names the unknown initiative 'highways_1'"] = it => Tech(it, "highways_1").ident = "motorways",
        ["action village_wells: does not require its parent_tech"] = it => it.Actions[0].techs_required = [],
        ["action village_wells: suits no zone"] = it => it.Actions[0].tag_have_all = ["desert", "forest"],
        ["concern Electric: has no full answer in a Urban zone"] = it =>
            it.Actions.FindAll(row => row.priority_type == Sector.Electric)
                .ForEach(row => row.core_zone_have_not = [CoreZoneType.Urban]),
        ["perk 1: names the unknown number 'dollars'"] = it => it.Perks[0].increment_key = ["dollars"],
        ["perk 1: names the unknown flag 'dollar_currency'"] = it => it.Perks[0].bool_enable = ["dollar_currency"],
        ["perk 1: changes nothing"] = it => it.Perks[0].increment_value = [0],
        ["perk 1: blocks perk 2, which does not block it"] = it => it.Perks[0].perk_block = ["2"],
        ["Perk.ExtraLife: names the unknown perk"] = it => it.Perks.RemoveAll(row => row.ident == Perk.ExtraLife),
        ["campaign: needs the stages 1 to 5"] = it => it.Stages.RemoveAt(2),
        ["campaign: needs at least 4 perks of type REBEL"] = it =>
            it.Perks.RemoveAll(row => row.perktype == PerkType.REBEL),
    };

    readonly HeadlessHost host = new();

    /// <summary>
    /// The host exists before this body runs, because field initialisers come first, and App.Boot
    /// relies on that order.
    /// </summary>
    public ContentCheckTests()
    {
        EngineLog.PrintFrom = null;
        App.Boot();
    }

    /// <summary>
    /// Only the keys go to the theory, because xUnit can show a string as the name of a case but
    /// not a delegate. The test looks the delegate up again by its key.
    /// </summary>
    public static TheoryData<string> Complaints => [.. BrokenSheets.Keys];

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_sheets_scripts_and_templates_agree_with_the_code() =>
        Assert.Empty(
            new ICheck[]
            {
                new SheetCheck(),
                new ReachabilityCheck(),
                new ScenarioCheck(),
                new ScriptNameCheck(),
                new ScriptShapeCheck(),
                new TemplateCheck(),
            }.SelectMany(check => check.Faults())
        );

    [Theory]
    [MemberData(nameof(Complaints))]
    public void A_broken_row_is_reported(string complaint)
    {
        // The delegates change rows in place, so each case needs sheets of its own.
        var sheets = new RuleSheets();
        BrokenSheets[complaint](sheets);

        // A key may be just a part of the message, such as "shares its cell with", and further
        // faults from the same break are accepted.
        Assert.Contains(SheetCheck.FaultsOf(sheets, GameSource.All), fault => fault.Contains(complaint));
    }

    [Fact]
    public void Misspelt_names_in_code_are_reported()
    {
        const string Code = """
            const string Tip = "tank_squish";
            if (EventFired("no_event") && DecisionOption(nameof(subprime_collapse), "no_option") > 0)
                world.gameEvents.Trigger(IsLate(turn, 3) ? Tip : "vip_active", Zone("Alpha"));
            """;

        string[] faults = [.. ScriptNameCheck.FaultsOf([new GameSource("Typo.cs", Code)])];

        // The faults come in the order of the check and not of the text, where 'no_event' stands
        // first. 'tank_squish' is found through the constant Tip in one branch of the conditional,
        // while 'vip_active' in the other branch is a known name. A fault for Typo.cs without
        // "unknown " would make the index fail, and so the test.
        Assert.Equal(
            ["decision 'subprime_collapse'", "option 'no_option'", "event 'no_event'", "trigger 'tank_squish'"],
            faults.Where(fault => fault.StartsWith("Typo.cs")).Select(fault => fault.Split("unknown ")[1])
        );
    }

    [Fact]
    public void A_script_that_the_catalogue_leaves_out_is_reported()
    {
        var catalogue = GameSource.All.Single(source => source.Name.EndsWith("GameEvents.Catalogue.cs"));
        // The copy keeps its name because the fault starts with it. If the catalogue no longer
        // contained "dam_intro," with its comma, Replace would change nothing and the test would
        // fail.
        var shortened = new GameSource(catalogue.Name, catalogue.Code.Replace("dam_intro,", ""));

        Assert.Contains(
            $"{catalogue.Name}: does not list the script 'dam_intro', which therefore never comes.",
            ScriptNameCheck.FaultsOf([shortened])
        );
    }

    [Theory]
    [InlineData("int cost = Rand.Int(1, 3);")]
    [InlineData("var place = here;")]
    [InlineData("global.dollar_currency += 1;")]
    [InlineData("if (IsWarOver) return null;")]
    [InlineData("if (IsWarOver && condition_local) return true;")]
    public void Code_that_runs_in_every_call_of_a_script_may_only_compute_plain_values(string statement)
    {
        // Builds a script with one statement in either of two places: ahead of the conditions,
        // where it runs in every call, or behind the outcome guard, where it runs only when the
        // outcome is due. The same statement must give one fault in the first place and none in
        // the second. Reading global.gameturn into a local is a plain value and is allowed ahead
        // of the conditions.
        static IEnumerable<string> FaultsOf(string before, string after) =>
            ScriptShapeCheck.FaultsOf([
                new GameSource(
                    "Tarsovin.Game/content/New.cs",
                    $"class GameEvents {{ bool? rain() {{ {before} if (condition_global) return true; if (!outcome) return null; {after} return null; }} }}"
                ),
            ]);

        Assert.EndsWith(statement, Assert.Single(FaultsOf(before: statement, after: "")));
        Assert.Empty(FaultsOf(before: "int turn = global.gameturn;", after: statement));
    }

    [Fact]
    public void A_message_that_nothing_receives_is_reported()
    {
        // ReceiveMoney is a proper receiver and gives no fault. Tell passes its parameter on to
        // SendProperty, so the check has to follow the name from the call of Tell, and reports
        // ReceiveDrone as a PROPERTY.
        const string Code = """
            class Trial(SteamNetworkManager network)
            {
                void Tell(string field) => network.SendProperty(default, field, 1);
                void Go()
                {
                    network.SendMethod(default, nameof(MultiplayerInteractor.ReceiveMoney), 1f, false);
                    network.SendMethod(default, nameof(MultiplayerInteractor.SendMoney), 1f);
                    Tell(nameof(MultiplayerInteractor.ReceiveDrone));
                }
            }
            """;

        Assert.Equal(
            [
                "New.cs: sends 'SendMoney', but nothing of that name is marked [NetworkReceiver(METHOD)].",
                "New.cs: sends 'ReceiveDrone', but nothing of that name is marked [NetworkReceiver(PROPERTY)].",
            ],
            MessageCheck.FaultsOf(new GameSource("New.cs", Code))
        );
    }

    [Fact]
    public void A_script_that_can_never_run_is_reported_and_so_is_an_unnecessary_exception()
    {
        // The row must lose its ability and perk in every tree, because one tree that still grants
        // them would keep them reachable.
        RuleSheets[] trees = [new(), .. MatchRules.Sheets(), .. ScenarioCheck.Sheets()];
        foreach (var row in trees.SelectMany(tree => tree.Initiatives).Where(row => row.ident == "aid_builders"))
            (row.enable_aa, row.unlock_perk) = (default, "");
        // Setting a switch to true counts as an occurrence, which makes the exception for
        // taliban_walk_out unnecessary. Setting devaidbuilder_passive to false does not count, so
        // it is still reported.
        const string Code = "global.taliban_walk_out = true; global.devaidbuilder_passive = false;";

        Assert.Equal(
            [
                "switch devaidbuilder_passive: never occurs in any game",
                "ability DevAidBuilder: never occurs in any game",
                "switch taliban_walk_out: is listed as an exception, but occurs in games",
            ],
            ReachabilityCheck.FaultsOf(trees, [.. GameSource.All, new("Tarsovin.Game/More.cs", Code)])
        );
    }

    /// <summary>
    /// Returns the row itself and not a copy, so that callers can break it by assignment. Single
    /// throws if the ident is missing or occurs twice.
    /// </summary>
    static Tech Tech(RuleSheets sheets, string ident) => sheets.Initiatives.Single(row => row.ident == ident);
}
