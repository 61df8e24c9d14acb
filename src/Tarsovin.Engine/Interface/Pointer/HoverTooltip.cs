namespace Tarsovin.Engine;

/// <summary>Shows the tooltip of the widget that the mouse rests on or that was tapped.</summary>
sealed class HoverTooltip
{
    const float DelaySeconds = 0.5f;
    const float Distance = 8;

    // Both are multiples of the font size.
    const float MinWrapWidth = 14;
    const float MaxWrapWidth = 22;

    Widget? subject;
    float since;
    Box? box;
    Label? label;
    Widget? table;
    string? shown;

    public void Follow(Widget? over)
    {
        over = NearestWithTooltip(over);
        if (over != subject)
            (subject, since) = (over, Time.Real);

        if (subject != null && Time.Real - since >= DelaySeconds)
            Show(subject);
        else if (box.Exists())
            box.Active = false;
    }

    /// <summary>
    /// Shows the tooltip of a tapped widget until the next touch; null hides it. For taps that do nothing else.
    /// </summary>
    public void Tap(Widget? touched) => subject = NearestWithTooltip(touched);

    /// <summary>Updates the tooltip of the tapped widget. Call this every frame.</summary>
    public void UpdateTapped()
    {
        if (subject is { IsLive: false })
            subject = null;
        if (subject != null)
            Show(subject);
        else if (box.Exists())
            box.Active = false;
    }

    static Widget? NearestWithTooltip(Widget? widget)
    {
        while (widget is { HasTooltip: false })
            widget = widget.ParentWidget;
        return widget;
    }

    // The lines with a tab are the rows of a table, which is below the other lines.
    void Write(string text, Label label, Widget table)
    {
        if (text == shown)
            return;
        shown = text;
        var lines = text.Split('\n').ToLookup(line => line.Contains('\t'));
        label.Text = string.Join('\n', lines[false]);
        foreach (var row in table.Children.ToArray())
            row.Inactive().Destroy();
        foreach (string line in lines[true])
        {
            var cells = line.Split('\t').Select(cell => new Label { Text = cell, FontSize = label.FontSize }).ToList();
            table.Add(Layouts.Row(cells).Gap(label.FontSize).AlignTop());
            cells[0].Wrapped().Grow();
        }
    }

    void Show(Widget about)
    {
        if (!box.Exists() || !label.Exists() || !table.Exists())
        {
            float fontSize = Interface.TooltipFontSize();
            label = new Label().FontSize(fontSize).Wrapped();
            table = new Widget().AsColumn();
            box = new Box(label, table)
                .AsColumn()
                .Named("Tooltip")
                .Color(Tone.Surface)
                .Rounded(8)
                .Shadowed()
                .Pad(0.8f * fontSize, 0.5f * fontSize);
            Interface.Overlay.Add(box.Border(Ink.Default.Line).Anchor(Anchor.Center).ClickThrough());
        }
        if (about.LiveTooltip?.Invoke() is { } live)
            Write(live, label, table);
        else if (!box.Active || label.English != about.Tooltip)
        {
            Write("", label, table);
            (label.English, shown) = (about.Tooltip, null);
        }
        box.Active = label.Text != "";

        // The tooltip of a wide widget, such as a panel, is no wider than that widget.
        var edge = about.ScreenRect;
        float width = Interface.ToCanvas(edge.Max).X - Interface.ToCanvas(edge.Min).X;
        float widest = MaxWrapWidth * label.FontSize;
        box.MaxWidth(width > MinWrapWidth * label.FontSize ? MathF.Min(width, widest) : widest);
        var half = box.Size / 2;
        var limit = Interface.Size / 2 - half - new Vector2(Distance);
        float below = Interface.ToCanvas(edge.Min).Y - Distance - half.Y;
        float above = Interface.ToCanvas(edge.Max).Y + Distance + half.Y;
        var centre = Interface.ToCanvas(edge.Center);
        var middle = new Vector2(centre.X, centre.Y > 0 || about.HasTooltipBelow ? below : above);

        // At the left and right edges, narrow widgets are in columns. Place the tooltip beside them, not on their
        // neighbours.
        bool isInColumn = MathF.Abs(centre.X) > limit.X && MathF.Abs(centre.Y) < Interface.Size.Y / 3 && width < half.X;
        if (isInColumn)
            middle =
                centre.X < 0
                    ? new(Interface.ToCanvas(edge.Max).X + Distance + half.X, centre.Y)
                    : new(Interface.ToCanvas(edge.Min).X - Distance - half.X, centre.Y);
        box.Position = Vector2.Max(-limit, Vector2.Min(middle, limit)).ToVector3();
    }
}
