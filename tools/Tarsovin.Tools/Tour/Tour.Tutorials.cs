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

    void TakeTutorial()
    {
        var mode = player.AwaitGame().tutorial.mode;
        var pupil = new TutorialPlayer(host, byFinger: FrontEnd.IsTouch)
        {
            OnPage = _ => Shoot($"{mode}"),
            ReadingFrames = 40,
        };
        pupil.TakeLessons();
        Shoot($"{mode} completed");
        foreach (var complaint in pupil.Complaints)
            EngineLog.Error(complaint);
    }
}
