namespace com.vantorstudios.foundation;

/// <summary>Draws debug shapes in world space. Does nothing except during a <see cref="Pass"/>.</summary>
public static class Gizmos
{
    static IPen? pen;

    public interface IPen
    {
        void DrawLine(Vector3 from, Vector3 to, Color color);
        void DrawCube(Vector3 center, Vector3 size, Color color);
        void DrawSphere(Vector3 center, float radius, Color color);
    }

    /// <summary>The colour of the shapes that are drawn next.</summary>
    public static Color color { get; set; } = Color.White;

    public static IDisposable Pass(IPen target) => new RAAI(() => pen = target, () => pen = null);

    public static void DrawLine(Vector3 from, Vector3 to) => pen?.DrawLine(from, to, color);

    public static void DrawCube(Vector3 center, Vector3 size) => pen?.DrawCube(center, size, color);

    public static void DrawSphere(Vector3 center, float radius) => pen?.DrawSphere(center, radius, color);
}
