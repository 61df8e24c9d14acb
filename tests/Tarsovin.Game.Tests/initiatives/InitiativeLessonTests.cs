/*
 * Plays tutorial lessons as lists of clicks and checks that they end cleanly. Begin takes the
 * money away, starts the lesson and opens the window; Follow then carries out the words of a
 * script one by one, and ControlFor turns a word into a widget. A tutorial popup must be present
 * before each click, so a script also proves that the lesson does not stop early. One instance
 * with its own game, its clock stopped, serves each case.
 */
using static vantor.game.Tutorial.Module;

namespace Tarsovin.Game.Tests;

/// <summary>Follows the lessons in the initiatives window with the mouse, as a player without money.</summary>
public sealed class InitiativeLessonTests : IDisposable
{
    readonly TestGame game = TestGame.Start(Launcher.FloodPlains).WithClockStopped();

    Tutorial Lessons => game.World.tutorial;
    CommandWindow Screen => game.World.gameView.commandWindow;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(INTRODUCTION, "Civilian OK services_discussions Buy water_supplies Buy OK OK Close")]
    [InlineData(INTEL_AND_GOV_INITIATIVES, "Government OK district_representatives Buy OK OK OK Close")]
    [InlineData(CORRUPTION, "OK OK Government anti-corruption_1 Buy Close")]
    [InlineData(MILITARY_INIT_AND_TRAINING_1, "Military deploy_us_soldiers_1 Buy Close")]
    public void A_lesson_can_be_followed_to_its_end(Tutorial.Module lesson, string clicks)
    {
        Begin(lesson);

        Follow(clicks);

        Assert.True(Lessons.HasCompleted(lesson));
        Assert.Equal(NONE, Lessons.module);
        Assert.Empty(Scenes.FindAll<TutorialPopup>());
        Assert.True(GlobalState.IsMenuShown.Available());
    }

    [Theory]
    [InlineData(INTEL_AND_GOV_INITIATIVES, "district_representatives", "Government OK")]
    [InlineData(CORRUPTION, "anti-corruption_1", "OK OK Government")]
    public void A_tutorial_lesson_ends_if_its_initiative_does_not_exist(
        Tutorial.Module lesson,
        string ident,
        string clicks
    )
    {
        // The error is announced before it can occur. The tech is taken out of its tab but stays
        // in the lookup, and this happens before Begin opens the window. Each script is the
        // beginning of the full one above and stops where the missing tile would be clicked.
        game.ExpectError($"Unable to locate HexTile {ident}");
        Screen.techs.GetTab(TechVariables.Tab.Government).techs.Remove(Screen.techs.lookup[ident]);
        Begin(lesson);

        Follow(clicks);

        Assert.Empty(Scenes.FindAll<TutorialPopup>());
    }

    [Fact]
    public void The_double_deployment_lesson_goes_on_by_itself_once_the_unit_is_funded()
    {
        Lessons.Enable(Tutorial.Mode.Military);
        Screen.Open();
        new MenuPlayer(game.Host).Settle().Click(Screen.tabMilitary).Settle();
        // Removes the padlock, which would otherwise prevent the purchase.
        Screen.techs.lookup["deploy_us_soldiers_1"].padlock = false;

        Screen.techs.RebelsTutorial();
        game.PlayFrames(80);
        Follow("deploy_us_soldiers_1 Buy");
        // No input is given here: the lesson has to move on to its closing step by itself before
        // Close is clicked.
        game.PlayFrames(200);
        Follow("Close");

        Assert.True(Screen.techs.lookup["deploy_us_soldiers_1"].is_applied);
        game.PlayUntil(() => Scenes.Find<TutorialPopup>() == null, seconds: 5);
    }

    void Begin(Tutorial.Module lesson)
    {
        // With no money at all, the script can be completed only if the lesson lets its purchases
        // through.
        game.Global.dollar_currency = 0;
        Lessons.Enable(lesson == MILITARY_INIT_AND_TRAINING_1 ? Tutorial.Mode.Military : Tutorial.Mode.Civilian);
        Lessons.StartModule(lesson);
        Screen.Open();
        game.PlayFrames(80);
    }

    void Follow(string clicks)
    {
        var player = new MenuPlayer(game.Host);
        foreach (var click in clicks.Split(' '))
        {
            // Names the click that came too late, which is more useful than a failure to find a
            // control.
            Assert.True(Scenes.Find<TutorialPopup>() != null, $"Nothing asks for '{click}'.");
            if (click == "OK")
                player.Click(click);
            else
                player.Click(ControlFor(click));
            player.Settle();
        }
    }

    /// <summary>
    /// A word that names no tab or button is taken as the ident of a tech, and the assertion fails
    /// if it has no tile. Of the two purchase buttons the one for ongoing costs is preferred while
    /// it is live.
    /// </summary>
    Widget ControlFor(string click) =>
        click switch
        {
            "Civilian" => Screen.tabCivilian,
            "Government" => Screen.tabGovernment,
            "Military" => Screen.tabMilitary,
            "Close" => Screen.closeButton,
            "Buy" => Screen.techs.buyOngoing.IsLive ? Screen.techs.buyOngoing : Screen.techs.buyInstant,
            _ => Assert.IsType<HexTile>(Screen.techs.GetHexTileByTech(click)).rectTransform,
        };
}
