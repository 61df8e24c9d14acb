namespace vantor.ui;

/// <summary>
/// Short texts that move away from a point and fade out. They show a message, or by how much a value has changed.
/// </summary>
public class FlyingText : Component, Serializable
{
    const float UnitsPerSecond = 100;

    public class Bundle(Label text)
    {
        public readonly Label text = text;
        public float elapsed;
    }

    /// <summary>The point where the texts start.</summary>
    public readonly Widget rect;

    /// <summary>Creates the label of a text.</summary>
    public Func<Label> container = () => Theme.Subheading().Bold().Outlined().Color(Theme.Cream);
    public readonly LinkedList<Bundle> texts = [];
    public float speedMultiplier = 1;
    public float lastValue;
    public bool isMoney;
    public Vector2 direction = Vector2.UnitY;
    public Color positive = Theme.InkOnDark.Good;
    public Color negative = Theme.InkOnDark.Bad;
    public Color otherPlayerColor = new(0.976f, 0.518f, 0.212f);

    /// <summary>How many seconds a text is shown. It fades out during the last of them.</summary>
    public float timeBeforeFading = 1;

    public FlyingText() =>
        rect = new Widget().Named("FlyingText").LeftToRight().Size(0).At(0, 0).ClickThrough().With(this);

    /// <summary>Shows by how much the value has changed. Shows nothing if it has not, or if this is hidden.</summary>
    public void SetValue(float value, bool fromOtherPlayer = false)
    {
        float diff = value - lastValue;
        lastValue = value;
        // Do not queue changes while the display is hidden, or they would all appear together when it is shown.
        if (diff == 0 || !rect.IsLive)
            return;
        string sign = diff > 0 ? "+" : "-";
        string amount = isMoney ? Locale.Money(MathF.Abs(diff), 0) : $"{MathF.Abs(diff)}";
        ShowText(Locale.CurrentLanguage.rightToLeft ? $"{sign} {amount}" : sign + amount).Color =
            fromOtherPlayer ? otherPlayerColor
            : diff > 0 ? positive
            : negative;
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
        float dt = FoundationSimulator.realTime;
        for (var link = texts.First; link != null; )
        {
            var (done, flight) = (link, link.Value);
            link = link.Next;
            flight.text.Position += (speedMultiplier * UnitsPerSecond * dt * direction).ToVector3(0);
            flight.elapsed += dt;
            float alpha = timeBeforeFading - flight.elapsed;
            flight.text.Opacity = Maths.Clamp01(alpha);
            if (alpha > 0)
                continue;
            flight.text.Destroy();
            texts.Remove(done);
        }
    }

    void Clear()
    {
        foreach (var flight in texts)
            flight.text.Inactive().Destroy();
        texts.Clear();
    }

    Label ShowText(string message)
    {
        // A text that does not move would be covered by the next one.
        if (speedMultiplier == 0)
            Clear();
        var text = rect.Add(container().At(0, 0));
        text.Text = message;
        text.Width = text.PreferredWidth;
        texts.AddLast(new Bundle(text));
        return text;
    }
}
