namespace vantor.game;

// Each lesson says where its bubble stands. If the bubble would cover what the lesson highlights, it moves aside.
public partial class TutorialPopup
{
    /// <summary>The height of the HUD's bars at the top and the bottom of the screen.</summary>
    const float BarHeight = 150;

    /// <summary>The space that the arrow needs between the bubble and its target.</summary>
    const float ArrowRoom = 80;
    const float SearchStep = 24;

    Vector2 preferredPosition;

    Vector2 topAnchor => new(0, (Interface.Size.Y - rect.Size.Y) / 2 - BarHeight);
    Vector2 bottomAnchor => -topAnchor;

    /// <summary>Places the centre of the bubble, in fractions of the screen from the bottom left.</summary>
    public void Position(float x, float y) => MoveTo(Interface.Size * new Vector2(x - 0.5f, y - 0.5f));

    /// <summary>
    /// If a point of the map is near the centre of the screen, moves the bubble to the opposite half.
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
            AvoidTargets();
    }

    void MoveTo(Vector2 position) => rect.Position = (preferredPosition = position).ToVector3();

    void AvoidTargets()
    {
        Rect[] subjects = [.. tutorial.cloak.Holes.Select(hole => hole.Within(canvasGroup).Inflated(ArrowRoom))];
        var size = rect.Size;
        var reach = (Interface.Size - size) / 2 - new Vector2(Theme.EdgeMargin);
        bool IsClear(Vector2 place) =>
            Vector2.Abs(place).X <= reach.X
            && Vector2.Abs(place).Y <= reach.Y
            && !subjects.Any(Rect.Around(place, size).Overlaps);

        if (IsClear(rect.Position.XY()))
            return;
        var nearest = Places(reach).Where(IsClear).OrderBy(place => Vector2.DistanceSquared(place, preferredPosition));
        rect.Position = nearest.FirstOrDefault(preferredPosition).ToVector3();
    }

    static IEnumerable<Vector2> Places(Vector2 reach)
    {
        for (float x = -reach.X; x <= reach.X; x += SearchStep)
        for (float y = -reach.Y; y <= reach.Y; y += SearchStep)
            yield return new(x, y);
    }
}
