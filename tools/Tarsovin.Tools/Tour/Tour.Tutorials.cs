/*
 * Plays two tutorials in a row, with TakeTutorial handing each one to a TutorialPlayer that calls
 * back on its pages so that a picture can be taken.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>Every page of both tutorials.</summary>
    void Tutorials()
    {
        player.Click("Single Player", "Tutorial", "Start");
        TakeTutorial();
        player.Click("Next");
        TakeTutorial();
    }

    /// <summary>
    /// The tutorial must already have been started from the menu. Its complaints are logged after
    /// the last picture, so they do not cut the lessons short.
    /// </summary>
    void TakeTutorial()
    {
        var mode = player.AwaitGame().tutorial.mode;
        var tutorialPlayer = new TutorialPlayer(host, byFinger: FrontEnd.IsTouch)
        {
            OnPage = page =>
            {
                // The bubble that explains this bar opens just before the fight begins.
                if (page.Contains("Combat Bar"))
                    Expect(host.StepUntil(() => Scenes.Find<BattleBar>() != null));
                TakePicture($"{mode}");
            },
            ReadingFrames = 30,
        };
        tutorialPlayer.TakeLessons();
        TakePicture($"{mode} completed");
        foreach (var complaint in tutorialPlayer.Complaints)
            EngineLog.Error(complaint);
    }
}
