namespace vantor.ui;

/// <summary>
/// A list that says what the selected initiative costs in Reputation, and which of the window's bars it would raise or
/// lower.
/// </summary>
public class EffectList : Widget
{
    readonly Line reputation = new(Locale.T("Reputation increases"), Locale.T("Reputation falls"), isRiseGood: true);
    readonly Line support = new(Locale.T("Support Level rises"), Locale.T("Support Level falls"), isRiseGood: true);
    readonly Line inflation = new(Locale.T("Inflation rises"), Locale.T("Inflation falls"), isRiseGood: false);
    readonly Line corruption = new(
        Locale.T("Corruption Risk rises"),
        Locale.T("Corruption Risk falls"),
        isRiseGood: false
    );

    public EffectList() =>
        this.AsColumn()
            .Gap(Theme.DesktopOrTouch(8, 0))
            .Containing(Theme.Divider().Margin(0, 0, 0, 8), reputation, support, inflation, corruption)
            .Inactive();

    /// <param name="reputation">The change in points.</param>
    /// <remarks>Each pair has the value that the bar shows, where 1 is 100%, and how much it would change.</remarks>
    public void Show(
        float reputation,
        (float now, float change) support,
        (float now, float change) inflation,
        (float, float) corruption
    )
    {
        this.reputation.Show(reputation, Locale.Number(reputation, 0, alwaysShowSign: true));
        this.support.Show(support);
        this.inflation.Show(inflation);
        this.corruption.Show(corruption);
        Active = this.reputation.Active || this.support.Active || this.inflation.Active || this.corruption.Active;
    }

    public void Clear() => Show(0, default, default, default);

    sealed class Line : Widget
    {
        const float Negligible = 0.0001f;

        readonly Image arrow = Theme.Icon(MaterialIconKind.ArrowUpBold, Theme.DesktopOrTouch(24, 32));
        readonly Label words = Theme.Text();
        readonly Label size = Theme.Text().Bold();
        readonly string rises;
        readonly string falls;
        readonly bool isRiseGood;

        public Line(string rises, string falls, bool isRiseGood)
        {
            this.rises = rises;
            this.falls = falls;
            this.isRiseGood = isRiseGood;
            this.AsRow().Gap(8).AlignMiddle().Containing(arrow, words.Grow(), size);
        }

        public void Show((float now, float change) value)
        {
            // The change as the bar will show it: the difference of the rounded percentages. If that is 0, show the
            // change with one decimal.
            float shown = InWholePercent(value.now + value.change) - InWholePercent(value.now);
            Show(
                value.change,
                Locale.Percent(shown == 0 ? value.change : shown, shown == 0 ? 1 : 0, alwaysShowSign: true)
            );
        }

        public void Show(float change, string amount)
        {
            bool isRise = change > 0;
            Active = MathF.Abs(change) > Negligible;
            arrow.Picture = Theme.Glyph(isRise ? MaterialIconKind.ArrowUpBold : MaterialIconKind.ArrowDownBold);
            arrow.Tone = isRise == isRiseGood ? Tone.Good : Tone.Bad;
            words.English = isRise ? rises : falls;
            size.Text = amount;
        }

        static float InWholePercent(float fraction) => MathF.Round(fraction * 100, MidpointRounding.AwayFromZero) / 100;
    }
}
