namespace vantor.engine;

/// <summary>A rotating circle that is shown while something is loading.</summary>
public class SpinningWheel : Component
{
    /// <summary>Degrees per second; negative is clockwise.</summary>
    public float rotationRate = -200;

    /// <summary>Creates the wheel with its own image.</summary>
    public SpinningWheel(float size = 48) =>
        Theme.Ring(Theme.Gold, size).Set(ring => ring.FillAmount = 0.3f).Named("SpinningWheel").With(this);

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;

    protected override void EachFrame() => Node.Angle += rotationRate * Time.Delta;
}
