/*
 * Builds the widgets of one option card once, in the constructor, and keeps the parts that change
 * later. ConfigureWithOption and Refresh fill in the texts and the padlock, while ShowProgress
 * swaps the explanation for the cancel hint and the bar. The root widget is stored under three
 * names, so the opacity that UpdateAlpha sets through group dims the whole card.
 */
namespace vantor.ui;

public partial class GameDecisionButton
{
    static float EffectSize => Theme.DesktopOrTouch(20, 30);

    public GameDecisionButton(DecisionWindow window)
    {
        decisionWindow = window;
        // A click passes this component, not the option, to PickOption, so the same card can be
        // configured with another option without being rewired.
        button = Theme.OptionCard(
            () => window.PickOption(this),
            Row(
                    title = Theme.Subheading().Bold().Wrapped().Grow(),
                    padlock = Theme.Icon(MaterialIconKind.Lock).Color(Tone.Bad)
                )
                .Gap(8)
                .AlignTop(),
            outcome = Theme.Paragraph().FontSize(EffectSize).AlignTop().Grow(),
            // While the bar fills up, the hint replaces the explanation. The choice counts once the bar is full.
            Stack(
                    explain = Row(
                            caption = Theme.Paragraph().FontSize(EffectSize).Grow(),
                            FrontEnd.IsTouch
                                ? Theme
                                    .IconButton(MaterialIconKind.Information, "", Explain)
                                    .Size(Theme.MinControlSize + 16)
                                : Theme.Icon(MaterialIconKind.Information)
                        )
                        .Gap(8)
                        .AlignMiddle(),
                    cancelHint = (
                        FrontEnd.IsTouch ? Theme.Caption("Tap again to cancel") : Theme.Caption("Click again to cancel")
                    ).Anchor(Anchor.TopLeft),
                    fill = Theme.Bar(Theme.Gold).Height(8).Anchor(Anchor.BottomEdge)
                )
                .MinHeight(Theme.DesktopOrTouch(32, 56))
        );
        button.Silent = true;
        // The lambda reads option when it is called. In the constructor option is still null, and
        // each ConfigureWithOption replaces it.
        explain.Tooltip(() => option?.explanation ?? "").HasTooltipBelow = true;

        // With a width of 0, all cards get the same share of the row, whatever their texts.
        rectTransform = content = group = button.Width(0).Grow().With(this);
    }
}
