namespace Tarsovin.Engine;

// x points right, y up, and z away from the viewer. A negative scale mirrors.
public partial class Node
{
    Matrix4x4 worldMatrix;
    Matrix4x4? worldInverse;
    bool worldIsStale = true;

    public Vector3 Position
    {
        get;
        set => Change(ref field, value);
    }

    public Quaternion Rotation
    {
        get;
        set => Change(ref field, value);
    } = Quaternion.Identity;

    public Vector3 Scale
    {
        get;
        set => Change(ref field, value);
    } = Vector3.One;

    /// <summary>The local rotation about the z axis in degrees, anticlockwise.</summary>
    public float Angle
    {
        get => Vector3.Transform(Vector3.UnitX, Rotation).XY().AngleDegrees();
        set => Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, value * Maths.Deg2Rad);
    }

    public Matrix4x4 LocalMatrix =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);

    public virtual Matrix4x4 WorldMatrix
    {
        get
        {
            if (worldIsStale)
            {
                worldMatrix = Parent == null ? LocalMatrix : LocalMatrix * Parent.WorldMatrix;

                worldInverse = null;

                // Widgets move with the layout and cache no matrix, so their descendants cannot cache one either.
                worldIsStale = Parent is { worldIsStale: true };
            }
            return worldMatrix;
        }
    }

    public virtual Vector3 WorldPosition
    {
        get => WorldMatrix.Translation;
        set => Position = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion WorldRotation
    {
        get => Parent == null ? Rotation : Parent.WorldRotation * Rotation;
        set => Rotation = Parent == null ? value : Quaternion.Inverse(Parent.WorldRotation) * value;
    }

    /// <summary>The product of the scales up the tree; it ignores skew.</summary>
    public Vector3 WorldScale
    {
        get => Parent == null ? Scale : Parent.WorldScale * Scale;
        set
        {
            var local = value / (Parent?.WorldScale ?? Vector3.One);
            Scale = local.IsFinite() ? local : value;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    public Vector3 ToLocal(Vector3 world)
    {
        // Below a widget the matrix is always stale. If it cannot be inverted, every point is mapped to the origin.
        if (worldIsStale || worldInverse == null)
            worldInverse = Matrix4x4.Invert(WorldMatrix, out var inverse) ? inverse : new Matrix4x4();
        return Vector3.Transform(world, worldInverse.Value);
    }

    /// <summary>The node's own position, rotation or scale changed.</summary>
    protected virtual void OnTransformChanged() { }

    void Change<T>(ref T part, T value)
        where T : IEquatable<T>
    {
        if (part.Equals(value))
            return;
        part = value;
        InvalidateWorld();
        OnTransformChanged();
    }

    void InvalidateWorld()
    {
        if (worldIsStale)
            return;
        worldIsStale = true;
        foreach (var child in children)
            child.InvalidateWorld();
    }
}
