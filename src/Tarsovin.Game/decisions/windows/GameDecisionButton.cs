namespace vantor.ui;

/// <summary>One of the decision window's option cards.</summary>
public partial class GameDecisionButton : Component
{
    public readonly Widget rectTransform;
    public readonly Widget content;
    public readonly Widget group;
    public readonly Label title;
    public readonly Label outcome;
    public readonly AnswerButton button;
    public readonly Meter fill;

    /// <summary>A few words about effects that the option's own lines do not mention.</summary>
    public readonly Widget explain;
    public readonly DecisionWindow decisionWindow;
    public BaseGameDecisions.OptionBlock? option;
    public BaseGameDecisions.EngagedDecision? decision;

    readonly Image padlock;
    readonly Label caption;
    readonly Label cancelHint;

    public void ConfigureWithOption(BaseGameDecisions.EngagedDecision decision, BaseGameDecisions.OptionBlock option)
    {
        this.decision = decision;
        this.option = option;
        SetIntelAvailable(true);
        ShowProgress(null);
        Node.Name = title.Text = option.title;
        button.Active = true;
        button.RestartDelay();
        Refresh();
    }

    public void Refresh()
    {
        if (decision == null || option == null)
            return;
        UpdateFlavourText();
        UpdateAlpha();
        padlock.Active = option.isLocked;
        explain.Active = option.explanation != null;
        caption.Text = Tinted(option.caption, option.isCaptionGood);
    }

    public void UpdateFlavourText()
    {
        if (option == null)
            return;
        outcome.Text =
            option.isLocked ? option.lockedMessage
            : option.flavours.Count == 0 ? Locale.Text("Nothing happens")
            : string.Concat(option.flavours.Select((line, i) => $"{Tinted(option, line, i)} \n"));
    }

    public void UpdateAlpha() => group.Opacity = option is { isLocked: true } ? decisionWindow.disabledAlphaValue : 1;

    public void SetIntelAvailable(bool hasIntel) => outcome.Active = hasIntel;

    /// <summary>Shows how far the card has filled up. Null means that the option is not being chosen.</summary>
    public void ShowProgress(float? progress)
    {
        button.Selected = progress != null;
        fill.FillAmount = progress ?? 0;
        fill.Opacity = progress == null ? 0 : 1;
        explain.Opacity = progress == null ? 1 : 0;
        cancelHint.Active = progress < 1;
    }

    // There are no tooltips by touch, so show the text in a dialog.
    void Explain() => decisionWindow.Explain(option?.explanation ?? "");

    // Tints the whole line if it shows a chance, and otherwise each row that is good or bad news.
    static string Tinted(BaseGameDecisions.OptionBlock option, string line, int index)
    {
        if (option.isHopeful.TryGetValue(index, out var isHopeful))
            return Tinted(line, isHopeful);
        var (english, args) = option.sources[index];
        var (rows, tones) = (line.Split('\n'), EffectTones.Of(english, args));
        return rows.Length == tones.Length ? string.Join('\n', rows.Zip(tones, Tinted)) : line;
    }

    static string Tinted(string text, bool? isGood) =>
        isGood == null ? text : $"<color={(isGood == true ? "#00FF00" : "#FF0000")}>{text}</color>";
}
