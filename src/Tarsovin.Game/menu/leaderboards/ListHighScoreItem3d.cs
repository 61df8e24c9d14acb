/*
 * Draws one line of a score table: rank, avatar, name, an optional companion and the score. A row
 * is filled in two steps: an InitWith overload sets the texts, then ShowPlayer sets the avatar and
 * the background. Columns holds the column widths for both the rows and the header, so that they
 * line up.
 */
namespace vantor.menu;

/// <summary>One row of a leaderboard.</summary>
public class ListHighScoreItem3d : Component
{
    public const float Height = 48;
    const int PodiumPlaces = 3;

    public static readonly Color onColor = Theme.Gold.WithAlpha(0.24f);
    public static readonly Color offColor = Theme.Raised;

    public readonly Label rank = Theme.Text().Bold();
    public readonly Label user = Theme.Text();
    public readonly Label gov = Theme.Text().Muted();
    public readonly Label score = Theme.Figure();
    public readonly Box background;

    readonly Image avatar = Theme.Picture().Size(32).Set(image => image.Radius = 4);

    public ListHighScoreItem3d() =>
        background = new Box(
            Columns(rank, Row(avatar, user.Grow()).Gap(16).AlignMiddle(), gov, score).Pad(16, 0).Fill()
        )
            .Rounded(Theme.Corner)
            .With(this);

    /// <summary>The columns of the table. Used for its rows and its header.</summary>
    /// <param name="companion">The governor or, in co-op, the other player.</param>
    public static Widget Columns(Label rank, Widget player, Label companion, Label score) =>
        Row(rank.Width(64), player.Grow(), companion.Width(260), score.Width(128).AlignRight()).Gap(16).AlignMiddle();

    public void InitWith(int rank, string user, float score)
    {
        (this.rank.Text, this.user.Text, this.score.Text) = (Locale.Number(rank), user, Locale.Number(score, 0));
        // Ranks 1 to 3 get the accent tone, and from 4 on the rank is muted.
        this.rank.Tone = rank <= PodiumPlaces ? Tone.Accent : Tone.Muted;
        // Hides the companion in case the row showed one before.
        gov.Active = false;
    }

    public void InitWith(int rank, string user, string governor, float score)
    {
        // This call must come first, because it hides the companion column, which is then switched
        // on again.
        InitWith(rank, user, score);
        (gov.Text, gov.Active) = (governor, true);
    }

    /// <summary>
    /// Sets the colour for both cases, so a row that is filled again does not keep an earlier
    /// highlight.
    /// </summary>
    public void ShowPlayer(ulong player, bool isOwn)
    {
        avatar.Picture = Avatars.Of(player);
        background.Color = isOwn ? onColor : offColor;
    }
}
