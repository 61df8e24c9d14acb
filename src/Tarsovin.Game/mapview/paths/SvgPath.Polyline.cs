/*
 * Draws the parsed commands into one list of vertices. ComputePath hands each command to a Pen,
 * which keeps its position and last control point in drawing coordinates, and only AddVertex
 * converts to map coordinates. Commands must be drawn in order, since relative coordinates and
 * smooth curves depend on what came before. A move adds a vertex just as a line does, so separate
 * subpaths end up joined in the same polyline.
 */
namespace vantor.engine;

public partial class SvgPath
{
    /// <summary>
    /// The path in map coordinates, with each curve divided into <paramref name="quality"/> segments.
    /// </summary>
    public List<Vector2> ComputePath(Vector2 worldsize, float quality)
    {
        // The pen starts in the middle of the drawing, which is the origin of the map.
        var pen = new Pen(worldsize / 2, quality);
        foreach (var command in commands)
            pen.Draw(command.c == ' ' ? pen.previousLetter : command.c, command.numbers);
        return pen.vertices;
    }

    /// <summary>
    /// Adds the Bézier curve with these control points, and returns its end. Its start should already be in the list.
    /// </summary>
    public static Vector2 DrawBezier(List<Vector2> res, List<Vector2> points, Vector2 halfMapSize, float quality)
    {
        if (quality > 0)
        {
            float step = 1 / quality;
            // Starts at step because the curve's start is already in the list. With a quality of
            // 4, t takes 0.25, 0.5 and 0.75. The small margin keeps rounding errors from adding a
            // point just before the end, which is added separately.
            for (float t = step; t < 1 - step * 0.01f; t += step)
                AddVertex(res, Utils.BezierCurve(points, t), halfMapSize);
        }
        else
            AddVertex(res, points[0], halfMapSize);
        AddVertex(res, points[^1], halfMapSize);
        return points[^1];
    }

    /// <summary>Converts a point of the drawing to map coordinates and adds it, unless it is in the list.</summary>
    public static void AddVertex(List<Vector2> res, Vector2 coordinate, Vector2 halfMapSize)
    {
        // The drawing's y points down and the map's up. With half a size of (100, 50), the point
        // (130, 20) becomes (30, 30).
        var vertex = new Vector2(coordinate.X - halfMapSize.X, halfMapSize.Y - coordinate.Y);
        if (!res.Contains(vertex))
            res.Add(vertex);
    }

    class Pen(Vector2 halfSize, float quality)
    {
        public readonly List<Vector2> vertices = [];
        public char previousLetter = ' ';
        Vector2 position;
        Vector2 lastControl;

        public void Draw(char letter, List<float> numbers)
        {
            bool relative = char.IsLower(letter);
            switch (char.ToUpperInvariant(letter))
            {
                case 'M' or 'L':
                    // Each pair moves the pen, so a relative pair counts from the one before it:
                    // from (100, 100), "l 10 0 0 5" goes to (110, 100) and then (110, 105). A
                    // number left without a partner is ignored.
                    for (int i = 0; i + 1 < numbers.Count; i += 2)
                        LineTo(PointAt(numbers, i, relative));
                    break;
                // Without a number, H and V reach the default case, which only warns.
                case 'H' when numbers.Count > 0:
                    LineTo(position with { X = numbers[0] + (relative ? position.X : 0) });
                    break;
                case 'V' when numbers.Count > 0:
                    LineTo(position with { Y = numbers[0] + (relative ? position.Y : 0) });
                    break;
                case 'C':
                    Curves(letter, numbers, groupSize: 6, smoothAfter: null);
                    break;
                case 'S':
                    Curves(letter, numbers, groupSize: 4, smoothAfter: "CcSs");
                    break;
                case 'Q':
                    WarnUntested(letter);
                    Curves(letter, numbers, groupSize: 4, smoothAfter: null);
                    break;
                case 'T':
                    WarnUntested(letter);
                    Curves(letter, numbers, groupSize: 2, smoothAfter: "QqTt");
                    break;
                case 'Z' when vertices.Count > 0:
                    // Added directly, because AddVertex would drop a point that is already in the
                    // list.
                    vertices.Add(vertices[0]);
                    break;
                case 'Z':
                    Log.Warning("Cannot close path, there is no first coordinate.");
                    break;
                default:
                    Log.Warning("No drawing intructions available for command: '{0}'", letter);
                    break;
            }
            previousLetter = letter;
        }

        Vector2 PointAt(List<float> numbers, int index, bool relative) =>
            new Vector2(numbers[index], numbers[index + 1]) + (relative ? position : Vector2.Zero);

        void LineTo(Vector2 point)
        {
            position = point;
            AddVertex(vertices, point, halfSize);
        }

        // If smoothAfter is null, the numbers include the first control point. Otherwise, it mirrors the last one of
        // the previous curve, or is the current position if the previous command is not in smoothAfter.
        void Curves(char letter, List<float> numbers, int groupSize, string? smoothAfter)
        {
            for (int group = 0; group + 1 < numbers.Count; group += groupSize)
            {
                List<Vector2> points = [position];
                // With the pen at (10, 0) and the last control point at (8, 3), the mirrored one
                // is (12, -3).
                if (smoothAfter != null)
                    points.Add(smoothAfter.Contains(previousLetter) ? 2 * position - lastControl : position);
                for (int i = group; i < group + groupSize && i + 1 < numbers.Count; i += 2)
                    points.Add(PointAt(numbers, i, char.IsLower(letter)));

                // The pen moves only after the whole group is read, so relative control points all
                // count from the curve's start.
                position = DrawBezier(vertices, points, halfSize, quality);
                // A curve cut short to two points has no control point. Its end is stored instead,
                // and mirroring that gives the pen's position.
                lastControl = points.Count < 3 ? points[^1] : points[^2];
                // Set within the loop so that the second curve of an S or T command already
                // mirrors the first.
                previousLetter = letter;
            }
        }

        static void WarnUntested(char letter) =>
            Log.Warning(
                "Command '{0}' for SVG paths isn't tested, but is implemented. Double check that things look visually OK and the remove this warning from code.",
                letter
            );
    }
}
