namespace vantor.menu;

/// <summary>
/// A folder that stands for one difficulty. It rises under the pointer, and further while it is selected.
/// </summary>
public class MenuButtonDifficulty3d : Component
{
    public static readonly MaterialIconKind[] Emblems =
    [
        MaterialIconKind.ShieldOutline,
        MaterialIconKind.ShieldHalfFull,
        MaterialIconKind.ShieldSword,
        MaterialIconKind.ShieldCrown,
    ];

    public readonly Toggle toggle;
    public readonly Folder folder;

    /// <summary>Stamps and seals the folder when it is chosen for a new campaign.</summary>
    public readonly DifficultyFolder approval;
    public readonly Label description = Theme.Paragraph();

    /// <summary>The transitions to the name screen and back, if this difficulty is selected.</summary>
    public Timeline? timelineForward;
    public Timeline? timelineBackward;

    readonly Image checkMark = Theme.Icon(MaterialIconKind.CheckCircle, 48).Anchor(Anchor.TopRight, 24, 80).Inactive();

    public MenuButtonDifficulty3d(int difficulty, ToggleGroup group, Action onClick)
    {
        folder = new Folder(
            "SITUATION REPORT",
            Row(Theme.Icon(Emblems[difficulty], 144)).AlignCenter().Margin(0, 16),
            Theme.Title(Difficulty.ByName(difficulty)).AlignCenter(),
            Theme.Divider(),
            description.Margin(0, 8),
            checkMark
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
        toggle.Restyled += () => checkMark.Active = folder.IsMarked = toggle.IsOn;
    }

    public void Init(string text) => description.Text = text;

    public void Toggle(bool active) => toggle.SetWithoutNotify(active);

    public void MakeAvailable() => toggle.Interactable = true;

    public void MakeUnavailable() => toggle.Interactable = false;

    protected override void EachFrame()
    {
        int lift =
            toggle.IsOn ? 24
            : toggle.IsHovered ? 10
            : 0;
        if (folder.Position.Y != lift)
            folder.Position = new(0, Maths.MoveTowards(folder.Position.Y, lift, 160 * Time.Delta), 0);
    }
}
