/*
 * Turns the polygon elements of an SVG text into SvgPolygons whose world origin is the centre of
 * the canvas. Read loads the document, works out that centre and passes each element to
 * ReadPolygon, which appends to the list that fallback names and UniqueIdent also consult.
 * Snapping comes last, since it compares finished outlines pair by pair and changes their corners
 * in place. Malformed XML is not logged but throws out of Read.
 */
using System.Globalization;
using System.Xml;

namespace com.vantorstudios.foundation;

/// <summary>
/// Reads zone outlines from an SVG drawing of the map. Faults in an outline are only logged. For example, a coordinate
/// that cannot be read counts as 0.
/// </summary>
sealed class SvgReader(Vector2 worldsize, Vector2 canvasCentre)
{
    const float SnapDistance = 6;

    readonly List<SvgPolygon> polygons = [];

    public static List<SvgPolygon> Read(string xml, Vector2 worldsize)
    {
        // The default settings throw on a DOCTYPE, so DTDs are parsed. Without a resolver,
        // external ones are not fetched, and entities that expand beyond the limit throw.
        var settings = new XmlReaderSettings
        {
            DtdProcessing = DtdProcessing.Parse,
            XmlResolver = null,
            MaxCharactersFromEntities = 1_000_000,
        };
        using var source = XmlReader.Create(new StringReader(xml), settings);
        var document = new XmlDocument { XmlResolver = null };
        document.Load(source);
        if (document.SelectSingleNode("//*[local-name()='svg']") is not XmlElement root)
            return [];

        var reader = new SvgReader(worldsize, CanvasOffset(root) + worldsize * 0.5f);
        foreach (var element in PolygonElements(root))
            reader.ReadPolygon(element);
        reader.SnapNeighbours();
        return reader.polygons;
    }

    // The style can contain "enable-background: new x y width height".
    static Vector2 CanvasOffset(XmlElement root)
    {
        if (!Utils.ParseCSS(root.GetAttribute("style")).TryGetValue("enable-background", out var background))
            return Vector2.Zero;

        // The leading word parses to null and is skipped, while a later null stays in place and
        // can be reported: "new 10 20 800 600" gives the offset (10, 20).
        var numbers = background
            .Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(ParseNumber)
            .SkipWhile(number => number == null)
            .ToArray();
        if (numbers is [_, null, ..])
            Log.Error("Unable to parse 'y' offset coordinate for special SVG offset.");
        var offset = new Vector2(numbers.ElementAtOrDefault(0) ?? 0, numbers.ElementAtOrDefault(1) ?? 0);
        Log.Verbose("Applying CSS offset hack to center .svg image. Offset: ({0}, {1})", offset.X, offset.Y);
        return offset;
    }

    /// <summary>
    /// Walks breadth-first, so polygons directly in a group come before those in its subgroups.
    /// This order decides which duplicate id keeps its name and which outline moves when snapping.
    /// </summary>
    static IEnumerable<XmlElement> PolygonElements(XmlElement root)
    {
        var groups = new Queue<XmlElement>([root]);
        while (groups.TryDequeue(out var group))
        {
            foreach (var element in group.ChildNodes.OfType<XmlElement>())
            {
                if (element.Name is "g" or "switch")
                    groups.Enqueue(element);
                else if (element.Name == "polygon")
                    yield return element;
            }
        }
    }

    void ReadPolygon(XmlElement element)
    {
        string ident = element.GetAttribute("id");
        // GetAttribute returns an empty string for a missing id too, so HasAttribute is needed to
        // tell the two apart.
        if (!element.HasAttribute("id"))
        {
            ident = $"someone-forgot-to-name-this-{polygons.Count}";
            Log.Error("A polygon inside the SVG/XML mesh file doesn't have an id.");
        }

        var pairs = element
            .GetAttribute("points")
            .Split([' ', '\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries);
        if (pairs.Length == 0)
        {
            Log.Warning("Found SVG/XML polygon without coordinates.");
            return;
        }

        var polygon = AroundItsMiddle([.. pairs.Select(pair => ReadPoint(pair, ident))]);
        polygon.ident = UniqueIdent(ident);
        polygons.Add(polygon);
    }

    /// <summary>
    /// Subtracting y from the centre turns the drawing's downward y upward. With the centre at
    /// (500, 400), "510,380" becomes (10, 20). An unreadable number counts as 0 on the canvas,
    /// before this shift.
    /// </summary>
    Vector2 ReadPoint(string pair, string ident)
    {
        var parts = pair.Split(',');
        var (x, y) = (ParseNumber(parts[0]), ParseNumber(parts.ElementAtOrDefault(1)));
        if (x == null)
            Log.Error("Could not read X coordinate from polygon. Raw Data: '{0}', id: '{1}'", pair, ident);
        if (y == null)
            Log.Error("Could not read Y coordinate from polygon. Raw Data: '{0}', id: '{1}'", pair, ident);
        return new Vector2((x ?? 0) - canvasCentre.X, canvasCentre.Y - (y ?? 0));
    }

    SvgPolygon AroundItsMiddle(Vector2[] points)
    {
        var drawn = new SvgPolygon(Vector2.Zero, points);
        var middle = (drawn.bounds.Center + drawn.ComputeAverage()) * 0.5f;
        var polygon = new SvgPolygon(middle, [.. points.Select(point => point - middle)], worldsize);

        // Runs before the direction check, because two corners plus a repeated one would count as
        // a loop of area 0 and be reversed.
        if (polygon.coordinates is [var first, .., var last] && last.IsNear(first))
        {
            polygon.coordinates = polygon.coordinates[..^1];
            Log.Warning(
                "Polygon's last coordinate equals the first. System has removed the duplicate coordinate. Please update the SVG/XML source."
            );
        }
        if (polygon.FixLoopDirection())
            Log.Once(
                "SVG polygon not drawn the right way around dir: '{0}'. Flipping loop direction now.",
                -SvgPolygon.CorrectDirection
            );
        return polygon;
    }

    /// <summary>
    /// The lazy filter reads ident anew for each entry, so after a rename the remaining entries are
    /// compared with the new name. With two polygons stored, a second "lake" becomes "lake-2".
    /// </summary>
    string UniqueIdent(string ident)
    {
        foreach (var earlier in polygons.Where(earlier => earlier.ident == ident))
        {
            ident = $"{ident}-{polygons.Count}";
            Log.Error(
                "SVG/XML mesh file contains two or more polygons with id '{0}'. IDs must be unique! Renamed one of them to '{1}'",
                earlier.ident,
                ident
            );
        }
        return ident;
    }

    // Adjacent outlines in a drawing never match exactly. Move close corners to the same point, because common borders
    // are found by their common corners.
    void SnapNeighbours()
    {
        int moves = 0;
        // Each pair is visited once, and the earlier outline moves onto the later. Corners at x =
        // 0, 2 and 4 in three outlines all end at 4: the first goes to 2 and then 4, the second to
        // 4.
        foreach (var (index, polygon) in polygons.Index())
            moves += polygons.Skip(index + 1).Sum(later => Snap(polygon, later));
        if (moves > 0)
            Log.Verbose(
                "Shifted {0} coordinates to align with other coordinates. Ideally this would've been done in photoshop.",
                moves
            );
    }

    static int Snap(SvgPolygon polygon, SvgPolygon onto)
    {
        int moves = 0;
        for (int i = 0; i < polygon.coordinates.Length; i++)
        {
            var corner = polygon.WorldVertex(i);
            foreach (var target in onto.coordinates)
            {
                // Zero is excluded so that corners that already coincide are not counted as moves.
                if (Vector2.Distance(corner, onto.position + target) is not (> 0 and < SnapDistance))
                    continue;
                polygon.coordinates[i] = onto.position + target - polygon.position;
                moves++;
            }
        }
        return moves;
    }

    static float? ParseNumber(string? text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
}
