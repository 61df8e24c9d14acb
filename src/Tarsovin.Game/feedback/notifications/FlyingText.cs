namespace vantor.ui;

/// <summary>Floats short texts away from a point and fades them: a ready text, or the change of a value.</summary>
public class FlyingText : Component, Serializable
{
    const float UnitsASecond = 100;
    static float LineHeight => Theme.Sized(28, 44);

    /// <param name="container">The text with its causes.</param>
    public class Bundle(Widget container, Label text, float height)
    {
        public readonly Widget container = container;
        public readonly Label text = text;
        public readonly float height = height;
        public float elapsed;
    }

    /// <summary>The point that texts start from.</summary>
    public readonly Widget rect;

    /// <summary>Makes one text.</summary>
    public Func<Label> container = () => Theme.Subheading().Bold().Outlined().Color(Theme.Cream);
    public readonly LinkedList<Bundle> texts = [];
    public float speedMultiplier = 1;
    public float lastValue;
    public bool isMoney;

    /// <summary>Puts a change's causes before the figure, where there is no room after it.</summary>
    public bool causesComeFirst;

    /// <summary>Puts them under the figure, where there is no room beside it.</summary>
    public bool causesAreBelow;

    /// <summary>The causes of the money's changes stay clear of a campaign's tactics.</summary>
    public float widestCauses = Theme.Sized(272, 560);
    public float tallestCauses = float.PositiveInfinity;
    public Vector2 direction = Vector2.UnitY;
    public Color positive = Theme.DarkInk.Good;
    public Color negative = Theme.DarkInk.Bad;
    public Color otherPlayerColor = new(0.976f, 0.518f, 0.212f);

    /// <summary>A text's whole life in seconds. It fades during the last of them.</summary>
    public float timeBeforeFading = 1;

    public FlyingText() =>
        rect = new Widget().Named("FlyingText").LeftToRight().Size(0).At(0, 0).ClickThrough().With(this);

    /// <summary>Flies the difference from the value last shown, if there is one.</summary>
    /// <param name="causes">What made it up, in the player's language, to fly beside it.</param>
    public void SetValue(
        float value,
        bool fromOtherPlayer = false,
        IReadOnlyList<(string name, int amount)>? causes = null
    )
    {
        float diff = value - lastValue;
        if (diff == 0)
            return;
        // Changes made out of sight would wait there, and all fly together when the readout is shown.
        if (!rect.IsLive)
        {
            lastValue = value;
            return;
        }
        var text = Launch(Signed(diff, Locale.CurrentLanguage.rightToLeft ? " " : ""), Explain(diff, causes ?? []));
        text.Color =
            fromOtherPlayer ? otherPlayerColor
            : diff > 0 ? positive
            : negative;
        lastValue = value;
    }

    public void SetValue(string text) => Launch(text);

    public void SetLastValue(float value) => lastValue = value;

    public void Serialize(Context context, SerializationVersion version, Phase phase) =>
        context.Serialize(ref lastValue);

    protected override void WhenCreated() => Locale.LanguageSwitched += Clear;

    protected override void WhenDestroyed() => Locale.LanguageSwitched -= Clear;

    protected override void EachFrame()
    {
        float dt = FoundationSimulator.realTime;
        for (var link = texts.First; link != null; )
        {
            var (done, flight) = (link, link.Value);
            link = link.Next;
            flight.container.Position += (speedMultiplier * UnitsASecond * dt * direction).ToVector3(0);
            flight.elapsed += dt;
            float alpha = timeBeforeFading - flight.elapsed;
            flight.container.Opacity = Maths.Clamp01(alpha);
            if (alpha > 0)
                continue;
            flight.container.Destroy();
            texts.Remove(done);
        }
    }

    // A menu stops the texts in the air, and one in the old language would fly on after it.
    void Clear()
    {
        foreach (var flight in texts)
            flight.container.Destroy();
        texts.Clear();
    }

    string Signed(float change, string space = "")
    {
        string amount = isMoney ? Locale.Money(MathF.Abs(change), 0) : $"{MathF.Abs(change)}";
        return (change > 0 ? "+" : "-") + space + amount;
    }

    // A cause of the whole change needs no figure of its own.
    string Explain(float change, IReadOnlyList<(string name, int amount)> causes) =>
        causes is [var only] && only.amount == change
            ? only.name
            : string.Join('\n', causes.Select(cause => $"{cause.name} {Signed(cause.amount)}"));

    Label Launch(string message, string explanation = "")
    {
        var text = container();
        text.Text = message;
        var words = Theme.Text().Outlined().Color(Theme.Cream).Wrapped().Set(label => label.Active = explanation != "");
        words.Text = explanation;
        float width = MathF.Min(words.PreferredWidth, widestCauses);
        words.Width(width).MaxHeight(tallestCauses);

        var plate = new Box(causesComeFirst ? [words, text] : [text, words])
            .Color(FrontEnd.IsTouch ? Theme.Dark : Color.Clear)
            .Rounded(Theme.Corner)
            .Pad(12, 0);
        plate.Arrangement = causesAreBelow ? Arrangement.Column : Arrangement.Row;
        rect.Add(plate.LeftToRight().Centered().Gap(causesAreBelow ? 0 : 8).At(0, 0));

        // The figure's middle starts at the point.
        float side =
            causesAreBelow ? 0.5f
            : causesComeFirst ? 1
            : 0;
        float aside = (side - 0.5f) * (text.PreferredWidth + plate.Padding.Horizontal);
        plate.Pivot(side, 0.5f).Margin(aside, 0, -aside, 0);

        // Those that have only just set off make room.
        float height = MathF.Max(LineHeight, plate.Size.Y);
        float room = height / 2 + Theme.Sized(0, Theme.EdgeMargin);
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
