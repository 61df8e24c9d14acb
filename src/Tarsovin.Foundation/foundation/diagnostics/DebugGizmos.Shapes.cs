/*
 * Defines the shapes that DebugGizmos stores per tag. Register sets a shape's color, and
 * DrawGizmos copies it to Gizmos.color before calling Draw, so lines and cubes need not pass it
 * on, while texts and polygons read the field themselves.
 */
namespace com.vantorstudios.foundation;

public partial class DebugGizmos
{
    /// <summary>The shapes with the same tag.</summary>
    public class IGizmoData : List<IGizmo>
    {
        public bool enabled = true;
    }

    public abstract class IGizmo
    {
        public Color color = Color.Red;
        public float scale = 1;

        public abstract void Draw();
    }

    public class GizmoLine : IGizmo
    {
        public Vector3 a;
        public Vector3 b;

        public override void Draw() => Gizmos.DrawLine(a, b);
    }

    public class GizmoCube : IGizmo
    {
        public Vector3 position;

        /// <summary>
        /// The edge length is scale * 0.04, so a scale of 1 gives 0.04 and a scale of 2.5 gives
        /// 0.1.
        /// </summary>
        public override void Draw() => Gizmos.DrawCube(position, new Vector3(scale * 0.04f));
    }

    /// <summary>A text. <see cref="Gizmos"/> cannot draw text, so this only computes its style.</summary>
    public class GizmoText : IGizmo
    {
        public const int defaultFontSize = 11;
        public const int maxFontSize = 32;

        /// <summary>
        /// Static, so it holds only the style of the text drawn last.
        /// </summary>
        public static (bool centred, Color color, int fontSize) style;

        public Vector3 position;
        public required string text;

        public override void Draw() =>
            style = (true, color, Maths.RoundToInt(scale * (int)Utils.ScaleWithDPI(defaultFontSize, maxFontSize)));
    }

    public class GizmoPolygon : IGizmo
    {
        public required SvgPolygon poly;
        public float z;
        public Color vertexColor;
        public float vertexSize;

        public override void Draw() => poly.DrawGizmos(color, z, vertexColor, vertexSize);
    }
}
