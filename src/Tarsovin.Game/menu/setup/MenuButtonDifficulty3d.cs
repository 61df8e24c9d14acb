namespace vantor.menu;

/// <summary>One difficulty, as a folder that can be picked up.</summary>
public class MenuButtonDifficulty3d : Component
{
    static readonly MaterialIconKind[] Emblems =
    [
        MaterialIconKind.ShieldOutline,
        MaterialIconKind.ShieldHalfFull,
        MaterialIconKind.ShieldSword,
        MaterialIconKind.ShieldCrown,
    ];

    public readonly Toggle toggle;
    public readonly Folder folder;
    public readonly DifficultyFolder approval;
    public readonly Label description = Theme.Paragraph();

    /// <summary>How the name screen comes and goes after this difficulty.</summary>
    public Timeline? timelineForward;
    public Timeline? timelineBackward;

    readonly Image light = Theme.Icon(MaterialIconKind.CheckCircle, 48).Anchor(Anchor.TopRight, 24, 80).Inactive();

    public MenuButtonDifficulty3d(int difficulty, ToggleGroup group, Action onClick)
    {
        folder = new Folder(
            "SITUATION REPORT",
            Row(Theme.Icon(Emblems[difficulty], 144)).AlignCenter().Margin(0, 16),
            Theme.Title(Difficulty.ByName(difficulty)).AlignCenter(),
            Theme.Divider(),
            description.Margin(0, 8),
            light
        );
        approval = folder.Attach(new DifficultyFolder(folder));
        toggle = new Toggle(folder)
        {
            Group = group,
            HoverColor = Color.Clear,
            Silent = true,
        }
            .Size(500, 560)
            .OnClick(onClick)
            .With(this);
        toggle.Restyled += () => light.Active = folder.IsMarked = toggle.IsOn;
    }

    public void Init(string text) => description.Text = text;

    public void Toggle(bool active) => toggle.SetWithoutNotify(active);

    public void MakeAvailable() => toggle.Interactable = true;

    public void MakeUnavailable() => toggle.Interactable = false;

    protected override void EachFrame()
    {
        var lift =
            toggle.IsOn ? 24
            : toggle.IsHovered ? 10
            : 0;
        if (folder.Position.Y != lift)
            folder.Position = new(0, Maths.MoveTowards(folder.Position.Y, lift, 160 * Time.Delta), 0);
    }
}

/// <summary>Stamps and seals a folder when a campaign is approved.</summary>
public class DifficultyFolder : Component
{
    readonly Stamp approvedStamp = new("APPROVED", Theme.Largest);
    readonly Image seal = Theme.Icon(MaterialIconKind.Seal, 96).Color(Theme.PaperInk.Bad).Opacity(0);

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
        Run(from: 0, to: 1, speed: 2.5f, pause: 0.5f);
    }

    public void HideStamp()
    {
        if (approvedStamp.Opacity > 0)
            Run(from: 1, to: 0, speed: 1, pause: 0.75f);
    }

    protected override void EachFrame()
    {
        stampBlend?.Update(Time.Delta);
        if (stallTimer?.Elapsed() != true)
            return;
        var finished = onComplete;
        (stallTimer, onComplete) = (null, null);
        finished?.Invoke();
    }

    void Run(float from, float to, float speed, float pause) =>
        stampBlend = new(null, approvedStamp.Press, from, to, speed)
        {
            onBlendComplete = () =>
                stampBlend = new(null, share => seal.Opacity = share, from, to, speed)
                {
                    onBlendComplete = () => (stampBlend, stallTimer) = (null, new Timer(pause, TimerType.GUI, true)),
                },
        };
}
