/*
 * Builds the test scene as one page with three panels, whose buttons start trials of AudioTests,
 * Torwick, WritingTests and RandNormalTest. The field initialisers create the components first,
 * and the constructor then lays out the panels, which attach the cutter and the dice to
 * themselves. PaintCut draws whatever mesh the cutter holds at that moment. SendWalker needs no
 * such scene: it takes a running world and puts a RebelDot3D on its map.
 */
namespace vantor.game;

/// <summary>
/// A scene in which a developer can test one feature at a time: sound, files, mesh cutting or random numbers.
/// </summary>
public class Trials : Component
{
    public const string SceneName = "Trials";

    const int SheetCells = 5;
    const float SheetSize = 2;

    /// <summary>
    /// AudioTests outlives scene changes, so an existing one is looked for first; otherwise each
    /// visit to this scene would add another.
    /// </summary>
    public readonly AudioTests sounds = Scenes.Find<AudioTests>() ?? Scenes.KeepAlive(new AudioTests());
    /// <summary>
    /// Torwick cuts as soon as it is enabled, so it gets its nodes when it is created.
    /// </summary>
    public readonly Torwick cutter = new()
    {
        meshFilter = new("Sheet", Sheet()),
        output = new("Cut"),
        line = new("Outline"),
    };
    public readonly RandNormalTest dice = new()
    {
        graph = new(),
        varianceSlider = Theme.Slider(min: 1, max: 50, value: 15, step: 1),
        varianceLabel = Theme.Text(),
    };

    Trials()
    {
        var page = Row(SoundAndFiles().Grow(), Cutting().Grow(), Dice().Grow()).Gap(24).Grow();
        Theme.Canvas(Theme.Order.Hud, Theme.Backdrop(), Theme.Page("Debug", () => App.LoadMenu(), page)).With(this);
    }

    /// <summary>
    /// Tests a walking figure on a real map: it walks towards the next zone, and must stop at the border.
    /// </summary>
    public static void SendWalker(WorldController world)
    {
        // This also fails when nothing is selected, because null matches no type.
        if (world.selected is not ZoneController3d zone)
            return;
        var figure = new MeshNode(nameof(RebelDot3D), Resources.Load<Model>("models/tokens/coalition_soldiers")?.Mesh)
        {
            Position = zone.position.ToVector3(),
        };
        Scenes.Add(figure.With(new RebelDot3D { zone = zone, goal = zone.neighbours.First().zone.position }));
    }

    [Scene(SceneName)]
    static Trials Build() => new();

    /// <summary>
    /// Creates a flat grid from which <see cref="Torwick"/> can cut the unit square. The grid is larger than the square
    /// on every side.
    /// </summary>
    static Mesh Sheet()
    {
        // Counts corners, not cells: five cells need six corners, so the sheet has 36 vertices and
        // 25 cells.
        const int Row = SheetCells + 1;
        // Gives corners from 0 to 1 in steps of 0.2. Scaled by 2 and shifted by 0.5 below, they
        // run from -0.5 to 1.5, which leaves half a unit around the unit square.
        var corners = Enumerable.Range(0, Row * Row).Select(i => new Vector2(i % Row, i / Row) / SheetCells);
        // Each cell is named by its first corner. The sixth corner of a row, such as index 5,
        // starts no cell and is left out.
        var cells = Enumerable.Range(0, Row * SheetCells).Where(i => i % Row < SheetCells);
        // Each cell becomes two triangles that share a diagonal: cell 0 gives 0, 6, 1 and 1, 6, 7.
        return new()
        {
            Vertices = [.. corners.Select(at => (at * SheetSize - new Vector2(0.5f)).ToVector3())],
            Triangles = [.. cells.SelectMany(i => (int[])[i, i + Row, i + 1, i + 1, i + Row, i + Row + 1])],
        };
    }

    Box SoundAndFiles() =>
        Theme.Panel(
            MenuDebug.ActionRow("Play sounds through handles", AudioTests.TestSoundWrapper),
            MenuDebug.ActionRow("Play fifteen sounds at once", AudioTests.TestMultipleSFX),
            MenuDebug.ActionRow("Repeat a sound", sounds.TestRepeatSFX),
            MenuDebug.ActionRow("Cache the sounds and start a game", AudioTests.TestPresistent),
            MenuDebug.ActionRow("Time JSON and binary files (slow; see the log)", TimeFiles)
        );

    Box Cutting() =>
        Theme
            .Panel(
                MenuDebug.ActionRow("Cut a square out", cutter.ExtractMesh),
                MenuDebug.ActionRow("Keep only the square", cutter.ComputeOutline),
                new Drawing(PaintCut).Grow()
            )
            .With(cutter);

    Box Dice() => Theme.Panel(dice.varianceLabel, dice.varianceSlider, dice.graph.rect).With(dice);

    void PaintCut(Painter painter, Rect area)
    {
        // The shorter side decides the scale, so the whole sheet fits: an area of 400 by 300 gives
        // 150 per unit.
        float scale = MathF.Min(area.Size.X, area.Size.Y) / SheetSize;
        // The middle of the sheet is at 0.5, so subtracting that puts it in the centre of the
        // area.
        Vector2 Place(Vertex corner) => area.Center + (corner.position.XY() - new Vector2(0.5f)) * scale;

        // Without a cut mesh nothing is drawn. The remainder by 3 joins the last corner to the
        // first.
        foreach (var triangle in cutter.sub?.triangles ?? [])
            for (int i = 0; i < 3; i++)
                painter.Line(Place(triangle.vertices[i]), Place(triangle.vertices[(i + 1) % 3]), Colors.Green, 2);
    }

    void TimeFiles()
    {
        // Attaching the component is what starts the measurement, in its WhenStarted. The results
        // are logged from a delayed callback, which then destroys the component.
        var trial = Node.Attach(new WritingTests());
        After(
            1,
            () =>
            {
                Bench.Load.LogToConsole();
                trial.Destroy();
            }
        );
    }
}
