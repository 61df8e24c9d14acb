/*
 * Builds the widget tree of the initiative screen once, in the constructor. On the left is a well
 * with the tile grid over a painted honeycomb, and on the right a panel with the emblem, title,
 * scrolling text, effects and buy button. The faces of the buy button lie on top of each other,
 * and the card layout shows one of them by its key. The widgets start without content; selecting a
 * tile or a tab fills them in later, through the fields that the constructor sets here.
 */
namespace vantor.game;

public partial class TechCard
{
    public readonly Widget grid;
    public readonly Widget descriptionArea;
    public readonly Label title;
    public readonly Label flavour;
    public readonly Label priorityDetails;

    /// <summary>In a match, the animal that represents the other player.</summary>
    public readonly Image animalIcon;

    /// <summary>A small picture of the headquarters. Always null, because neither front end shows one here.</summary>
    public MiniView? miniview;

    /// <summary>The nine states of the buy button, which are shown in the same place.</summary>
    public readonly CardLayout<TechCard> buttons;
    /// <summary>
    /// The three buttons start without text. ShowButton writes the label each time it brings up a
    /// face.
    /// </summary>
    public readonly Button buyInstant = Theme.MainButton("");
    public readonly Button buyOngoing = Theme.MainButton("");
    public readonly Button buyReputationButton = Theme.MainButton("", icon: MaterialIconKind.Star);
    public readonly Widget buyInstantCannotAfford;
    public readonly Widget buyOngoingCannotAfford;
    public readonly Widget boughtCompleted;
    public readonly Widget boughtOngoing;
    public readonly Widget locked;
    public readonly Widget empty;
    public readonly Label labelBuyInstantCannotAfford = Theme.Text();
    public readonly Label labelBuyOngoingCannotAfford = Theme.Text();
    public readonly Label labelBoughtCompleted = Theme.Text();
    public readonly Label labelBoughtOngoing = Theme.Text();

    /// <summary>
    /// The picture stays in place between selections, and Describe hands it to LoadSprite as the
    /// fallback for an initiative without an icon path.
    /// </summary>
    readonly Image emblem = Theme.Picture().Size(56);
    /// <summary>
    /// Sits inside the boughtOngoing plate, so it can be seen only while that face is up.
    /// </summary>
    readonly Meter rollOut = Theme.Bar(Theme.Stable);
    readonly EffectList effects = new();

    public TechCard()
    {
        // Leaves space for the price under the icon.
        hexScale = 0.44f;

        // The plates have to exist before the card layout below takes them in. Their labels are
        // made by field initializers, which run before the constructor's body.
        buyInstantCannotAfford = Plate(MaterialIconKind.CashRemove, labelBuyInstantCannotAfford);
        buyOngoingCannotAfford = Plate(MaterialIconKind.CashRemove, labelBuyOngoingCannotAfford);
        boughtCompleted = Plate(MaterialIconKind.CheckBold, labelBoughtCompleted);
        boughtOngoing = Plate(MaterialIconKind.Hammer, labelBoughtOngoing)
            .Containing(rollOut.Height(4).Anchor(Anchor.BottomEdge, 8, 4));
        locked = Plate(MaterialIconKind.Lock, Theme.Text("Locked"));
        empty = Row(
                Theme
                    .Icon(FrontEnd.IsTouch ? MaterialIconKind.GestureTap : MaterialIconKind.CursorDefaultClick)
                    .Color(Tone.Muted),
                Theme.Text("Select an Initiative").Muted()
            )
            .Gap(8)
            .Centered();
        // Whichever of the three buttons is up, a click ends in the same handler.
        foreach (var button in (Button[])[buyInstant, buyOngoing, buyReputationButton])
        {
            button.Silent = true;
            button.Clicked += DoIt;
        }
        // ShowProgress, ShowOffer and DescribeTab pass these keys to Switch as plain strings.
        // Rename a key here and there together, because the compiler does not notice a mismatch.
        buttons = new(this)
        {
            { "buy_instant", buyInstant },
            { "buy_instant_cannot_afford", buyInstantCannotAfford },
            { "buy_ongoing", buyOngoing },
            { "buy_ongoing_cannot_afford", buyOngoingCannotAfford },
            { "bought_completed", boughtCompleted },
            { "bought_ongoing", boughtOngoing },
            { "buy_rep", buyReputationButton },
            { "locked", locked },
            { "empty", empty },
        };
        // The query is lazy and runs when the stack below is filled. OfType drops nulls as well as
        // objects that are not widgets.
        var faces = buttons.cards.Values.Select(face => face?.GetSceneObject()).OfType<Widget>();

        // The fields grid, animalIcon, descriptionArea, title, flavour and priorityDetails are
        // assigned inside this expression, so they are null until it has run. The price tooltip
        // hangs on the column that holds both the effects and the buy button, so it covers both.
        Row(
                Theme
                    .Well(
                        grid = Stack(new Drawing(PaintHoneycomb).Fill()).Fill(Theme.DesktopOrTouch(16, 8)),
                        animalIcon = Theme.Picture().Size(56).Anchor(Anchor.TopRight, 16)
                    )
                    .Grow(),
                descriptionArea = Theme
                    .Paper(
                        Row(
                                Theme.Hexagon(104, emblem).Color(Theme.Brown).Centered(),
                                title = Theme.Heading().Wrapped().MaxHeight(Theme.DesktopOrTouch(120, 112)).Grow()
                            )
                            .Gap(16)
                            .AlignMiddle(),
                        Theme
                            .Scroll(
                                flavour = Theme.Paragraph().FontSize(Theme.DesktopOrTouch(24, 30)),
                                priorityDetails = Theme.Paragraph().FontSize(Theme.DesktopOrTouch(24, 30)).Muted()
                            )
                            .Grow(),
                        Column(effects, Stack(faces.Select(face => face.Fill())).Height(Theme.ControlHeight))
                            .Gap(Theme.DesktopOrTouch(24, 16))
                            .Tooltip(ExplainPrice)
                    )
                    .Gap(Theme.DesktopOrTouch(24, 16))
                    .Pad(Theme.DesktopOrTouch(32, 24))
                    .Width(DescriptionWidth)
            )
            .Named("TechCard")
            .Gap(24)
            .With(this);
    }

    /// <summary>
    /// The first number is for desktop and the second for touch, so the panel is 448 wide with a
    /// mouse and 560 on a touch screen.
    /// </summary>
    public static float DescriptionWidth => Theme.DesktopOrTouch(448, 560);

    /// <summary>
    /// These shortcuts let ShowButton treat the label of a real button like the label of a plate.
    /// </summary>
    public Label labelBuyInstant => buyInstant.Label;
    public Label labelBuyOngoing => buyOngoing.Label;
    public Label labelBuyReputation => buyReputationButton.Label;

    /// <summary>A state of the buy button that cannot be pressed.</summary>
    static Widget Plate(MaterialIconKind icon, Label label) =>
        Theme.Card(Theme.Icon(icon).Color(Tone.Muted), label.Bold()).AsRow().Pad(16, 0).Centered();

    /// <summary>
    /// Draws a dark, outlined hexagon for each tile in hexes, so it follows whatever grid is
    /// loaded.
    /// </summary>
    void PaintHoneycomb(Painter painter, Rect area)
    {
        // One buffer serves all tiles. Inside the loop, stackalloc would take new stack space for
        // each tile, which is only given back when the method returns.
        Span<Vector2> corners = stackalloc Vector2[HexTile.Sides];
        foreach (var tile in hexes)
        {
            // Tile positions count from the centre of the area. With the centre at (400, 300), a
            // tile at (50, -20) is drawn around (450, 280).
            HexFaces.FindCorners(area.Center + tile.Node.Position.XY(), tile.Radius, corners);
            // The fill comes first so that it does not cover the inner half of the outline.
            painter.Polygon(corners, Theme.Dark.WithAlpha(0.75f));
            painter.Polyline(corners, Theme.Raised.WithAlpha(0.55f), 1.5f, closed: true);
        }
    }
}
