/*
 * Builds one row of the saved games list and fills it from a SaveMeta. The constructor lays out
 * the widgets once and then calls Init, which writes everything that depends on the save. Init can
 * be called again on the same row, which is how the row for a new save gets fresh values. The row
 * only displays: its owner subscribes to the tab's clicks and sets the tab's selected state.
 */
namespace vantor.menu;

/// <summary>A row in the list of saved games.</summary>
public class LoadSaveEntry : Component
{
    public readonly Button tab;
    public readonly Image preview;
    public readonly Label title;
    public readonly Label mapDifficulty;
    public readonly Label dateTime;
    public readonly Box gamemodeIndicator;
    public readonly Label gamemodeText = Theme.Text();
    public readonly Image gamemodeIcon = Theme.Icon(MaterialIconKind.TimerOutline, Theme.Body);

    readonly Label autosaveMark = Theme.Caption("Autosave").Italic();

    /// <summary>The name of the scenario, or the name of the challenge's region.</summary>
    readonly Label gamemodeDetail = Theme.Caption().AlignRight();

    public LoadSaveEntry(SaveMeta meta)
    {
        tab = Theme
            .ListRow(
                null,
                preview = Theme.Picture().Size(128, 88).Cover().Set(image => image.Radius = Theme.Corner),
                Column(
                        Row(title = Theme.Subheading(), autosaveMark).Gap(12).AlignMiddle(),
                        mapDifficulty = Theme.Text(),
                        dateTime = Theme.Caption()
                    )
                    .Grow()
                    .AlignMiddle(),
                Column(gamemodeIndicator = Theme.Chip(gamemodeText).Containing(gamemodeIcon), gamemodeDetail)
                    .Gap(4)
                    .AlignMiddle()
                    .AlignRight()
            )
            .Pad(8, 8, 16, 8)
            .With(this);
        // Restyling reads the selected state anew, so the icon turns to the accent tone while the
        // row is selected and back to muted afterwards.
        tab.Restyled += () => gamemodeIcon.Tone = tab.Selected ? Tone.Accent : Tone.Muted;
        Init(meta);
    }

    public SaveMeta meta { get; private set; }

    /// <summary>
    /// Every widget must exist before this runs, so the constructor calls it last. The attribute
    /// tells the compiler that meta is set from then on.
    /// </summary>
    [MemberNotNull(nameof(meta))]
    public void Init(SaveMeta meta)
    {
        this.meta = meta;
        var map = Launcher.GetByIdent(meta.mapIdent);
        title.Text = DovrexUtils.SanitizeRemoveChars(meta.operationName);
        mapDifficulty.Text =
            $"{Locale.Text(map?.region_name ?? "Unknown")} - {Locale.Text(Difficulty.ByName(meta.difficulty))}";
        mapDifficulty.Active = !meta.isDamaged;
        dateTime.Text = $"{meta.SavedAt:d} - {meta.SavedAt:T}";
        // An empty thumbnail is not decoded. In that case, or if decoding gives null, the picture
        // of the map is used.
        preview.Picture = (meta.thumbnail.Length > 0 ? Picture.Decode(meta.thumbnail) : null) ?? MenuPictures.Map(map);
        gamemodeIndicator.Active = meta.isSpeedrun || meta.isScenario || meta.challenge != null;
        // Speedrun wins over scenario, and the last case stands for a challenge. A plain save also
        // gets the challenge's text, but its chip was made inactive above.
        gamemodeText.English =
            meta.isSpeedrun ? "Speed Run"
            : meta.isScenario ? "Scenario"
            : "Weekly Challenge";
        gamemodeIcon.Picture = Theme.Glyph(
            meta.isSpeedrun ? MaterialIconKind.TimerOutline
            : meta.isScenario ? MaterialIconKind.ScriptText
            : MaterialIconKind.CalendarStar
        );
        gamemodeIcon.Tone = Tone.Muted;
        autosaveMark.Active = meta.autosave;
        // The title is looked up in the scenario's own metadata, not in the save. A save that is
        // neither a scenario nor a challenge gets null here.
        gamemodeDetail.English = meta.isScenario ? SavedScenario.TitleOf(meta) : meta.challenge?.region_name;
    }
}
