namespace vantor.game;

/// <summary>
/// A decorative dot: it fades in and walks between random goals. If there is a fight in its zone, its speed depends on
/// how that is going.
/// </summary>
public abstract class StrollingDot(float swayMagnitudeMax) : Component
{
    protected readonly Interpolator<float> alpha = new(0, 1, 1);

    /// <summary>The cell that the dot walks to. If null, it walks to its zone's centre.</summary>
    protected Hex? destination;
    protected Vector2 pos;
    protected float speed;
    readonly float swayMagnitudeMax = swayMagnitudeMax;
    float swayMagnitude = swayMagnitudeMax;
    float swayTime;
    bool isDissipating;
    Interpolator<float> speedInterpolator = new(0, 0, 1);

    /// <summary>Null until the dot has been assigned to a zone.</summary>
    public ZoneController? zone { get; private set; }

    public abstract float GetRandomSpeed();

    public abstract Hex? GetNewRandomGoal();

    public void DissipateAndDestroy()
    {
        isDissipating = true;
        alpha.FadeOut();
    }

    protected abstract void ShowAlpha(float value);

    protected virtual void DrawAt(Vector2 point) => Node.Position = point.ToVector3(Node.Position.Z);

    protected void EnterZone(ZoneController zone)
    {
        this.zone = zone;
        destination = GetNewRandomGoal();
    }

    protected void AppearAt(Vector2 point)
    {
        pos = point;
        DrawAt(point);
        alpha.FadeIn();
    }

    protected void SetBaseSpeed(float value)
    {
        speed = value;
        speedInterpolator = new(value, value, 1);
    }

    protected override void WhenCreated()
    {
        SetBaseSpeed(GetRandomSpeed());
        ShowAlpha(0);
    }

    protected override void EachFrame()
    {
        if (zone == null)
            return;
        float dt = Simulator.deltaTime;
        UpdatePosition(zone, dt);
        speedInterpolator.Interpolate(dt);
        if (!alpha.Interpolate(dt))
            return;
        if (alpha.current <= 0 && isDissipating)
            Node.Destroy();
        else
            ShowAlpha(alpha.current);
    }

    void UpdatePosition(ZoneController home, float dt)
    {
        var local = home.simulation;
        swayTime += dt * 0.1f;
        var way = (destination?.position ?? home.position) - pos;
        var heading = way.Normalized();
        float stride = speedInterpolator.current * dt;
        if (local.fight_active)
            speedInterpolator.SetNewTargetValue(
                Maths.Lerp(speed * 0.25f, speed * 1.35f, Maths.Clamp01(local.fight_progress))
            );

        swayMagnitude = MathF.Min(swayMagnitude + stride, swayMagnitudeMax);
        var sway = new Vector2(-heading.Y, heading.X) * Utils.PerlinNoise(-swayMagnitude, swayMagnitude, swayTime);
        if (stride < way.Length())
        {
            pos += heading * stride;
            DrawAt(pos + sway);
            return;
        }

        destination = GetNewRandomGoal();
        // In an even fight, the next frame usually replaces this speed. But without the draw, all later random numbers
        // would differ.
        if (!local.fight_active || local.fight_progress is >= 0.45f and <= 0.55f)
            speedInterpolator.SetNewTargetValue(GetRandomSpeed());
        swayMagnitude = 0;
        pos += sway;
        DrawAt(pos);
    }
}
