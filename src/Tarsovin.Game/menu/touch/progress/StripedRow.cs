/*
 * Provides the row widgets for the high score and achievement tables. The base class fixes the
 * spacing and the two shades; each subclass fills its labels in InitWith, which also calls Stripe.
 * A row gets its shade only there, so InitWith must run before the row is shown.
 */
namespace vantor.menu;

/// <summary>A row of a table in which every other row is shaded.</summary>
public class StripedRow : Box
{
    static readonly Color onColor = Theme.Raised;
    static readonly Color offColor = Theme.Raised.WithAlpha(0.35f);

    protected StripedRow() => this.AsRow().Gap(24).Pad(32, 0).AlignMiddle().Rounded(Theme.Corner);

    protected void Stripe(bool on) => Color = on ? onColor : offColor;
}

public class ListHighScoreItem : StripedRow
{
    /// <summary>
    /// MenuHighScore returns this as the size of each cell, so it must leave room for the labels.
    /// </summary>
    public const float RowHeight = 88;

    public readonly Label operationname = Theme.Subheading().Verbatim();
    public readonly Label map = Theme.Text();
    public readonly Label score = Theme.Money();

    public ListHighScoreItem() => this.Containing(Cells(operationname, map, score));

    /// <summary>Sets the widths of three labels, so that they form the table's columns.</summary>
    public static Label[] Cells(Label name, Label region, Label points) =>
        [name.Grow(3), region.Grow(2), points.Grow().AlignRight()];

    public void InitWith(string operationname, string map, float score, bool on)
    {
        (this.operationname.Text, this.map.Text) = (operationname, map);
        // MathF.Round takes halves to the even number: 1234.5 becomes 1234, and 1235.5 becomes
        // 1236.
        this.score.Text = Locale.Number((int)MathF.Round(score));
        Stripe(on);
    }
}

public class ListAchievementItem : StripedRow
{
    public const float RowHeight = 136;

    public readonly Label ident = Theme.Subheading();
    public readonly Label description = Theme.Caption().Wrapped();
    public readonly Image cup = Theme.Icon(MaterialIconKind.Trophy, 64);

    public ListAchievementItem() => this.Containing(cup, Column(ident, description).Gap(4).Grow());

    public void InitWith(Achievement achievement, bool isDone, bool on)
    {
        InitWith(Locale.Text(achievement.displayName), Locale.Text(achievement.description), on);
        // Sets the colour in both cases, so that a reused row does not keep a gold cup.
        cup.Color = isDone ? Theme.Gold : Theme.Sand.WithAlpha(0.35f);
    }

    public void InitWith(string ident, string description, bool on)
    {
        (this.ident.Text, this.description.Text) = (ident, description);
        Stripe(on);
    }
}
