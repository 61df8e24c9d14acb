namespace vantor.ui;

/// <summary>Says in words which way the selected initiative would move the window's bars.</summary>
public class EffectList : Widget
{
    readonly Line support = new(Locale.T("Support Level rises"), Locale.T("Support Level falls"), isRiseGood: true);
    readonly Line inflation = new(Locale.T("Inflation rises"), Locale.T("Inflation falls"), isRiseGood: false);
    readonly Line corruption = new(
        Locale.T("Corruption Risk rises"),
        Locale.T("Corruption Risk falls"),
        isRiseGood: false
    );

    public EffectList() =>
        this.AsColumn()
            .Gap(Theme.Sized(8, 0))
            .Containing(Theme.Divider().Margin(0, 0, 0, 8), support, inflation, corruption)
            .Inactive();

    public void Show(float supportChange, float inflationChange, float corruptionChange)
    {
        support.Show(supportChange, supportChange / Figures.FullSupport);
        inflation.Show(inflationChange, inflationChange / Figures.FullInflation);
        corruption.Show(corruptionChange, corruptionChange);
        Active = support.Active || inflation.Active || corruption.Active;
    }

    sealed class Line : Widget
    {
        const float Negligible = 0.0001f;

        readonly Image arrow = Theme.Icon(MaterialIconKind.ArrowUpBold, Theme.Sized(24, 32));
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

        /// <param name="share">The change in the units of the window's bar, where 1 is 100%.</param>
        public void Show(float change, float share)
        {
            bool isRise = change > 0;
            Active = MathF.Abs(change) > Negligible;
            arrow.Picture = Theme.Glyph(isRise ? MaterialIconKind.ArrowUpBold : MaterialIconKind.ArrowDownBold);
            arrow.Tone = isRise == isRiseGood ? Tone.Good : Tone.Bad;
            words.English = isRise ? rises : falls;
            size.Text = Locale.Percent(share, MathF.Abs(share) < 0.01f ? 1 : 0, alwaysShowSign: true);
        }
    }
}
