/*
 * Shows groups of insurgents as diamonds that grow with the number of people. AddRebelDots returns
 * the current dots to the pool, takes one for each valid pair of position and count, and places
 * them through Rescale. The unscaled positions are kept, so Rescale can run again with another
 * scale. KeepClearOf reads the scaled positions, so it has to follow Rescale.
 */
namespace vantor.ui;

/// <summary>
/// The insurgents on the uplink map. Their dots are reused for each update. A dot's badge moves aside if a token covers
/// it.
/// </summary>
public class MultiplayerMinimapRebelDots
{
    const float BadgeSize = 12;

    public readonly Widget dotParent = MultiplayerMinimap.Layer("Insurgents");
    public readonly Queue<Widget> dotPool = [];
    public readonly List<(Widget dot, Vector2 position)> activeDotsAndUnscaledPositions = [];

    /// <summary>Replaces all dots.</summary>
    public void AddRebelDots(object[] positions, object[] personsPerDot, MultiplayerMinimap.RescalePosition scaleFunc)
    {
        foreach (var (dot, _) in Enumerable.Reverse(activeDotsAndUnscaledPositions))
            dotPool.Enqueue(dot.Inactive());
        activeDotsAndUnscaledPositions.Clear();

        foreach (var pair in positions.Zip(personsPerDot))
        {
            // Skips a pair with an unexpected type or without people. Zip ends at the shorter
            // array.
            if (pair is not (Vector2 position, int persons and > 0) || !MultiplayerMinimap.IsOnOrNearMap(position))
                continue;
            var dot = GetDot();
            // Grows more slowly than the count: 1 person gives scale 1, and 16 give 8.
            dot.Scale = Vector3.One * MathF.Pow(persons, 0.75f);
            activeDotsAndUnscaledPositions.Add((dot, position));
        }
        Rescale(scaleFunc);
    }

    public void Rescale(MultiplayerMinimap.RescalePosition scaleFunc)
    {
        foreach (var (dot, position) in activeDotsAndUnscaledPositions)
            dot.Position = scaleFunc(position).ToVector3();
    }

    public void KeepClearOf(IReadOnlyList<CoveredCircle> tokens)
    {
        foreach (var (dot, _) in activeDotsAndUnscaledPositions)
        {
            var centre = dot.Position.XY();
            // Starts from the dot's centre, not from the badge's present place, so that shifts do
            // not add up over repeated calls.
            var place = new CoveredCircle(centre, dot.Scale.X * BadgeSize / 2);
            foreach (var token in tokens)
                place = place.ClearOf(token);
            // The badge is the dot's child and inherits its scale, so the shift is divided by it:
            // 24 units at scale 8 become 3.
            dot.Children[0].Position = ((place.Spot - centre) / dot.Scale.X).ToVector3();
        }
    }

    Widget GetDot()
    {
        if (!dotPool.TryDequeue(out var dot))
            return dotParent.Add(new Widget(
                    new TokenBadge { IsDiamond = true }
                        .Color(Theme.Insurgent)
                        .Size(BadgeSize)
                        .At(0, 0)
                ).Size(0).At(0, 0));
        dot.Active = true;
        return dot;
    }
}
