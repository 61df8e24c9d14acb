/*
 * Builds the panel's widgets and ties each control to its settings row. The constructor makes the
 * frame of tabs, scroll area and buttons, and WillShowFirstTime later calls SetupCard for each
 * card, which turns its rows into widgets through SetupRow. Player input goes from a control to
 * its row's OnChange. Values come back through onRefreshField, to which each setup method adds a
 * handler that is not removed again, so a card should be set up only once per panel.
 */
namespace vantor.menu;

public partial class MenuSettingsPanel3d
{
    const float ControlWidth = 544;

    public readonly Label tooltip;
    public readonly ScrollView scrollRect;
    public readonly Button applyButton;

    /// <summary>
    /// The tabs follow the order of SettingsCard.GetAll(), and so does frames, so the index given
    /// to OnTabChange fits both. frames stays empty until WillShowFirstTime has run.
    /// </summary>
    public MenuSettingsPanel3d() =>
        Column(
                Column(Theme.Tabs(OnTabChange, SettingsCard.GetAll().Select(card => card.ident)), Theme.Divider()),
                scrollRect = Theme.Scroll().Grow(),
                Theme.Divider(),
                Row(
                        tooltip = Theme.Text().Muted().Grow(),
                        Theme.QuietButton("Back", OnBack),
                        Theme.QuietButton("Defaults", OnDefault),
                        applyButton = Theme.MainButton("Apply", Apply)
                    )
                    .Gap(16)
            )
            .Gap(16)
            .Grow()
            .With(this);

    /// <summary>Adds a row at the end of the first card. Its control takes effect without "Apply".</summary>
    public void AddToGeneral(string english, string hint, Widget control) =>
        frames[0].Add(AddTooltip(hint, Line(english, control)));

    static Widget Line(string english, Widget control) => Line(Theme.Text(english), control);

    static Widget Line(Label name, Widget control) =>
        Theme.FormRow(name, control, ControlWidth).Containing(Theme.Divider().Anchor(Anchor.BottomEdge)).Pad(8, 0);

    /// <summary>
    /// Rows for which SetupRow returns null are left out by OfType.
    /// </summary>
    Widget SetupCard(SettingsCard card) =>
        Column(card.fields.Select(SetupRow).OfType<Widget>()).Named(card.ident).Gap(0);

    /// <summary>
    /// The result is null for a key binding without an alternative, a dropdown without values and a
    /// kind of row not listed here. Language names and resolutions are shown as they are, without
    /// translation. A slider builds its own line because it needs to hold the name label itself.
    /// </summary>
    Widget? SetupRow(FieldBundle row) =>
        row switch
        {
            ButtonBundle button => AddTooltip(row.tooltip, Theme.QuietButton(row.name, button.action)),
            SubheaderBundle => AddTooltip(row.tooltip, Theme.Subheading(row.name)),
            DividerBundle => Spacer(16),
            ToggleBundle toggle => Line(row, SetupToggle(toggle)),
            DropDownBundle<string> texts => Line(row, SetupDropdown(texts, translated: row.ident != "language")),
            DropDownBundle<VantorResolution> sizes => Line(row, SetupDropdown(sizes, translated: false)),
            SliderBundle slider => SetupSlider(slider),
            CarouselBundle carousel => Line(row, SetupCarousel(carousel)),
            KeyBindBundle { alternative: { } second } key => SetupKeyBind(key, second),
            _ => null,
        };

    /// <summary>
    /// Passing null on drops the whole row, where otherwise a name would stand without a control.
    /// </summary>
    Widget? Line(FieldBundle row, Widget? control) => control == null ? null : Line(row, Theme.Text(row.name), control);

    Widget Line(FieldBundle row, Label name, Widget control) =>
        AddTooltip(row.tooltip, Line(name, control).Named(row.ident));

    /// <summary>
    /// The text is looked up at each hover, so it follows a change of language.
    /// </summary>
    Widget AddTooltip(string english, Widget line) =>
        line.OnHover(() => tooltip.Text = Locale.Text(english), () => tooltip.Text = "");

    // Refresh all controls, because changing one row can change the pending values of others.
    void Change<TValue, TRow>(FieldBundle<TValue, TRow> row, TValue value)
        where TValue : struct
        where TRow : FieldBundle<TValue, TRow>
    {
        // The row must take the value before the refresh, which would otherwise put the old one
        // back into the control. Rows without an onChangeAction skip the refresh.
        row.OnChange(value);
        if (row.onChangeAction != null)
            onRefreshField();
    }

    Toggle SetupToggle(ToggleBundle row)
    {
        var toggle = Theme.Switch(null, row.value, isOn => Change(row, isOn));
        // Setting the value silently keeps a refresh from calling Change, which could start
        // another refresh.
        onRefreshField += () => toggle.SetWithoutNotify(row.value);
        return toggle;
    }

    Dropdown? SetupDropdown<TOption>(DropDownBundle<TOption> row, bool translated)
    {
        if (row.values.Count == 0)
        {
            Log.Warning("Attempted to create dropdown {0} but no values have been given, skipping {0}", row.name);
            return null;
        }
        var dropdown = Theme.Dropdown(new VantorDropdown { TranslatesOptions = translated });
        dropdown.Changed += index => Change(row, index);
        // The dropdown has no options until the first refresh. They are replaced before the index
        // is set, because the index refers to the new list. A resolution reads "1280x720 [16:9]",
        // or just "1000x700" if its aspect is zero.
        onRefreshField += () =>
        {
            dropdown.Options = [.. row.values.Select(option => $"{option}")];
            dropdown.SetWithoutNotify(row.value);
        };
        return dropdown;
    }

    Widget SetupSlider(SliderBundle row)
    {
        var slider = Theme.Slider(row.min, row.max, row.value);
        slider.Silent = true;
        slider.ident = Theme.Text(row.name);
        slider.valuePreview = Theme.Figure().Width(72).AlignRight();
        // Dragging updates only this row and its own figure, without refreshing the other
        // controls.
        slider.Changed += value =>
        {
            row.OnChange(value);
            row.FormatSlider(slider);
        };
        onRefreshField += () =>
        {
            // The silent set does not run the Changed handler, so the figure has to be formatted
            // here as well.
            slider.SetWithoutNotify(row.value);
            row.FormatSlider(slider);
        };
        return Line(row, slider.ident, Row(slider.Grow(), slider.valuePreview).Gap(16));
    }

    TabStrip SetupCarousel(CarouselBundle row)
    {
        var states = Theme.Segments(row.OnChange, row.states);
        // A value outside the tabs, such as -1 or 3 with three tabs, finds no tab and selects
        // nothing.
        onRefreshField += () => states.Tabs.ElementAtOrDefault(row.value)?.SetWithoutNotify(true);
        return states;
    }

    /// <summary>
    /// The two bindings share one line, with the name and tooltip of the first, but each button
    /// captures and shows its own key.
    /// </summary>
    Widget SetupKeyBind(KeyBindBundle row, KeyBindBundle second)
    {
        var keys = new KeyCodeInputField(row.name);
        Follow(row, keys.button, keys.displayText);
        Follow(second, keys.alternative, keys.displayTextAlternative);
        return Line(row, keys.ident, Grid(2, keys.button, keys.alternative).Gap(8));

        void Follow(KeyBindBundle key, Button button, Label shown)
        {
            button.Clicked += () => StartCapture(key);
            onRefreshField += () =>
            {
                // Clicking the second button while the first is waiting moves capturedRow, and the
                // refresh then gives the first its key name back.
                button.Selected = capturedRow == key;
                shown.Text = button.Selected ? Locale.Text("Press a key") : ButtonEvent.NameOf(key.value);
                shown.Tone = key.value == Key.None ? Tone.Muted : Tone.Text;
            };
        }
    }
}
