namespace vantor.game;

// Places a bubble beside its target, near the position that the lesson prefers. The arrow should be short, and neither
// it nor the bubble should cover many texts, icons and tokens.
public partial class TutorialPopup
{
    /// <summary>The height of the HUD's bars at the top and the bottom of the screen.</summary>
    const float BarHeight = 150;

    /// <summary>The space between the bubble and what the lesson highlights.</summary>
    const float Distance = 48;
    const float SearchStep = 16;

    // The best position has the lowest cost: roughly the length of the arrow, plus these amounts for each thing that
    // the bubble covers, wholly or partly, and for each unit of distance from the preferred position.
    const float CostOfHiding = 200;
    const float CostOfCutting = 600;
    const float CostPerUnitFromPreference = 0.25f;

    Vector2 preferredPosition;
    int placedPage;

    Vector2 topAnchor => new(0, (Interface.Size.Y - rect.Size.Y) / 2 - BarHeight);
    Vector2 bottomAnchor => -topAnchor;

    /// <summary>Sets the preferred position, as fractions of the screen from the bottom left.</summary>
    public void Position(float x, float y) => MoveTo(Interface.Size * new Vector2(x - 0.5f, y - 0.5f));

    /// <summary>
    /// If a point of the map is near the centre of the screen, prefers the opposite half for the bubble.
    /// </summary>
    public void SetPositionToAvoidRect(Vector2 worldPoint)
    {
        float height = ScreenShapes.OnScreen(worldPoint.ToVector3()).Y / Display.Height;
        if (height is > 0.5f and < 0.7f)
            MoveTo(bottomAnchor);
        else if (height is > 0.3f and < 0.5f)
            MoveTo(topAnchor);
    }

    // A bubble that fades out stays where it is, because the cloak may already have the holes of the next lesson.
    protected override void LateFrame()
    {
        rect.Opacity = arrow.Opacity = gameView.settings.Node.Active ? 0 : 1;
        if (!fader.IsFadingOut())
            FindPlace();
    }

    void MoveTo(Vector2 position) => rect.Position = (preferredPosition = position).ToVector3();

    void FindPlace()
    {
        var size = rect.Size;
        var reach = (Interface.Size - size) / 2 - new Vector2(Theme.EdgeMargin);
        Rect[] subjects = [.. tutorial.cloak.Holes.Select(hole => hole.Within(canvasGroup).Inflated(Distance))];
        bool IsClear(Vector2 place) => !subjects.Any(Rect.Around(place, size).Overlaps);

        // The screen may still change while the bubble fades in. After that, the player is reading.
        bool isRead = fader.IsFullyVisible() && !gameView.commandWindow.IsFading() && placedPage == textIndex;
        if (isRead && IsClear(rect.Position.XY()))
            return;
        placedPage = textIndex;
        arrow.obstacles =
        [
            .. Surroundings
                .TextsIconsAndTokens(gameView)
                .Select(area => area.Within(canvasGroup).Inflated(Theme.Corner)),
        ];

        var (best, least) = (preferredPosition, float.PositiveInfinity);
        foreach (
            var (place, cost) in Places(reach).Where(IsClear).Select(it => (it, CostOf(it))).OrderBy(it => it.Item2)
        )
        {
            if (cost >= least)
                break;
            float total = cost + arrow.CostFrom(Rect.Around(place, size));
            if (total < least)
                (best, least) = (place, total);
        }
        rect.Position = best.ToVector3();

        float CostOf(Vector2 place)
        {
            var box = Rect.Around(place, size);
            return CostPerUnitFromPreference * Vector2.Distance(place, preferredPosition)
                + arrow
                    .obstacles.Where(box.Overlaps)
                    .Sum(thing => Surroundings.Holds(box, thing) ? CostOfHiding : CostOfCutting);
        }
    }

    IEnumerable<Vector2> Places(Vector2 reach)
    {
        yield return Vector2.Clamp(preferredPosition, -reach, reach);
        var (columns, rows) = ((int)(2 * reach.X / SearchStep), (int)(2 * reach.Y / SearchStep));
        for (int x = 0; x <= columns; x++)
        for (int y = 0; y <= rows; y++)
            yield return reach * new Vector2(2f * x / columns - 1, 2f * y / rows - 1);
    }
}
