/*
 * Builds the widgets of a tile and sizes them for the grid. The constructor stacks the pictures,
 * the price and the padlock on one plate and attaches the button and this component to it. Place
 * must then be called before the tile has a useful size, and again whenever the grid's size
 * changes. The connecting lines are not on the plate, so Place moves them separately.
 */
namespace vantor.ui;

public partial class HexTile
{
    /// <summary>The tile's size relative to its cell. The rest is left for the connecting lines.</summary>
    const float ShareOfCell = 0.8f;

    public readonly Color defaultEdgeColour = Color.Lerp(Theme.Gold, Theme.Dark, 0.2f);
    public readonly Widget rectTransform;
    public readonly StateSprite background = HexFaces.On(Theme.Picture().Fill());
    public readonly Image techIcon = Theme.Picture();
    public readonly Image overlay = Theme.Picture();
    public readonly Image cornerOverlay = Theme.Picture();
    public readonly Image selectOverlay = new(HexFaces.Selection);
    public readonly Widget padlock;
    public readonly DoubleButton button = new();

    /// <summary>A line towards each neighbour. They are children of the grid, below all tiles.</summary>
    public readonly Box[] edges = [.. Enumerable.Range(0, Sides).Select(Edge)];

    readonly Label price = Theme.Money().FontSize(Theme.DesktopOrTouch(20, 28));
    /// <summary>
    /// The same picture as the selection, but fainter. It is switched together with the highlighted
    /// field.
    /// </summary>
    readonly Image hoverRim = new(HexFaces.Selection);
    readonly Widget iconAndNumber;
    /// <summary>
    /// Set by Place and read by FitIcon. It is kept because a scenario's icon gives the overlay a
    /// fixed size, and the next initiative in this cell may need the normal one again.
    /// </summary>
    float overlaySize;

    public HexTile(TechCard techCard)
    {
        this.techCard = techCard;
        var lockIcon = Theme.Icon(MaterialIconKind.Lock, Theme.DesktopOrTouch(20, 28)).Color(Theme.Brown);
        padlock = Stack(
            new Box(lockIcon)
                .Color(Theme.Sand)
                .Rounded()
                .Size(Theme.DesktopOrTouch(32, 40))
                .Centered()
                .Anchor(Anchor.Bottom, 0, -24)
                .ClickThrough()
        );

        // Later children lie over earlier ones, so the padlock comes last. The tooltip reads the
        // initiative when it is needed, and so stays right after InitWith puts another one in the
        // cell.
        rectTransform = new HexPlate(
            hoverRim.Opacity(0.35f).At(0, 0).Inactive(),
            background,
            overlay.At(0, 0),
            Column(iconAndNumber = Row(techIcon, cornerOverlay).Gap(-8).AlignMiddle(), price).Centered().Fill(),
            selectOverlay.At(0, 0).Inactive(),
            padlock.At(0, 0).Inactive()
        )
        {
            RimWidth = 0,
        }
            .Color(Color.Clear)
            .At(0, 0)
            .Tooltip(() => IsSelected ? "" : Locale.Text(tech?.name))
            .OnHover(() => highlighted = hoverRim.Active = true, () => highlighted = hoverRim.Active = false)
            .With(button)
            .With(this);
    }

    /// <summary>The distance from the tile's centre to a corner.</summary>
    public float Radius { get; private set; }

    /// <summary>Places the tile in a cell of the grid.</summary>
    public void Place(Vector2 centre, float cellWidth, float distanceToNeighbours)
    {
        // With a cell 100 wide, the tile is 80 wide, its radius is 40, the selection is 120, and
        // the icon is 48 wide at the default scale of 0.6.
        var size = ShareOfCell * cellWidth * new Vector2(1, HexPlate.HeightPerWidth);
        rectTransform.Position = centre.ToVector3();
        rectTransform.Size = size;
        Radius = size.X / 2;
        selectOverlay.Size = hoverRim.Size = new(1.5f * size.X);
        iconSize = size * techCard.hexScale;
        overlaySize = 0.9f * cellWidth;
        padlock.Size = new(0.475f * cellWidth);
        cornerOverlay.Size = new(0.2f * cellWidth);
        connectionLength = distanceToNeighbours;
        // Each line starts at this tile's centre and is as long as the distance to the next
        // centre. Its ends are hidden below the two tiles.
        foreach (var edge in edges)
            (edge.Position, edge.Height) = (centre.ToVector3(), connectionLength);
        // Must come after iconSize and overlaySize are set, because it calculates the final sizes
        // from them.
        FitIcon();
    }

    /// <summary>
    /// The pivot is at the line's end, so the line turns around the tile's centre. Side 0 points up
    /// and each further side adds 60 degrees, in the order of the neighbours, because Dependencies
    /// pairs the two arrays by index.
    /// </summary>
    static Box Edge(int side) =>
        new Box().Width(8).At(0, 0).Pivot(0.5f, 0).Set(edge => edge.Angle = 60 * side).ClickThrough().Inactive();
}
