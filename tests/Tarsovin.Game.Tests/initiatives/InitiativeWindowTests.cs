/*
 * Drives the initiatives window through mouse clicks and compares what it shows with the state of
 * TechCard and the simulation. The constructor leaves the window open on the civilian tab with
 * money to spend, and the helpers find a tile by its ident and click at its centre. Some tests
 * alter a tech before it is selected, because the card shows what it reads at that moment. Others
 * call OnSelect, DoIt or TryBuy directly, to check that the rules hold without the mouse as well.
 */
using System.Globalization;
using static com.vantorstudios.foundation.MetaVariables;

namespace Tarsovin.Game.Tests;

/// <summary>Uses the initiatives window with the mouse.</summary>
public sealed class InitiativeWindowTests : IDisposable
{
    readonly TestGame game = TestGame.Start(Launcher.FloodPlains);

    /// <summary>
    /// Runs before each test. The window must be fully open before the tab is clicked, hence the
    /// wait; tests of military initiatives change the tab themselves.
    /// </summary>
    public InitiativeWindowTests()
    {
        game.World.simulation.dollar_currency = 100;
        Screen.Open();
        game.PlayUntil(Screen.IsOpen);
        Click(Screen.tabCivilian);
    }

    CommandWindow Screen => game.World.gameView.commandWindow;
    TechCard Card => game.World.techs;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Buying_the_first_initiative_shows_its_neighbours_and_increases_prices()
    {
        var (root, water) = (TileOf("services_discussions"), TileOf("water_supplies"));
        // Both prices are read before the purchase, because buying raises inflation and with it
        // the later prices.
        int listed = Card.GetCostToDo(Card.lookup["water_supplies"]);
        int price = Card.GetCostToDo(Card.lookup["services_discussions"]);
        Assert.False(water.background.Node.Active);

        Click(root.rectTransform);
        ClickBuy();

        Assert.True(Card.IsApplied("services_discussions"));
        Assert.Equal(price, game.World.simulation.initiatives_money_spend);
        Assert.True(water.background.Node.Active);
        // The edges run parallel to the neighbours: the edge at an index leads to the neighbour at
        // the same index.
        Assert.True(root.edges[Array.IndexOf(root.neighbours, water)].Active);
        Assert.True(Card.GetCostToDo(Card.lookup["water_supplies"]) > listed);
    }

    [Fact]
    public void Each_of_several_quick_purchases_changes_the_inflation_by_the_displayed_amount()
    {
        // The order matters: water_supplies is hidden until services_discussions has been bought.
        string[] burst = ["services_discussions", "water_supplies", "school_regeneration", "core_health_care"];
        // No tile is selected yet, so the list is searched for among inactive widgets too.
        var effects = Assert.Single(Card.GetAllInChildren<EffectList>(includeInactive: true));
        foreach (string ident in burst)
        {
            Click(TileOf(ident).rectTransform);
            // The indicator shows whole numbers only.
            float promised = MathF.Truncate(Percent(Beside("Inflation rises")));
            // Read anew for each purchase, because the previous one has already moved the
            // indicator.
            float before = Percent(Screen.inflationIndicator.valueLabel?.Text);

            ClickBuy();

            Assert.Equal(before + promised, Percent(Screen.inflationIndicator.valueLabel?.Text));
        }

        // A figure is the label that follows its caption in the widget tree. If the caption is
        // missing, First throws and the test fails.
        string? Beside(string words) =>
            effects.GetAllInChildren<Label>().SkipWhile(label => label.Text != words).Skip(1).First().Text;
        // A missing text becomes an empty string, which Parse rejects, so it cannot pass as zero.
        static float Percent(string? figure) => float.Parse(figure?.TrimEnd('%') ?? "", CultureInfo.InvariantCulture);
    }

    [Fact]
    public void An_initiative_that_costs_reputation_says_so_before_it_is_bought()
    {
        var tile = TileOf("services_discussions");
        Card.lookup["services_discussions"].support_cost_to_do = 7;
        float before = game.Global.visualAuthority;

        Click(tile.rectTransform);
        Assert.True(MenuPlayer.Sees("Reputation falls") && MenuPlayer.Sees("-7"));
        ClickBuy();

        Assert.Equal(before - 7, game.Global.visualAuthority, tolerance: 0.01f);
        Assert.False(MenuPlayer.Sees("Reputation falls"));
    }

    [Fact]
    public void The_price_on_the_button_changes_when_an_adviser_buys_something()
    {
        var tech = Card.lookup["services_discussions"];
        Click(TileOf(tech.ident).rectTransform);
        int before = Card.GetCostToDo(tech);

        // The tile stays selected and is not clicked again, so the button has to pick up the new
        // price by itself.
        for (int bought = 0; bought < 3; bought++)
            Card.ApplyRandomTechFromTab(TechVariables.Tab.Government, useMutationChance: false, isFree: false);

        Assert.True(Card.GetCostToDo(tech) > before);
        Assert.True(MenuPlayer.Sees($"BUY -{Locale.Money(Card.GetCostToDo(tech))}"));
    }

    [Fact]
    public void With_deficit_funding_only_a_price_in_reputation_can_be_too_high()
    {
        var tile = TileOf("services_discussions");
        var tech = Card.lookup["services_discussions"];
        (game.World.simulation.allow_funds_overdraft, game.World.simulation.dollar_currency) = (true, 0);
        Click(tile.rectTransform);
        Assert.True(Card.buttons.Current("buy_instant"));

        (tech.sub_classification, tech.support_cost_to_do) = ("perktech", 500);
        // The tech was changed after the click, so it is selected again to make the card read its
        // new class and its cost in reputation.
        Card.OnSelect(tile);
        Assert.Contains("-500", Card.labelBuyReputation.Text);
    }

    [Fact]
    public void A_hidden_tile_can_be_neither_selected_nor_bought()
    {
        var water = TileOf("water_supplies");

        Click(water.rectTransform);
        // The click is expected to find nothing, so the same selection is also tried past the
        // mouse, and further down the purchase is tried past the card.
        Card.OnSelect(water);
        ClickBuy();

        Assert.Null(Card.selected);
        Assert.False(Card.TryBuy(Card.lookup["water_supplies"]));
    }

    [Fact]
    public void A_padlocked_tile_can_be_read_but_not_bought()
    {
        Click(Screen.tabMilitary);
        var soldiers = TileOf("deploy_us_soldiers_1");

        Click(soldiers.rectTransform);
        ClickBuy();
        // Calls the purchase directly as well, since the padlock must hold even if the button is
        // bypassed.
        Card.DoIt();

        Assert.Same(soldiers, Card.selected);
        Assert.True(soldiers.padlock.Active && Card.buttons.Current("locked"));
        Assert.False(Card.IsApplied("deploy_us_soldiers_1"));
    }

    [Fact]
    public void The_length_of_a_units_training_is_stated_until_the_unit_is_funded()
    {
        var soldiers = Card.lookup["deploy_us_soldiers_1"];
        soldiers.padlock = false;
        Click(Screen.tabMilitary);
        Click(TileOf(soldiers.ident).rectTransform);
        Assert.StartsWith("Training takes", Card.priorityDetails.Text);

        ClickBuy();

        Assert.True(soldiers.is_applied);
        Assert.Equal("", Card.priorityDetails.Text);
    }

    [Theory]
    [InlineData(OfficialScenario.None, "Each Garrison then costs $3 to $6.")]
    [InlineData(OfficialScenario.CovertOps, "")]
    public void The_price_of_garrisons_is_stated_except_where_free_turrets_replace_them(
        OfficialScenario scenario,
        string followUp
    )
    {
        // The scenario is replaced before the tile is selected, because the text is composed for
        // the selection.
        game.World.launchdata.scenario = new Scenario(new MetaVariables { officialScenario = scenario }, null);
        Click(Screen.tabMilitary);
        Card.lookup["garrisons"].can_be_researched = true;
        Card.OnSelect(TileOf("garrisons"));
        Assert.Equal(followUp, Card.priorityDetails.Text);
    }

    /// <summary>
    /// A step to the next row is 11 cells, and -1 stands for no tile. Cell 26 has its diagonal
    /// neighbours in its own row and the one before (25, 14, 16, 27), cell 27 in its own row and
    /// the one after (37, 26, 28, 39). Cell 45 reaches 55 and 56 in the directions where 27 adds 10
    /// and 12, so the numbering is closer there.
    /// </summary>
    [Theory]
    [InlineData(26, new[] { 37, 25, 14, 15, 16, 27 })]
    [InlineData(27, new[] { 38, 37, 26, 16, 28, 39 })]
    [InlineData(0, new[] { 11, -1, -1, -1, -1, 1 })]
    [InlineData(45, new[] { -1, 55, 44, 34, 46, 56 })]
    public void Grid_cells_have_the_correct_neighbours(int cell, int[] expected) =>
        Assert.Equal(expected, Card.hexes[cell].neighbours.Select(tile => tile?.index ?? -1));

    [Fact]
    public void The_headquarters_is_extended_in_stages_until_it_is_complete()
    {
        var headquarters = Assert.IsType<CommandWorld3d>(Screen.commandWorld);
        var elements = headquarters.GetAllInChildren<CommandTier>(includeInactive: true);

        // The count starts from the progress already made. The tiers of all elements add up to the
        // number of upgrades until 32; the calls after that check that Improve changes nothing on
        // a complete building.
        for (int upgrades = headquarters.progress + 1; upgrades < 40; upgrades++)
        {
            headquarters.Improve();
            Assert.Equal(Math.Min(upgrades, 32), elements.Sum(element => element.tier));
        }
        Assert.Equal(32, headquarters.progress);
    }

    [Fact]
    public void A_simple_history_row_shows_an_initiative_and_its_date()
    {
        var tech = game.World.techs.lookup["water_supplies"];
        var row = new InitiativeRowHistory();

        // The month counts from zero, so 2 is shown as March. The day, 9, does not appear in the
        // row.
        row.Init(tech, 2004, 2, 9);

        Assert.Equal((tech.name, tech.color), (row.title.Text, row.icon.Color));
        Assert.NotNull(row.icon.Picture);
        Assert.Equal("Mar 2004", row.date.Text);
    }

    HexTile TileOf(string ident) => Assert.IsType<HexTile>(Card.GetHexTileByTech(ident));

    // The button's variants are all at the same position.
    void ClickBuy() => Click(Card.buyInstant);

    /// <summary>
    /// Clicks a point on the screen and not the widget itself, so a covered or hidden widget does
    /// not get the click. The frames let the window react before the next step.
    /// </summary>
    void Click(Widget widget)
    {
        game.Host.Click(widget.ScreenRect.Center);
        game.PlayFrames(3);
    }
}
