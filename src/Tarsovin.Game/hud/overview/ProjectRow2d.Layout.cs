/*
 * Builds the nodes of a touch row once, in the constructor, and keeps in fields the ones that
 * change, so that the Configure methods and Reset can recolour them or switch them on and off when
 * the row is used again for other data. Two plates fill the row behind its content, one at 0.8 and
 * one at 0.3 opacity.
 */
using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

// The list of projects also contains news, on a background in the colour of its priority. The backgrounds are
// transparent enough for the text to be legible on every colour.
public partial class ProjectRow2d
{
    public const float Height = 80;

    [SetsRequiredMembers]
    public ProjectRow2d()
    {
        static Image Plate(float opacity) =>
            new Image(BasicPictures.Square) { Fit = ImageFit.Stretch }
                .Fill()
                .Opacity(opacity);

        status = HudKit.Icons(
            Theme.Larger,
            ("building", MaterialIconKind.Hammer, Theme.Brown),
            ("complete", MaterialIconKind.CheckCircle, Theme.Brown),
            ("destroyed", MaterialIconKind.Fire, Theme.InkOnPaper.Bad)
        );
        progressImage = Theme.Bar(Color.White).Height(8).Anchor(Anchor.BottomEdge).Set(bar => bar.ShowsTrack = false);
        progress = HudKit.Indicator(progressImage, max: 1);
        initiativeName = Theme.Text().Color(Theme.Brown).Wrapped();
        // Lies over the name in the stack, 3 high and from the left edge to the right at half
        // height, so it strikes the name through when active.
        destroyedLine = new Image(BasicPictures.Square) { Fit = ImageFit.Stretch }
            .Color(Theme.InkOnPaper.Bad)
            .Height(3)
            .Anchor(new(0, 0.5f), new Vector2(1, 0.5f));
        new Box(
            background = Plate(0.8f),
            backgroundCompleted = Plate(0.3f),
            progressImage,
            status,
            Row(Stack(initiativeName, destroyedLine)).Grow()
        )
            .AsRow()
            .Gap(16)
            .Pad(16, 0)
            .AlignMiddle()
            .Color(Theme.Parchment)
            .Rounded(Theme.Corner)
            .Masked()
            .Height(Height)
            .With(this);
    }
}
