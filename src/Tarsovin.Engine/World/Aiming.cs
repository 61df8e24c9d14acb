namespace Tarsovin.Engine;

/// <summary>Rotates nodes in space. A node faces along its own z axis, and its y axis points up.</summary>
public static class Aiming
{
    /// <summary>
    /// The rotation that faces along a direction, with the y axis as close as possible to <paramref name="up"/>, which
    /// is y by default.
    /// </summary>
    public static Quaternion Along(Vector3 direction, Vector3? up = null)
    {
        var forward = direction.Normalized();
        if (forward == Vector3.Zero)
            return Quaternion.Identity;
        var right = Vector3.Cross(up ?? Vector3.UnitY, forward).Normalized();
        if (right == Vector3.Zero)
            right = Vector3.UnitX;
        var top = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(
            Matrix4x4.Create(new(right, 0), new(top, 0), new(forward, 0), Vector4.UnitW)
        );
    }

    extension(Node node)
    {
        public void LookAt(Vector3 worldPoint, Vector3? up = null) =>
            node.WorldRotation = Along(worldPoint - node.WorldPosition, up);

        /// <summary>
        /// Moves the node on a circle round an axis through a point, and rotates it by the same angle.
        /// </summary>
        public void Orbit(Vector3 worldPoint, Vector3 axis, float degrees)
        {
            var turn = Quaternion.CreateFromAxisAngle(axis.Normalized(), degrees * Maths.Deg2Rad);
            node.WorldPosition = worldPoint + Vector3.Transform(node.WorldPosition - worldPoint, turn);
            node.WorldRotation = Quaternion.Normalize(turn * node.WorldRotation);
        }
    }
}
