namespace vantor.engine;

/// <summary>Spins its node, in degrees a second about each axis.</summary>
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
