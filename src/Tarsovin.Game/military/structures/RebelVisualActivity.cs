/*
 * Times the sign of an uprising: it starts in "spawn", plays "success" after initialTime, and
 * lasts 0.75 + 3 = 3.75 seconds by default.
 */
namespace vantor.game;

/// <summary>An animation over a zone where insurgents gather.</summary>
public class RebelVisualActivity() : ActivitySign(PinnedTemplate, FlatTemplate)
{
    public const string PinnedTemplate = "PC/animations/RebelVisualActivity3d";
    public const string FlatTemplate = "RebelVisualActivity";

    public float initialTime = 0.75f;
    public float completeTime = 3;
    public bool success;

    public float effectTime => initialTime + completeTime;
    protected override string FirstState => "spawn";
    protected override float Seconds => effectTime;

    public override void Run()
    {
        base.Run();
        bool hasGathered = running && clock.elapsedTime >= initialTime;
        // The flag still holds the previous run's value here, so "success" is played once and not
        // restarted on each run.
        if (hasGathered && !success)
            animHelper.Play("success");
        success = hasGathered;
    }
}
