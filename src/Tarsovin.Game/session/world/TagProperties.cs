namespace vantor.game;

/// <summary>One row of the sheet of tags: how passable a tag makes the terrain of a zone.</summary>
public class TagProperties(int index) : IExcelCreatable
{
    public readonly int index = index;

    [FromSpreadsheet]
    public string ident = "";

    /// <summary>"base" marks the tags that describe the ground.</summary>
    [FromSpreadsheet]
    public string type = "";

    [FromSpreadsheet]
    public float terrain_type_weighting;

    [FromSpreadsheet]
    public float gov_terrain_mod;

    public void PostCSVLoad(CSVContainer csv, int row) { }
}
