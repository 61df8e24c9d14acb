/*
 * Draws one province and its badge, name and selection. The state is four marks, written by
 * SetSelected and the Mark methods through Set and read through Has. The constructor registers
 * Restyle for each mark, which is how a change reaches the badge and the name plate. The node
 * holds the fill and the borders, while marker is a separate widget that the layout places itself.
 */
namespace vantor.menu;

/// <summary>One stage on the campaign's map. Its state is stored in the parameters of <see cref="alert"/>.</summary>
public class MenuMinimapZone : Component
{
    const string IsSelected = "isSelected";
    const string IsPlayed = "isPlayed";
    const string IsWon = "isWon";
    const string IsPlayable = "isPlayable";

    public readonly SvgPolygon svgPolygon;
    public readonly UiMeshRenderer outline = new UiMeshRenderer().Color(Theme.Desk).Fill();
    public readonly UiMeshRenderer fill = new UiMeshRenderer().Color(Theme.Stable.WithAlpha(0.3f)).Fill();
    public readonly Animator alert = new();
    public readonly Label title = Theme
        .Text()
        .FontSize(Theme.DesktopOrTouch(40, 62))
        .Bold()
        .Color(Theme.Cream)
        .AlignCenter()
        .Set(name => (name.Wraps, name.ShrinksToFit) = (FrontEnd.IsTouch, !FrontEnd.IsTouch));

    /// <summary>The badge, the name and the outline of the selection. They are drawn in front of all zones.</summary>
    public readonly Widget marker;

    readonly Box namePlate;
    readonly TokenBadge badge = Theme.Badge(MaterialIconKind.Lock, Theme.Track, 112);

    public MenuMinimapZone(SvgPolygon polygon)
    {
        svgPolygon = polygon;
        var middle = polygon.ComputeCentroid();
        namePlate = new Box(title).Pad(24, 8).MaxWidth(480).Color(Theme.Dark.WithAlpha(0.86f)).Rounded();
        marker = Stack(
                new Drawing(PaintSelection).Fill(),
                Column(badge, namePlate).AlignCenter().Gap(16).At(middle.X, middle.Y)
            )
            .Fill();
        foreach (var mark in (string[])[IsSelected, IsPlayed, IsWon, IsPlayable])
            alert.Parameter(mark, _ => Restyle());
        badge.IsIdleAnimation = true;
        // While selected, the badge swings between 1.00 and 1.16 of its size. Otherwise each step
        // puts it back to 1.
        alert.Looping(
            "pulse",
            1.6f,
            t => badge.Scale = new(Has(IsSelected) ? 1.08f + 0.08f * MathF.Sin(t * MathF.Tau) : 1)
        );
        alert.DefaultState = "pulse";
        Stack(fill, outline, new Drawing(PaintBorder).Fill()).Fill().With(alert).With(this);
        outline.sharedMesh = OutlineMesh();
        // Gives the badge and the name plate their first look, before any mark has been set from
        // outside.
        Restyle();
    }

    public bool isSelected => Has(IsSelected);
    /// <summary>
    /// Needs both marks, because MarkUncompleted clears IsPlayed but leaves IsWon as it was. A zone
    /// that was won in one campaign and is unplayed in the next must not count as won.
    /// </summary>
    public bool isWon => Has(IsPlayed) && Has(IsWon);

    /// <summary>Whether the stage has not been played and cannot be played yet.</summary>
    public bool isLocked => !Has(IsPlayed) && !Has(IsPlayable);

    public void SetSelected(bool isSelected) => Set(IsSelected, isSelected);

    public void MarkCompleted() => MarkPlayed(won: true);

    public void MarkDefeated() => MarkPlayed(won: false);

    public void MarkUncompleted(bool isPlayable)
    {
        fill.Active = false;
        Set(IsPlayed, false);
        Set(IsPlayable, isPlayable);
    }

    public void RecreateMeshes()
    {
        fill.sharedMesh = new MeshTool2d(svgPolygon).GenerateMesh();
        outline.sharedMesh = OutlineMesh();
    }

    MutableMesh OutlineMesh() => new MeshTool2d(svgPolygon).GenerateOutline(1, Outline.Outside);

    void MarkPlayed(bool won)
    {
        fill.Active = won;
        // The fill is only visible for won zones, so its mesh is made at the first win and then
        // kept. The constructor makes just the outline.
        if (won && fill.sharedMesh == null)
            RecreateMeshes();
        Set(IsPlayed, true);
        Set(IsWon, won);
        // A played stage is not playable again, but isLocked stays false because IsPlayed is set.
        Set(IsPlayable, false);
    }

    bool Has(string mark) => alert.GetInteger(mark) != 0;

    void Set(string mark, bool isOn) => alert.SetInteger(mark, isOn ? 1 : 0);

    void Restyle()
    {
        // The first match counts, so the order matters. With IsPlayed on and IsWon off, the zone
        // is neither locked nor won and gets the cross. The flag is left for stages that can be
        // played now, in gold if selected.
        var (glyph, color) =
            isLocked ? (MaterialIconKind.Lock, Theme.Track)
            : isWon ? (MaterialIconKind.CheckBold, Theme.Stable)
            : Has(IsPlayed) ? (MaterialIconKind.CloseThick, Theme.Insurgent)
            : (MaterialIconKind.FlagVariant, isSelected ? Theme.Gold : Theme.Coalition);
        (badge.Glyph.Picture, badge.Color) = (Theme.Glyph(glyph), color);
        // A locked stage shows only its lock and keeps its name hidden.
        namePlate.Active = !isLocked;
    }

    void PaintBorder(Painter painter, Rect area) =>
        painter.Polyline(svgPolygon.coordinates, Theme.Parchment, 4, closed: true);

    /// <summary>
    /// Drawn in marker and not in the node, so that the wide gold line covers the thin border and
    /// is not covered by neighbouring zones.
    /// </summary>
    void PaintSelection(Painter painter, Rect area)
    {
        if (isSelected)
            painter.Polyline(svgPolygon.coordinates, Theme.Gold, 11, closed: true);
    }
}
