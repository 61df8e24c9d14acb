/*
 * Plays a chain of steps on a folder: the stamp blends first, its completion starts the seal, and
 * the seal's completion starts a pause. EachFrame drives all of it and calls the callback given to
 * OnSelect once the pause is over. HideStamp uses the same chain with the values reversed.
 */
namespace vantor.menu;

/// <summary>The animation for a new campaign: the folder is stamped and sealed.</summary>
public class DifficultyFolder : Component
{
    readonly Stamp approvedStamp = new("APPROVED", Theme.Largest);
    readonly Image seal = Theme.Icon(MaterialIconKind.Seal, 96).Color(Theme.InkOnPaper.Bad).Opacity(0);

    MenuScreen.BlendBundle? stampBlend;
    Timer? stallTimer;
    Action? onComplete;

    public DifficultyFolder(Folder folder)
    {
        folder.Containing(approvedStamp.At(0, 60), seal.Anchor(Anchor.BottomRight, 24));
        approvedStamp.Press(0);
    }

    public void OnSelect(Action onComplete)
    {
        this.onComplete = onComplete;
        SoundController.Play(Stamp.Sound);
        Run(from: 0, to: 1, speed: 2.5f, pauseSeconds: 0.5f);
    }

    public void HideStamp()
    {
        if (approvedStamp.Opacity > 0)
            Run(from: 1, to: 0, speed: 1, pauseSeconds: 0.75f);
    }

    protected override void EachFrame()
    {
        stampBlend?.Update(Time.Delta);
        if (stallTimer?.Elapsed() != true)
            return;
        // The fields are cleared before the call, so that a callback which starts a new selection
        // does not have its own state wiped.
        var finished = onComplete;
        stallTimer = null;
        onComplete = null;
        finished?.Invoke();
    }

    void Run(float from, float to, float speed, float pauseSeconds) =>
        stampBlend = new(null, approvedStamp.Press, from, to, speed)
        {
            onBlendComplete = () =>
                stampBlend = new(null, opacity => seal.Opacity = opacity, from, to, speed)
                {
                    onBlendComplete = () =>
                        (stampBlend, stallTimer) = (null, new Timer(pauseSeconds, TimerType.GUI, autostart: true)),
                },
        };
}
