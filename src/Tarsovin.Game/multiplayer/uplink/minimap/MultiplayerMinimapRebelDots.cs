namespace vantor.ui;

/// <summary>The insurgents on the uplink map. Their dots are reused for each update.</summary>
public class MultiplayerMinimapRebelDots
{
    public readonly Widget dotParent = MultiplayerMinimap.Layer("Insurgents");
    public readonly Queue<Widget> dotPool = [];
    public readonly List<(Widget dot, Vector2 position)> activeDotsAndUnscaledPositions = [];

    public void AddRebelDots(object[] positions, object[] personsPerDot, MultiplayerMinimap.RescalePosition scaleFunc)
    {
        foreach (var (dot, _) in Enumerable.Reverse(activeDotsAndUnscaledPositions))
            dotPool.Enqueue(dot.Inactive());
        activeDotsAndUnscaledPositions.Clear();

        foreach (var pair in positions.Zip(personsPerDot))
        {
            if (pair is not (Vector2 position, int persons and >= 0) || !MultiplayerMinimap.IsOnTheMap(position))
                continue;
            var dot = GetDot();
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

    Widget GetDot()
    {
        if (!dotPool.TryDequeue(out var dot))
            return dotParent.Add(
                new TokenBadge { IsDiamond = true }
                    .Color(Theme.Insurgent)
                    .Size(12)
                    .At(0, 0)
            );
        dot.Active = true;
        return dot;
    }
}
