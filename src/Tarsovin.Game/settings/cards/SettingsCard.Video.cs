/*
 * Builds the rows of the video tab and puts the player's choices into effect. While the player
 * edits, change actions try the chosen preset on the live picture and copy its values to the other
 * rows, or mark the preset row "Custom" when another row departs from it. When rows are applied,
 * the Apply methods carry out the choice, and those for shadows, anti-aliasing, textures and
 * V-sync repeat the comparison through CompareSetting. Both paths measure against QualityLevels
 * and Display, so the preset has to be switched before the rows that are compared with it.
 */
using Choice = vantor.ui.DropDownBundle<string>;

namespace vantor.ui;

// Choosing a preset changes the values of other rows. Changing one of these turns the preset to "Custom".
public partial class SettingsCard
{
    public const string ResolutionRow = "resolution";
    /// <summary>
    /// TurnCustomIf finds the preset's row by this ident, so the row has to be built with the same
    /// one.
    /// </summary>
    const string PresetRow = "quality_presets";

    /// <summary>
    /// The saved settings, fetched anew on each use. The static field "video", in lower case, is
    /// the card instead.
    /// </summary>
    static GameSettings.Video Video => Settings.video;
    static int[] Samples => GameSettings.Video.Antialiasing;
    static int[] FrameRates => GameSettings.Video.fpsTargets;

    /// <summary>
    /// Sets the saved preset to "Custom" if the chosen value differs from the current one. The preset's row is applied
    /// first, so the current value is the preset's, unless that is "Custom" already.
    /// </summary>
    public static void CompareSetting(int current, int chosen)
    {
        // Callers must compare before they write the new value to Display, or the two would be
        // equal and the preset would stay. With "High" applied, Display.AntiAliasing is 2;
        // choosing index 2 means 4 samples, so the saved level becomes 4, "Custom".
        if (current == chosen)
            return;
        Video.qualitylevel = QualityLevels.Custom;
        Settings.Save();
    }

    /// <summary>
    /// The preset stands first because the rows below are compared with the state that ApplyPreset
    /// sets up.
    /// </summary>
    static FieldBundle[] VideoRows() =>
        [
            new Choice(
                "Quality Presets",
                PresetRow,
                "Quality presets.",
                [Locale.T("Low"), Locale.T("Medium"), Locale.T("High"), Locale.T("Very High"), Locale.T("Custom")],
                () => Video.qualitylevel,
                ApplyPreset,
                () => 2
            )
            {
                ignoreDirtyForceApply = true,
                onChangeAction = ApplyPresetToRows,
            },
            new DividerBundle(),
            .. ScreenRows(),
            .. EffectRows(),
            .. DetailRows(),
            .. FrameRateRows(),
        ];

    static FieldBundle[] ScreenRows() =>
        [
            new DropDownBundle<VantorResolution>(
                "Resolution",
                ResolutionRow,
                "Screen Resolution.",
                VantorResolution.Choices,
                VantorResolution.CurrentIndex,
                ApplyResolution,
                VantorResolution.ResolutionIndexFromScreen
            )
            {
                ignoreDirtyForceApply = true,
            },
            new ToggleBundle(
                "Full Screen",
                "full_screen",
                "Display the game in full screen or windowed mode.",
                () => App.IsFullscreen,
                ApplyFullScreen,
                () => true
            ),
        ];

    static FieldBundle[] EffectRows() =>
        [
            Effect(
                new(
                    "Clouds",
                    "enable_clouds",
                    "Show or hide clouds in game.",
                    () => Video.cloudsEnabled,
                    ApplyClouds,
                    () => Video.qualitylevel != 0
                )
            ),
            Effect(
                new(
                    "High Quality Water",
                    "high_quality_water",
                    "Render high quality water effects.",
                    () => Video.highqualityWater,
                    ApplyWater,
                    () => Video.qualitylevel != 0
                )
            ),
            Effect(
                new(
                    "Ambient Occlusion",
                    "ambient_occlusion",
                    "Ambient Occlusion.",
                    () => Video.ambientOcculsion == 1,
                    ApplyAmbientOcclusion,
                    () => true
                )
            ),
        ];

    /// <summary>
    /// Each comparison turns the row's index into the unit of the live value. Shadows are compared
    /// with the preset's own level, since preset n uses shadow level n. Anti-aliasing is looked up
    /// as a sample count, while the texture index is itself the reduction: 0 is full and 1 is half
    /// resolution.
    /// </summary>
    static FieldBundle[] DetailRows() =>
        [
            Detail(
                new(
                    "Shadow Quality",
                    "shadow_quality",
                    "Shadows.",
                    [Locale.T("Low"), Locale.T("Medium"), Locale.T("High"), Locale.T("Very High")],
                    () => Video.shadows,
                    ApplyShadows,
                    () => 2
                ),
                differsFromPreset: level => level != QualityLevels.Current
            ),
            Detail(
                new(
                    "Anti-Aliasing",
                    "anti_aliasing",
                    "Anti-Aliasing.",
                    [Locale.T("Off"), "2x", "4x", "8x"],
                    () => Video.antialiasing,
                    ApplyAntiAliasing,
                    () => 1
                ),
                differsFromPreset: index => Samples[index] != Display.AntiAliasing
            ),
            Detail(
                new(
                    "Texture Quality",
                    "texture_quality",
                    "Texture Quality.",
                    [Locale.T("Full Res"), Locale.T("Half Res")],
                    () => Video.textureQuality,
                    ApplyTextures,
                    () => 0
                ),
                differsFromPreset: reduction => reduction != Display.TextureReduction
            ),
        ];

    /// <summary>
    /// The last entry of FrameRates gets the label "Maximum" in place of its number, so labels and
    /// array keep the same indices. A rate added to the array must go before that entry.
    /// </summary>
    static FieldBundle[] FrameRateRows() =>
        [
            new Choice(
                "Target Framerate",
                "target_fps",
                "The frames-per-second (FPS) that the game should aim for.",
                [.. FrameRates[..^1].Select(rate => Locale.Number(rate)), Locale.T("Maximum")],
                () => Video.fpsTarget,
                ApplyFrameRate,
                () => 1
            )
            {
                ignoreDirtyForceApply = true,
            },
            Detail(
                new(
                    "V Sync",
                    "v_sync",
                    "V Sync Count.",
                    [Locale.T("Off"), Locale.T("Every V Blank"), Locale.T("Every other V Blank")],
                    () => Video.vSyncCount,
                    ApplyVSync,
                    () => 1
                ),
                differsFromPreset: count => count != Display.VSyncCount
            ),
        ];

    // Every preset except "Low" turns all effects on.
    static ToggleBundle Effect(ToggleBundle row)
    {
        // The level is read when the row changes, not when it is built. At "Low" (0), turning
        // clouds on gives true != false and so "Custom"; at "High" (2), turning them off does the
        // same.
        row.onChangeAction = _ => TurnCustomIf(row.value != (QualityLevels.Current > 0), row);
        return row;
    }

    static Choice Detail(Choice row, Func<int, bool> differsFromPreset)
    {
        row.ignoreDirtyForceApply = true;
        row.onChangeAction = _ => TurnCustomIf(differsFromPreset(row.value), row);
        return row;
    }

    static void TurnCustomIf(bool differs, FieldBundle row)
    {
        // This goes one way only: choosing the preset's own value again leaves "Custom" in place.
        // The row's card is set by the SettingsCard constructor, so this must not run before the
        // row belongs to a card.
        if (differs)
            Choice.FindAndSetBundle(PresetRow, row.card.fields, QualityLevels.Custom);
    }

    static void ApplyPresetToRows(Choice preset)
    {
        // "Custom" has no values of its own, so the other rows keep theirs. Going on would put 4
        // into the shadow row, whose entries are 0 to 3.
        if (preset.value >= QualityLevels.Custom)
            return;
        // This has to come before the rows are set: the values read below are the ones it writes
        // to Display, and the rows' change actions compare with the same state.
        QualityLevels.Switch(preset.value);
        var rows = preset.card.fields;
        Choice.FindAndSetBundle("shadow_quality", rows, preset.value);
        // The row holds an index, but Display holds a sample count. "High" has 2 samples, which is
        // index 1. A new preset needs a count that occurs in Samples, because IndexOf gives -1 for
        // others.
        Choice.FindAndSetBundle("anti_aliasing", rows, Array.IndexOf(Samples, Display.AntiAliasing));
        Choice.FindAndSetBundle("texture_quality", rows, Display.TextureReduction);
        Choice.FindAndSetBundle("v_sync", rows, Display.VSyncCount);
        foreach (var effect in new[] { "ambient_occlusion", "enable_clouds", "high_quality_water" })
            ToggleBundle.FindAndSetBundle(effect, rows, preset.value > 0);
    }

    static void ApplyPreset(Choice row)
    {
        Logging("Setting Quality to {0} from {1}", row.Chosen, QualityLevels.Current);
        Video.qualitylevel = row.value;
        // For "Custom", ApplyPresetToRows returns early, so it is here that Current becomes 4. The
        // log line above comes first because it prints the old level.
        QualityLevels.Switch(row.value);
    }

    static void ApplyResolution(DropDownBundle<VantorResolution> row)
    {
        if (row.IsDirty())
            VideoRevertPopup.ShowOnce();
        App.SetResolution(row.Chosen);
        // The scaling is worked out from the current resolution, so it has to follow the change of
        // size.
        Interface.WidthOrHeight = VantorResolution.ScalingFromCurrent();
    }

    static void ApplyFullScreen(ToggleBundle row)
    {
        Logging("Set display mode to {0}.", row.value ? "fullscreen" : "windowed");
        // Asked before the switch, because the row reads its current state from App.IsFullscreen,
        // which the next call changes.
        bool isChange = row.IsDirty();
        App.SetFullscreen(row.value);

        // In full screen, choosing a window size only saves it. Apply it now.
        if (!row.value && VantorResolution.Find(Video.resolution) is { } size)
            App.SetResolution(size);
        if (isChange)
            VideoRevertPopup.ShowOnce();
    }

    static void ApplyClouds(ToggleBundle row)
    {
        Logging("Turned clouds {0}.", OnOff(row.value));
        Video.cloudsEnabled = row.value;
        // Without a world, or in one whose meta has no 3D clouds, the pattern does not match and
        // the choice is only stored.
        if (App.GetWorld()?.meta is WorldMeta3d { clouds: { } clouds })
            clouds.Node.Active = row.value;
    }

    static void ApplyWater(ToggleBundle row)
    {
        Logging("Turned highqualityWater {0}.", OnOff(row.value));
        // Stored before the renderers are told, since ApplyQualitySetting is not passed the new
        // value.
        Video.highqualityWater = row.value;
        if (App.GetWorld()?.meta is WorldMeta3d map)
            foreach (var water in map.root.GetAllInChildren<WaterRenderer3d>())
                water.ApplyQualitySetting();
    }

    static void ApplyAmbientOcclusion(ToggleBundle row)
    {
        Logging("Turned Ambient Occlusion {0}.", OnOff(row.value));
        // The row counts only 1 as on, so the switch is stored as 1 or 0. As with water, this
        // precedes the calls that take no value.
        Video.ambientOcculsion = row.value ? 1 : 0;
        var profiles = Scenes.FindAll<PostProcessingProfileSettings>();
        Logging("Located {0} PostProcessingProfileSettings", profiles.Count);
        foreach (var profile in profiles)
            profile.ApplySettings();
    }

    static void ApplyShadows(Choice row)
    {
        Logging("Setting Shadows to {0} from {1}", row.Chosen, Video.shadows);
        // Compares with the preset's level rather than with Display. If Current is "Custom" (4),
        // each of the levels 0 to 3 differs, so the saved preset stays "Custom".
        CompareSetting(QualityLevels.Current, row.value);
        Video.shadows = row.value;
        ShadowsBundle.GetAll()[row.value].onApply();
    }

    static void ApplyAntiAliasing(Choice row)
    {
        Logging("Setting AA to {0} from {1}", row.Chosen, Display.AntiAliasing);
        CompareSetting(Display.AntiAliasing, Samples[row.value]);
        (Video.antialiasing, Display.AntiAliasing) = (row.value, Samples[row.value]);
    }

    static void ApplyTextures(Choice row)
    {
        Logging("Setting Texture quality to {0} from {1}", row.Chosen, Display.TextureReduction);
        CompareSetting(Display.TextureReduction, row.value);
        Display.TextureReduction = Video.textureQuality = row.value;
    }

    static void ApplyFrameRate(Choice row)
    {
        // The log reads the old rate through the saved index, so that index must be in range,
        // which GameSettings.Video.ApplyDetails ensures when it runs. There is no CompareSetting
        // here because presets contain no frame rate.
        Logging(
            "Target framerate to {0} ({1}) from {2} ({3})",
            row.Chosen,
            FrameRates[row.value],
            Video.fpsTarget,
            FrameRates[Video.fpsTarget]
        );
        (Video.fpsTarget, Display.FrameCap) = (row.value, FrameRates[row.value]);
    }

    static void ApplyVSync(Choice row)
    {
        Logging("V Sync to {0} from {1}", row.Chosen, Display.VSyncCount);
        // The row's index is the count itself. Presets use only 0 and 1, so choosing 2 right after
        // a preset is applied makes it "Custom".
        CompareSetting(Display.VSyncCount, row.value);
        Display.VSyncCount = Video.vSyncCount = row.value;
    }
}
