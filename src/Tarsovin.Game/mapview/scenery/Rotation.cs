namespace vantor.engine;

/// <summary>Rotates its node. The speeds are in degrees per second around each axis.</summary>
public class Rotation : Component
{
    public float X = 1;
    public float Y = 1;
    public float Z = 1;
    public bool pause;

    protected override void EachFrame()
    {
        if (pause)
            return;
        float step = Time.Delta * Maths.Deg2Rad;
        Node.Rotation = Quaternion.Normalize(
            Node.Rotation * Quaternion.CreateFromYawPitchRoll(Y * step, X * step, Z * step)
        );
    }
}
