namespace vantor.menu;

/// <summary>The rows of the touch settings: an icon, a name and an explanation, with the control at the end.</summary>
public static class SettingRow
{
    const float SheetWidth = 1440;
    const float Height = Interface.MinTouchSize;
    const float ControlWidth = 560;

    /// <summary>The panel with the rows. Five rows fit on a phone.</summary>
    public static Widget Sheet(params IEnumerable<Node> rows) =>
        Column(Theme.Panel(rows).Pad(16).Gap(8).Width(SheetWidth)).Centered();

    /// <summary>A switch. The whole row can be tapped.</summary>
    public static Toggle Switch(MaterialIconKind icon, string name, string? meaning, Action onChange)
    {
        var toggle = Labelled(new Toggle(), icon, name, meaning);
        toggle.Changed += _ => onChange();
        return toggle.Containing(new SlidingSwitch(toggle));
    }

    /// <summary>A row that opens the screen with the setting.</summary>
    public static Button LinkRow(MaterialIconKind icon, string name, string where, Action onClick) =>
        Labelled(new Button(), icon, name, where).Containing(Theme.RowArrow()).OnClick(onClick);

    public static Box With(Node control, MaterialIconKind icon, string name, string? meaning) =>
        Labelled(new Box(), icon, name, meaning)
            .Containing(Stack(control).Width(ControlWidth).Ink(Theme.InkOnDark with { Raised = Theme.Track }));

    static T Labelled<T>(T row, MaterialIconKind icon, string name, string? meaning)
        where T : Box
    {
        var words = Column(Theme.Subheading(name)).Grow();
        if (meaning != null)
            words.Add(Theme.Caption(meaning));
        return row.Containing(Theme.Icon(icon, 60).Color(Tone.Accent), words)
            .AsRow()
            .AlignMiddle()
            .Gap(32)
            .Pad(32, 0, 24, 0)
            .Height(Height)
            .Color(Tone.Raised)
            .Rounded(Theme.Corner);
    }
}
