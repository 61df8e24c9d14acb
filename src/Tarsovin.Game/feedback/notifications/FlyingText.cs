namespace vantor.ui;

/// <summary>
/// Short texts that move away from a point and fade out. They show a message, or by how much a value has changed.
/// </summary>
public class FlyingText : Component, Serializable
{
    const float UnitsPerSecond = 100;
    static float LineHeight => Theme.DesktopOrTouch(28, 44);

    /// <param name="container">The text together with its causes.</param>
    public class Bundle(Widget container, Label text, float height)
    {
        public readonly Widget container = container;
        public readonly Label text = text;
        public readonly float height = height;
        public float elapsed;
    }

    /// <summary>The point where the texts start.</summary>
    public readonly Widget rect;

    /// <summary>Creates the label of a text.</summary>
    public Func<Label> container = () => Theme.Subheading().Bold().Color(Theme.Cream);
    public readonly LinkedList<Bundle> texts = [];
    public float speedMultiplier = 1;
    public float lastValue;
    public bool isMoney;

    /// <summary>Shows the causes below the amount, for places that have no room beside it.</summary>
    public bool causesAreBelow;

    /// <summary>Shows the causes to the left of the amount in every language, for places at the right edge.</summary>
    public bool isAtRightEdge;

    /// <summary>The largest width of the causes. It keeps them from covering the icons of a campaign's perks.</summary>
    public float maxCausesWidth = Theme.DesktopOrTouch(272, 560);

    /// <summary>Causes that need more room than this are left out.</summary>
    public float maxCausesHeight = float.PositiveInfinity;

    /// <summary>If set, texts take the place of this widget, which is hidden meanwhile.</summary>
    public Widget? replaced;
    public Vector2 direction = Vector2.UnitY;
    public Color positive = Theme.InkOnDark.Good;
    public Color negative = Theme.InkOnDark.Bad;
    public Color otherPlayerColor = new(0.976f, 0.518f, 0.212f);

    /// <summary>How many seconds a text is shown. It fades out during the last of them.</summary>
    public float timeBeforeFading = 1;

    public FlyingText() =>
        rect = new Widget().Named("FlyingText").LeftToRight().Size(0).At(0, 0).ClickThrough().With(this);

    /// <summary>Shows by how much the value has changed. Shows nothing if it has not, or if this is hidden.</summary>
    /// <param name="causes">The translated reasons for the change, which are shown with it.</param>
    public void SetValue(
        float value,
        bool fromOtherPlayer = false,
        IReadOnlyList<(string name, int amount)>? causes = null
    )
    {
        float diff = value - lastValue;
        if (diff == 0)
            return;
        // Do not queue changes while the display is hidden, or they would all appear together when it is shown.
        if (!rect.IsLive)
        {
            lastValue = value;
            return;
        }
        var text = ShowText(Signed(diff, Locale.CurrentLanguage.rightToLeft ? " " : ""), Explain(diff, causes ?? []));
        text.Color =
            fromOtherPlayer ? otherPlayerColor
            : diff > 0 ? positive
            : negative;
        lastValue = value;
    }

    public void SetValue(string text) => ShowText(text);

    public void SetLastValue(float value) => lastValue = value;

    public void Serialize(Context context, SerializationVersion version, Phase phase) =>
        context.Serialize(ref lastValue);

    // Texts stand still while a menu is open. Without this, one in the old language would continue afterwards.
    protected override void WhenCreated() => Locale.LanguageSwitched += Clear;

    protected override void WhenDestroyed() => Locale.LanguageSwitched -= Clear;

    protected override void EachFrame()
    {
        // Texts stand still while the game is paused, unless they are shown in place of a widget.
        float dt = replaced == null ? FoundationSimulator.realTime : Time.UnscaledDelta;
        for (var link = texts.First; link != null; )
        {
            var (done, flight) = (link, link.Value);
            link = link.Next;
            flight.container.Position += (speedMultiplier * UnitsPerSecond * dt * direction).ToVector3(0);
            flight.elapsed += dt;
            float alpha = timeBeforeFading - flight.elapsed;
            flight.container.Opacity = Maths.Clamp01(alpha);
            if (alpha > 0)
                continue;
            flight.container.Destroy();
            texts.Remove(done);
        }

        // The replaced widget returns while the text fades out, and while BottomBar hides the text.
        replaced?.Opacity = Maths.Clamp01(1 - 2 * rect.Opacity * (texts.Last?.Value.container.Opacity ?? 0));
    }

    void Clear()
    {
        foreach (var flight in texts)
            flight.container.Inactive().Destroy();
        texts.Clear();
    }

    string Signed(float change, string space = "")
    {
        string amount = isMoney ? Locale.Money(MathF.Abs(change), 0) : $"{MathF.Abs(change)}";
        return (change > 0 ? "+" : "-") + space + amount;
    }

    // If one cause explains the whole change, do not repeat the amount.
    string Explain(float change, IReadOnlyList<(string name, int amount)> causes) =>
        causes is [var only] && only.amount == change
            ? only.name
            : string.Join(
                // A text that replaces a widget is in a narrow panel, where a cause can take several lines. So a small
                // gap separates the causes.
                replaced == null
                    ? "\n"
                    : "\n<size=12>\n</size>",
                causes.Select(cause => $"{cause.name} {Signed(cause.amount)}")
            );

    Label ShowText(string message, string explanation = "")
    {
        // A text that does not move would be covered by the next one.
        if (speedMultiplier == 0)
            Clear();
        var text = container();
        text.Text = message;
        var words = Theme.Caption().Color(Theme.Cream).Wrapped();
        words.Text = explanation;
        float width = MathF.Min(words.PreferredWidth, maxCausesWidth);
        words.Width(width).Active = explanation != "" && words.PreferredHeight(width) <= maxCausesHeight;

        // In right-to-left languages, the causes are to the left, and so follow the amount.
        bool causesAreLeft = !causesAreBelow && (isAtRightEdge || Label.ReadsRightToLeft);
        if (causesAreBelow)
            words.AlignCenter();
        else if (causesAreLeft)
            words.LeftToRight().AlignRight();
        var plate = new Box(causesAreLeft ? [words, text] : [text, words])
            .Color(replaced == null ? Theme.Dark : Color.Clear)
            .Rounded(Theme.Corner)
            .Pad(causesAreBelow ? 4 : 12, 4);
        plate.Arrangement = causesAreBelow ? Arrangement.Column : Arrangement.Row;
        rect.Add(plate.LeftToRight().Centered().Gap(causesAreBelow ? 0 : 8).At(0, 0));

        // The middle of the amount, and not of the whole text, lies on the starting point.
        float side =
            causesAreBelow ? 0.5f
            : causesAreLeft ? 1
            : 0;
        float aside = (side - 0.5f) * (text.PreferredWidth + plate.Padding.Horizontal);
        plate.Pivot(side, 0.5f).Margin(aside, 0, -aside, 0);

        // Move texts that have just started further along, so that the new one does not overlap them.
        float height = MathF.Max(LineHeight, plate.Size.Y);
        float room = height / 2 + Theme.DesktopOrTouch(0, Theme.EdgeMargin);
        foreach (var flight in texts.Reverse())
        {
            float flown = Vector2.Dot(flight.container.Position.XY(), direction);
            flight.container.Position = (MathF.Max(flown, room + flight.height / 2) * direction).ToVector3(0);
            room += flight.height;
        }
        texts.AddLast(new Bundle(plate, text, height));
        return text;
    }
}
