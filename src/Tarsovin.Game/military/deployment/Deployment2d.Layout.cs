/*
 * Builds the touch panel's widget tree and keeps its chip list within the free height. The
 * constructor fills the fields that the class's other methods drive: the sprites in progressFill,
 * the tick, the labels and the animator's named states. LateFrame then sets the list's height from
 * the trainee count and from Room, which measures the space again on each call.
 */
using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

public partial class Deployment2d
{
    const float Gap = 8;

    readonly Widget chips;
    readonly Widget glow;

    [SetsRequiredMembers]
    public Deployment2d()
    {
        indicators = chips = Theme.Scroll().Gap(0).Size(TrainingChip.ChipWidth, TrainingChip.ChipHeight);
        var (bar, emblem) = (Theme.Bar(Color.White).Height(24), Theme.Picture().Size(Theme.Large));
        var tick = Theme.Picture().Size(Theme.Large);
        // ShowProgress writes the fill amount to the first entry only, so the bar must stay ahead
        // of the emblem. Both entries take the party's colour.
        progressFill =
        [
            ColoredByParty(bar, BasicPictures.Square),
            ColoredByParty(emblem, Theme.Glyph(UnitGlyphs.Soldier)),
        ];
        finished = ColoredByParty(tick, Theme.Glyph(MaterialIconKind.CheckBold));
        sliderBox = Theme
            .Panel(Row(emblem, (title = Theme.Subheading()).Grow(), tick).Gap(8).AlignMiddle(), bar)
            .Width(360)
            .Anchor(Anchor.TopLeft, TrainingChip.ChipWidth + 32, 0)
            .ClickThrough();

        numberBackground = new Image(BasicPictures.Disc).Color(Theme.Gold).Size(44).Anchor(Anchor.TopRight, -22, 0);
        numberBackground.Add(number = Theme.Caption().Bold().Color(Theme.Brown).Centered().Fill());
        glow = new Box { IsIdleAnimation = true }
            .Color(Color.Clear)
            .Border(Theme.Gold, Theme.Outline)
            .Rounded(Theme.PanelCorner)
            .Fill()
            .ClickThrough()
            .Opacity(0);
        canvasGroup = Theme.Panel(chips, glow, numberBackground, sliderBox).Pad(4, 8).LeftToRight();
        animator = new Animator()
            .State("Do Nothing", 0.05f, _ => glow.Opacity = 0)
            .State("DeploymentBegin", 0.6f, t => glow.Opacity = Ease.Bump(t))
            .State("DeploymentPulse", 1.4f, t => glow.Opacity = Ease.Bump(t));
        Stack(canvasGroup, animator).Named("Deployment").With(this);
    }

    protected override void LateFrame()
    {
        // The cast drops a chip that fits only in part: with 500 units of room and chips of 148,
        // three fit and the list can grow to 444. The inner Max keeps the upper bound at 1 when
        // the room is smaller than a chip or negative.
        int fitting = (int)(Room() / TrainingChip.ChipHeight);
        chips.Height = Maths.Clamp(trainees.Count, 1, Math.Max(1, fitting)) * TrainingChip.ChipHeight;
    }

    /// <summary>
    /// The height that is left for the chips, between the panel's top and the headquarters button. The panels below
    /// this one need some of it.
    /// </summary>
    float Room()
    {
        var panel = Need<Widget>();
        float room = (panel.ScreenRect.YMax - gameView.bottomBar.hqButton.ScreenRect.YMax) / Interface.Scale - 3 * Gap;
        // Without a parent, the comparison with null is false and the loop is skipped.
        for (int i = panel.SiblingIndex + 1; i < panel.Parent?.Children.Count; i++)
            if (panel.Parent.Children[i] is Widget { Active: true } below)
                room -= below.Size.Y + Gap;
        return room;
    }

    /// <summary>
    /// ColorStateOf picks among these names, so a new name there needs a state here.
    /// </summary>
    static StateSprite ColoredByParty(Image image, Picture picture) =>
        new StateSprite(image)
            .State("int", picture, Theme.Coalition)
            .State("int_tank", picture, Theme.Coalition)
            .State("nat", picture, Theme.Stable)
            .State("nat_tank", picture, Theme.Stable)
            .State("expert", picture, UnitGlyphs.ColorOf(Partisan.Expert));
}
