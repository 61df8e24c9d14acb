/*
 * Runs the lessons of the civilian tutorial as chains of bubbles. A step opens a bubble through
 * tutorial.Say or a helper built on it, Until closes it once the player has done what it asks, and
 * Then starts the next step after it has faded out. TutorialWelcomeChain gets its zone from
 * TutorialStartZone, which may change the nexus that TutorialZoneIntro reads later. Some lessons
 * end their module themselves, while others only lead the player to a screen and do not call
 * EndModule.
 */
using static vantor.game.Tutorial.Module;

namespace vantor.game;

public partial class WorldController
{
    /// <summary>
    /// The local functions run in the order in which they stand, each started by the Then of the
    /// step before. The first bubble has two pages and no condition, so the player clicks through
    /// both before PlaceHeadquarters runs. The last step waits for the Operation window and does
    /// not end the module.
    /// </summary>
    public void TutorialWelcomeChain()
    {
        tutorial
            .Say(
                new(
                    "Welcome to {emph}Tarsovin{/emph}.\nAfter decades of wars, foreign interference, and political upheaval, it's up to you to stabilise the region.",
                    "Your {emph}Operation{/emph} is called {emph}{operation}{/emph}. You can choose your own Operation name when you start the game."
                )
            )
            .Then(PlaceHeadquarters);

        void PlaceHeadquarters()
        {
            var startZone = TutorialStartZone();
            // Adds 2.5% of neutral_supporter to n2g, so 1000 would add 25. PrepareMilitaryTutorial
            // adds the full amount instead.
            startZone.simulation.n2g += 0.025f * startZone.simulation.neutral_supporter;
            startZone.OnSelect(null, UIToken.FailReason.None);
            // Two pages go with two conditions. Selecting the zone brings up the second page. When
            // the headquarters stands, no page is left, so the bubble fades out and ShowStability
            // follows. The arrow looks for a Bubble token in every frame and stays on the zone
            // until there is one.
            tutorial
                .Say(
                    new(
                        "First, set up your {emph}HQ{/emph}.\nTap the indicated zone.",
                        "Now tap the button to confirm your decision."
                    )
                    {
                        cloakTarget = startZone,
                        cloakPadding = [90, 40, 40, 40],
                        ignoreClickEvents = true,
                        x = 0.35f,
                    }
                )
                .Follow(() => tokens.GetToken<Bubble>()?.GetInteractiveObject() ?? startZone)
                .Until(() => selected == startZone, () => startZone.simulation.has_militairy_hq)
                .Then(ShowStability);
        }

        void ShowStability()
        {
            tutorial.cloak.SetAlpha(0.35f);
            gameView.bottomBar.stabilityBar.Node.Active = true;
            Explain(
                    gameView.stabilityBarRect,
                    "The {emph}Stability Bar{/emph} shows how you are doing. Reach 100% {emph}Stability{/emph} to {emph}win{/emph}."
                )
                .Then(ShowReputation);
        }

        void ShowReputation()
        {
            gameView.bottomBar.authorityBar.Node.Active = true;
            Explain(
                    gameView.bottomBar.authorityBar,
                    "This is your {emph}Reputation Bar{/emph}. It shows the {emph}Reputation{/emph} of your {emph}Operation{/emph}. If it falls to {emph}zero{/emph}, you {emph}lose{/emph}."
                )
                .Then(ExplainSupporters);
        }

        void ExplainSupporters() =>
            Explain(
                    gameView.stabilityBarRect,
                    "{emph}Stability{/emph} depends on having {emph}Supporters{/emph}. Gain more {emph}Supporters{/emph} by winning the Hearts and Minds of the people."
                )
                .Then(ShowCounts);

        void ShowCounts()
        {
            // Goes two levels up from the label to take in the frame around the number. If either
            // parent is missing, the label itself is used.
            static Widget FrameOf(Label count) => count.ParentWidget?.ParentWidget ?? count;
            var opponents = FrameOf(gameView.rightText);
            var supporters = FrameOf(gameView.leftText);
            Explain(
                    opponents,
                    "You can see how many {emph}Supporters{/emph} you have (and how many people don't like you) here. You are not very popular at the moment..."
                )
                .Encase(opponents, supporters)
                .Alternate(1, arrow => arrow.PointAt(opponents), arrow => arrow.PointAt(supporters))
                .Then(() =>
                    TutorialHQButton(
                        "To get more {emph}Supporters{/emph}, you need to go to the {emph}Operation{/emph} screen."
                    )
                );
        }
    }

    public void TutorialZoneIntro()
    {
        if (LessonZone(launchdata.meta.nexus) is not { } zone)
        {
            // No bubble will open to end the module, so it is ended here. Otherwise it would stay
            // open and hold up the modules after it.
            tutorial.EndModule(ZONE_INTRO);
            return;
        }
        Node console = gameView.bottomBar.yesIntelConsole;
        // If the zone were still selected, the condition below would be true in the first frame,
        // and the bubble would fade out before the player had tapped anything.
        SetZoneSelected(null);
        tutorial
            .Say(
                new("There are a number of zones in the region. Select this one to see more about it.")
                {
                    ignoreClickEvents = true,
                    x = 0.35f,
                }
            )
            .Encase(zone, console)
            .Until(() => selected == zone)
            .Then(ReadConsole);

        // The one empty page is needed, because SetText fades a bubble out at once when it gets no
        // pages. Write fills in the text in every frame, and selecting the zone in every frame
        // keeps the console on the zone that the text describes.
        void ReadConsole() =>
            tutorial
                .Say(new("") { x = 0.35f })
                .Write(() =>
                    Locale.Tutorial(
                        "This zone is called {0}. You can see how {emph}Stable{/emph} the zone is and how many {emph}Supporters{/emph} there are here. Improved water supplies will win more {emph}Supporters{/emph} over time.",
                        zone.DisplayName
                    )
                )
                .Encase(console, zone)
                .OnEachFrame(() => SetZoneSelected(zone, ignoreDeselect: true))
                .Then(() => tutorial.EndModule(ZONE_INTRO));
    }

    /// <summary>
    /// Despite its name, this always uses the first zone. BottomBar continues the tutorial when that zone is selected.
    /// </summary>
    public void TutorialIntelGovChainRandomZone()
    {
        var zone = zones[0];
        selected?.OnDeselect(null);
        // Set before the player can select the zone, because BottomBar acts on the selection of
        // this very zone.
        Tutorial.IntelZone = zone.ident;
        zone.zonerenderer.OnSelect(zone, UIToken.FailReason.None);
        AskToClick(
                zone,
                "As it stands there are plenty of zones around the region which you don't have {emph}Intel{/emph} on. Tap here."
            )
            .Until(() => selected == zone)
            .SetPositionToAvoidRect(zone.position);
    }

    public void TutorialCivEnd() =>
        tutorial
            .Say(
                new(
                    "{emph}Congratulations{/emph}.\nYou have successfully completed the {emph}Civilian{/emph} tutorial."
                )
            )
            .Then(() => tutorial.EndModule(CIV_END));

    /// <summary>
    /// The bubble fades out once the region screen runs. Nothing is chained to it, and the module
    /// is not ended here.
    /// </summary>
    public void TutorialRegionChain() =>
        AskToClick(
                gameView.bottomBar.regionButton,
                "The Region screen contains lots of valuable information. Tap this button to head there now."
            )
            .Until(() => gameView.region.IsRunning);

    public void TutorialZoneScreenChain()
    {
        // Uses the zone of the headquarters. Without that token, or if it has no zone, no bubble
        // appears.
        if (tokens.GetToken<Headquarter>()?.zone is not { } zone)
            return;
        SetZoneSelected(null);
        AskToClick(
                zone,
                "Let's take a closer look at a zone to see what we can learn about the people living there. Select this zone."
            )
            .Until(() => zone.isSelected);
    }

    public void TutorialNewsPageChain() =>
        AskToClick(
                Scenes.FindNamed("News"),
                "You can review recent news and events. Tap the news bar at the top of the screen."
            )
            .Until(() => gameView.newsPage.Node.IsLive);

    ZoneController TutorialStartZone()
    {
        if (FindZone(Tutorial.StartZone) is { } zone)
            return zone;
        Log.Warning(
            "Could not find zone '{0}' for tutorial. Using one at random and overriding some internals.",
            Tutorial.StartZone
        );
        var standIn = zones[Rand.Int(0, zones.Length)];
        // TutorialZoneIntro looks its zone up by this ident. Storing the replacement here makes
        // that lesson use the zone in which the headquarters was placed.
        launchdata.meta.nexus = standIn.ident;
        return standIn;
    }
}
