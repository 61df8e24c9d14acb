namespace vantor.engine;

/// <summary>Turns while something is being waited for.</summary>
public class SpinningWheel : Component
{
    /// <summary>In degrees a second; negative is clockwise.</summary>
    public float rotationRate = -200;

    /// <summary>Comes with its own picture, so it can stand in a layout as it is.</summary>
    public SpinningWheel(float size = 48) =>
        Theme.Ring(Theme.Gold, size).Set(ring => ring.FillAmount = 0.3f).Named("SpinningWheel").With(this);

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;

    protected override void EachFrame() => Node.Angle += rotationRate * Time.Delta;
}
