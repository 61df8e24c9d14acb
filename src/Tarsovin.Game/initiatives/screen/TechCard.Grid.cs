using TabKind = com.vantorstudios.foundation.TechVariables.Tab;

namespace vantor.game;

// The grid has six rows of eleven columns, counted from the bottom left. Odd columns are half a cell higher, so they
// have no cell in the top row.
public partial class TechCard
{
    const int Rows = 6;
    const int Columns = 11;
    const float RootOfThree = 1.7320508f;

    /// <summary>The offsets of the neighbouring cells in cube coordinates, anticlockwise, starting above.</summary>
    static readonly (int x, int z)[] directions = [(0, 1), (-1, 1), (-1, 0), (0, -1), (1, -1), (1, 0)];

    /// <summary>An icon's size relative to its tile.</summary>
    public float hexScale = 0.6f;

    /// <summary>Empty until the card has been shown.</summary>
    public HexTile[] hexes = [];

    Vector2 gridSizeInUse;

    public TabKind currentTab { get; set; }

    public static HexTile?[] GetNeighbours(HexTile?[,] grid, HexTile centre) =>
        Array.ConvertAll(
            directions,
            step =>
            {
                int col = centre.col + step.x;
                int row = centre.row - RowsGainedBy(centre.col) + step.z + RowsGainedBy(col);
                return row >= 0 && row < grid.GetLength(0) && col >= 0 && col < grid.GetLength(1)
                    ? grid[row, col]
                    : null;
            }
        );

    public void InitGrid()
    {
        var table = new HexTile?[Rows, Columns];
        List<HexTile> made = [];
        for (int row = 0; row < Rows; row++)
        for (int col = 0; col < Columns; col += row == Rows - 1 ? 2 : 1)
        {
            var tile = new HexTile(this)
            {
                row = row,
                col = col,
                index = made.Count,
            };
            tile.Node.Name = $"tile[{tile.index}]";
            tile.button.onClick += () => OnSelect(tile, playSound: true);
            made.Add(table[row, col] = tile);
        }

        hexes = [.. made];
        foreach (var tile in hexes)
            tile.neighbours = GetNeighbours(table, tile);
        // The lines are added first, so that they are drawn below all tiles.
        grid.Containing(hexes.SelectMany(tile => tile.edges)).Containing(hexes.Select(tile => tile.Node));
        FitGrid();
    }

    /// <summary>Shows a tab's initiatives on the grid.</summary>
    public void LoadTaxonomy(TabKind tab, bool forcereload = false)
    {
        using var timing = new Benchmark($"LoadTaxonomy({tab})");
        bool needsFilling = forcereload || tab != currentTab;
        currentTab = tab;
        if (hexes.Length == 0)
            return;
        if (needsFilling)
            FillGrid();
        ReloadGui();
    }

    /// <summary>Only finds initiatives of the current tab.</summary>
    public HexTile? GetHexTileByTech(string ident)
    {
        var tile = Array.Find(hexes, tile => tile.tech?.ident == ident);
        if (tile == null && window.IsOpen())
            Log.Error("Unable to locate HexTile {0}", ident);
        return tile;
    }

    protected override void WhenStarted()
    {
        Interface.Layout();
        using (new Benchmark("InitGrid"))
            InitGrid();
        LoadTaxonomy(currentTab, forcereload: true);
        if (tutorial.IsModule(Tutorial.Module.MILITARY_INIT_AND_TRAINING_1) && currentTab == TabKind.Military)
            MilitaryInitAndTrainingTutorial();
    }

    protected override void EachFrame()
    {
        if (grid.Size != gridSizeInUse)
            FitGrid();
    }

    // A row of the cube coordinates runs diagonally: it climbs one row of the grid in two columns.
    static int RowsGainedBy(int col) => (col - (col & 1)) / 2;

    // The cells fill the grid's width. If the grid is not high enough for that, they are smaller, and lie slightly
    // below its middle.
    void FitGrid()
    {
        gridSizeInUse = grid.Size;
        float fullWidth = gridSizeInUse.X / (0.75f * (Columns - 1) + 1);
        // A little less than six cells, because the tiles are smaller than their cells.
        float fullHeight = (3 * RootOfThree - 0.25f) * fullWidth;
        float scale = gridSizeInUse.Y < fullHeight ? gridSizeInUse.Y / fullHeight : 1;

        float width = fullWidth * scale;
        var pitch = new Vector2(0.75f, RootOfThree / 2) * width;
        var middle = new Vector2((Columns - 1) * pitch.X, (Rows - 1) * pitch.Y + (fullWidth - width) / 4) / 2;
        foreach (var tile in hexes)
            tile.Place(pitch * new Vector2(tile.col, tile.row + (tile.col & 1) / 2f) - middle, width, pitch.Y);
    }

    void FillGrid()
    {
        ComputeAllDependencies();
        if (selected?.tech is { } chosen && chosen.tab_classification != currentTab)
        {
            selected.selectOverlay.Active = false;
            selected = null;
        }

        var cells = new Tech?[hexes.Length];
        foreach (var tech in GetTab(currentTab).techs)
        {
            if (tech.grid_location < 0 || tech.grid_location >= cells.Length)
            {
                Log.Warning(
                    "Skipping hex with ident '{0}' on tab '{1}'. The grid_location {2} is out-of-bounds of maximum index {3}.",
                    tech.ident,
                    currentTab,
                    tech.grid_location,
                    cells.Length - 1
                );
                continue;
            }
            // In a tutorial, everything is locked. Each lesson then unlocks the initiatives that it is about.
            tech.padlock |= tutorial.isEnabled;
            cells[tech.grid_location] = tech;
        }

        foreach (var (tile, tech) in hexes.Zip(cells))
            tile.InitWith(tech, tech != null && CanAfford(tech));
        foreach (var tile in hexes)
            tile.Dependencies(lookup);
        if (Node.IsLive && selected?.tech is { } shown)
            Describe(shown);
    }
}
