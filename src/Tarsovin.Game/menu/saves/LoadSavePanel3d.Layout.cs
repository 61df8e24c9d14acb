/*
 * Builds the panel's widgets: the list or its empty notice on the left, the preview of the
 * selected save on the right, and the buttons below. The constructor only arranges them and wires
 * the buttons. Texts and visibility are set later: OnWillShow sets the title and the main button,
 * ReloadGUI switches between list and notice, and Preview fills in the details.
 */
namespace vantor.menu;

public partial class LoadSavePanel3d
{
    public readonly Label titleText;
    /// <summary>
    /// Loads or saves, depending on the mode. OnWillShow also changes its label, so the text given
    /// in the constructor is only a start value.
    /// </summary>
    public readonly Button action;
    public readonly Button deleteSave;
    public readonly ScrollView content;
    /// <summary>
    /// Takes the place of content and previewParent when there are no rows. ReloadGUI keeps them
    /// opposite to each other.
    /// </summary>
    public readonly Widget noContent;
    public readonly Widget previewParent;
    /// <summary>
    /// Holds the lines that need readable data. Preview hides it for a damaged save, while the
    /// picture and name stay visible because they are outside it.
    /// </summary>
    public readonly Widget details;

    /// <summary>Names the saved game that would be overwritten.</summary>
    public readonly Label replaced = Theme.Text().Muted().AlignRight();
    public readonly Image previewImage;
    /// <summary>
    /// The whole difficulty line, kept so that Preview can hide it with its caption for speedruns.
    /// </summary>
    public readonly Widget difficultyParent;
    public readonly Label saveName = Theme.Heading();
    public readonly Label map = Value();
    public readonly Label govenor = Value();
    public readonly Label difficulty = Value();
    public readonly Label reputation = Value();
    public readonly Label stability = Value();
    public readonly Label peaceProgress = Value();
    public readonly Label gamedate = Value();
    /// <summary>
    /// The caption of the date line. Preview changes it to "Turn" for a speedrun, where gamedate
    /// shows a turn number.
    /// </summary>
    public readonly Label gameDateHeader;
    public readonly Label speedToBeat = Value().Color(Tone.Accent);

    /// <summary>
    /// The value labels are created by field initializers, which run before this body, so they can
    /// be placed here directly.
    /// </summary>
    public LoadSavePanel3d()
    {
        // Built ahead of the column because its caption label has to be fetched from it.
        var date = Theme.StatLine("Date", gamedate, MaterialIconKind.Calendar);
        gameDateHeader = date.Need<Label>();
        previewParent = Theme
            .Paper(
                previewImage = Theme.Picture().Height(256).Cover().Set(image => image.Radius = Theme.Corner),
                saveName.Margin(0, 16, 0, 8),
                details = Column(
                    Theme.StatLine("Region", map, MaterialIconKind.Map),
                    Theme.StatLine("Governor", govenor, MaterialIconKind.AccountTie),
                    difficultyParent = Theme.StatLine("Difficulty", difficulty, MaterialIconKind.Shield),
                    Theme.StatLine("Reputation", reputation, MaterialIconKind.Star),
                    Theme.StatLine("Stability", stability, MaterialIconKind.ScaleBalance),
                    Theme.StatLine("Peace", peaceProgress, MaterialIconKind.Handshake),
                    date,
                    speedToBeat
                )
            )
            .Pad(24)
            .Gap(0)
            .Width(520);
        // The main button's handler reads mode when it is clicked, not now, so the same button
        // follows each later change of mode.
        Column(
                titleText = Theme.Heading(),
                Row(
                        content = Theme.Scroll().Pad(0, 0, 16, 0).Grow(),
                        noContent = Theme
                            .EmptyState(
                                MaterialIconKind.FolderOpenOutline,
                                "No saved games yet. Save an operation from its pause screen."
                            )
                            .Grow(),
                        previewParent
                    )
                    .Gap(16)
                    .Grow(),
                Row(
                        Theme.QuietButton("Back", OnBack),
                        replaced.Grow().AlignMiddle(),
                        deleteSave = Theme.DangerButton("Delete", Delete, MaterialIconKind.Delete),
                        action = Theme.MainButton("Load Game", () => mode.action(this))
                    )
                    .Gap(16)
            )
            .Gap(16)
            .Grow()
            .With(this);
    }

    static Label Value() => Theme.Text().Bold();
}
