/*
 * Exercises the rows of a perk list and of a perk summary inside a booted test game. The list is
 * placed in an open menu first, because its marks are read from the row widgets found in the scene
 * and not from the list itself.
 */
namespace Tarsovin.Game.Tests;

public class PerkListTests
{
    [Fact]
    public void The_newest_perks_are_marked_and_a_perk_that_is_not_listed_is_ignored()
    {
        using var game = TestGame.Boot();
        var perks = Perk.All.Take(3).ToList();
        var list = new PerkList();
        new MenuPlayer(game.Host).OpenMenu().Menu.fullScreen.Add(list.list.Fill());
        list.UpdatePerks(perks, new());

        list.NewPerk(perks[0]);
        list.NewPerkMega(perks[2]);
        Assert.Equal([(true, false), (false, false), (false, true)], Marks());

        // The perk without a row adds no mark, and after both calls the earlier marks of perks[0]
        // and perks[2] are gone: new marks replace old ones.
        list.NewPerk(Perk.All.Last());
        list.NewPerkMega(perks[1]);
        Assert.Equal([(false, false), (false, true), (false, false)], Marks());

        (bool, bool)[] Marks()
        {
            game.Host.Step(2);
            var rows = Scenes.FindAll<ListPerkItem>();
            return
            [
                .. perks
                    .Select(perk => rows.Single(row => row.ident.Text == $"<b>{perk.title}</b>"))
                    .Select(row => (row.megaIcon.Active, row.altMegaIcon.Active)),
            ];
        }
    }

    [Fact]
    public void A_summary_row_does_not_translate_its_texts()
    {
        using var game = TestGame.Boot();
        // With German selected, a translated "Close" would differ from the literal expected below.
        Locale.SwitchLanguage(Locale.DE);
        var row = new ListSummaryPerkItem();

        row.InitWith("Close", "Report", mega: true, on: false);

        Assert.Equal(
            ("<b>Close</b>", "Report", true, row.offColor),
            (row.ident.Text, row.description.Text, row.megaIcon.Active, row.background.Color)
        );
    }
}
