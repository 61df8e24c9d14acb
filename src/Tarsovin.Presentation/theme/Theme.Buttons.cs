namespace vantor.ui;

// Overloads with a "button" parameter apply the same style to a button of a derived class.
public static partial class Theme
{
    static readonly Color HighlightColor = Color.White.WithAlpha(0.22f);

    /// <summary>The button for the main action, in gold. Use at most one per screen.</summary>
    public static Button MainButton(string? english = null, Action? onClick = null, MaterialIconKind? icon = null) =>
        MainButton(new Button(), english, icon).OnClick(onClick);

    /// <summary>The main button of a dialog or a page. The Enter key clicks it too.</summary>
    public static Button OkButton(string? english = null, Action? onClick = null) =>
        MainButton(english, onClick).With(new EnterKey());

    public static T MainButton<T>(T button, string? english = null, MaterialIconKind? icon = null)
        where T : Button =>
        WithText(button, english, icon).Color(Gold).Ink(InkOnGold).Set(b => b.HoverColor = HighlightColor);

    /// <summary>The standard button. It is gold while <see cref="Button.Selected"/> is true.</summary>
    public static Button QuietButton(string? english = null, Action? onClick = null, MaterialIconKind? icon = null) =>
        QuietButton(new Button(), english, icon).OnClick(onClick);

    public static T QuietButton<T>(T button, string? english = null, MaterialIconKind? icon = null)
        where T : Button => GoldWhenSelected(WithText(button, english, icon), filled: true);

    /// <summary>A red button for actions that cannot be undone.</summary>
    public static Button DangerButton(string? english = null, Action? onClick = null, MaterialIconKind? icon = null) =>
        WithText(new DangerButton(), english, icon).Color(Color.Hex("#B9223F")).Ink(InkOnDark).OnClick(onClick);

    /// <summary>A text button without a background, in the accent colour.</summary>
    public static Button LinkButton(string? english = null, Action? onClick = null) =>
        new Button(Text(english).Color(Tone.Accent).AlignCenter())
            .Height(DesktopOrTouch(40, MinControlSize))
            .Pad(8, 0)
            .Rounded(Corner)
            .OnClick(onClick);

    /// <summary>A button with only an icon. It is gold while <see cref="Button.Selected"/> is true.</summary>
    /// <param name="filled">Whether it has a background while it is not selected.</param>
    public static Button IconButton(
        MaterialIconKind icon,
        string tooltip,
        Action? onClick = null,
        bool filled = false
    ) => IconButton(new Button(), icon, tooltip, filled).OnClick(onClick);

    public static T IconButton<T>(T button, MaterialIconKind icon, string tooltip, bool filled = false)
        where T : Button =>
        GoldWhenSelected(
            button.Containing(Icon(icon)).Size(DesktopOrTouch(48, MinControlSize)).Rounded(Corner).Tooltip(tooltip),
            filled
        );

    public static Button CloseButton(Action? onClick) => IconButton(MaterialIconKind.Close, "Close", onClick);

    /// <summary>A large menu button: an icon, a title, a description and an arrow.</summary>
    public static Button MenuButton(
        MaterialIconKind icon,
        string english,
        string? detail = null,
        Action? onClick = null
    ) => MenuButton(new Button(), icon, english, detail).OnClick(onClick);

    public static T MenuButton<T>(T button, MaterialIconKind icon, string english, string? detail = null)
        where T : Button
    {
        var words = Column(Subheading(english)).Gap(4).Grow().AlignMiddle();
        if (detail != null)
            words.Add(FrontEnd.IsTouch ? Caption(detail).Wrapped() : Caption(detail));
        var plate = new Box(Icon(icon, DesktopOrTouch(32, 60)).Color(Tone.Accent))
            .Size(DesktopOrTouch(56, 96))
            .Rounded(Corner)
            .Color(Desk.WithAlpha(0.5f));
        return ListRow(button.Containing(plate, words, RowArrow())).MinHeight(DesktopOrTouch(88, 120));
    }

    /// <summary>A clickable row of a list. It has a gold outline while <see cref="Button.Selected"/> is true.</summary>
    public static Button ListRow(Action? onClick, params IEnumerable<Node> children) =>
        ListRow(new Button(children)).OnClick(onClick);

    public static T ListRow<T>(T button)
        where T : Button
    {
        button.Restyled += () => button.BorderWidth = button.Selected ? Outline : 0;
        return button
            .AsRow()
            .Gap(DesktopOrTouch(16, 24))
            .Pad(16, 8)
            .MinHeight(ControlHeight)
            .Color(Tone.Raised)
            .Rounded(Corner)
            .Border(Gold, 0);
    }

    /// <summary>A row of a list that stays selected. Only one row in a group is selected at a time.</summary>
    public static Toggle ChoiceRow(ToggleGroup? group, params IEnumerable<Node> children) =>
        ListRow(new Toggle(children) { Group = group });

    /// <summary>An answer on a sheet of paper. It is dark while <see cref="Button.Selected"/> is true.</summary>
    public static AnswerButton OptionCard(Action? onClick, params IEnumerable<Node> children)
    {
        var card = new AnswerButton(children).AsColumn().Pad(24).Gap(16).Color(Tone.Raised).Rounded(PanelCorner);
        card.Restyled += () => (card.Tone, card.Ink) = card.Selected ? (Tone.Surface, InkOnDark) : (Tone.Raised, null);
        return card.OnClick(onClick);
    }

    /// <summary>A tab. It is underlined while <see cref="Button.Selected"/> is true.</summary>
    public static T Tab<T>(T button, string? english = null)
        where T : Button
    {
        var name = Text(english).FontSize(Large).Muted().AlignCenter().Set(l => l.Weight = FontWeight.Medium);
        var underline = new Box().Color(Tone.Accent).Rounded().Height(4).Anchor(Anchor.BottomEdge, 8, 0).Inactive();
        button.Restyled += () =>
            (name.Tone, underline.Active) = (button.Selected ? Tone.Text : Tone.Muted, button.Selected);
        return button.Containing(name, underline).Height(DesktopOrTouch(64, ControlHeight)).Pad(32, 0).Rounded(Corner);
    }

    public static TabStrip Tabs(Action<int>? onChange, params IEnumerable<string> english) =>
        new TabStrip(english.Select(name => Tab(new Toggle(), name)), onChange).Gap(8);

    /// <summary>A row of small options, of which the selected one is gold.</summary>
    public static TabStrip Segments(Action<int>? onChange, params IEnumerable<string> english) =>
        new TabStrip(english.Select(Segment), onChange)
            .Color(Tone.Raised)
            .Rounded(PanelCorner)
            .Pad(4)
            .Gap(4)
            .Height(DesktopOrTouch(48, MinControlSize + 8));

    static Toggle Segment(string english) =>
        GoldWhenSelected(
            new Toggle(Text(english).Bold().AlignCenter()).Pad(16, 0).Rounded(Corner).Grow(),
            filled: false
        );

    static T WithText<T>(T button, string? english, MaterialIconKind? icon)
        where T : Button
    {
        if (icon is { } kind)
            button.Add(Icon(kind));
        button.Add(Subheading(english));
        return button
            .AsRow()
            .AlignCenter()
            .Gap(DesktopOrTouch(12, 16))
            .Pad(DesktopOrTouch(24, 32), 0)
            .Height(ControlHeight)
            .MinWidth(DesktopOrTouch(160, 240))
            .Rounded(Corner);
    }

    static T GoldWhenSelected<T>(T button, bool filled)
        where T : Button
    {
        void Restyle()
        {
            (button.Ink, button.HoverColor) = button.Selected ? (InkOnGold, HighlightColor) : default((Ink?, Color?));
            if (!button.Selected && filled)
                button.Tone = Tone.Raised;
            else
                button.Color = button.Selected ? Gold : Color.Clear;
        }

        button.Restyled += Restyle;
        Restyle();
        return button;
    }
}
