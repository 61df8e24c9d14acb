namespace vantor.engine;

/// <summary>Moves its node along a curve through three points, always facing a target.</summary>
public class CameraDolly(Vector3 start, Vector3 middle, Vector3 end, Node target) : Component
{
    /// <summary>0 at the start, 1 at the middle point, 2 at the end.</summary>
    public float pathPosition;

    protected override void LateFrame()
    {
        float t = pathPosition - 1;
        Node.Position = middle + (end - start) / 2 * t + ((start + end) / 2 - middle) * t * t;
        Node.LookAt(Ground.Drape(target.WorldPosition), up: -Vector3.UnitZ);
    }
}
