namespace Tarsovin.Engine.Sdl;

/// <summary>The camera's values for shaders and for visibility tests.</summary>
readonly record struct View(Matrix4x4 ViewProjection, Vector3 Eye)
{
    // The projection's vertical scale: 1 / tan(half the field of view), or 1 / OrthographicSize. It is the length of
    // the matrix's y column, because the camera's rotation keeps lengths.
    readonly float verticalScale = new Vector3(ViewProjection.M12, ViewProjection.M22, ViewProjection.M32).Length();

    /// <summary>Half the height of the view at the distance of a point, in world units.</summary>
    // The projected point's W is its distance in front of a perspective camera, and 1 for an orthographic one, whose
    // view has the same height everywhere.
    public float HalfHeightAt(Vector3 point) => Vector4.Transform(point, ViewProjection).W / verticalScale;

    /// <summary>
    /// The sides of the view, as a bit mask, that a projected point is outside of. A shape is invisible if all its
    /// corners are outside of the same side.
    /// </summary>
    /// <param name="clip">The projected point. It is in view if its X and its Y are between -W and W.</param>
    public static int SidesOutside(Vector4 clip) =>
        (clip.X > clip.W ? 1 : 0) | (clip.X < -clip.W ? 2 : 0) | (clip.Y > clip.W ? 4 : 0) | (clip.Y < -clip.W ? 8 : 0);
}
