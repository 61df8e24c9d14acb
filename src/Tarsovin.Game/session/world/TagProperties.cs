namespace vantor.game;

/// <summary>One row of the tag sheet: how a zone's tag weighs on its terrain.</summary>
public class TagProperties(int index) : IExcelCreatable
{
    public readonly int index = index;

    [FromSpreadsheet]
    public string ident = "";

    /// <summary>"base" marks the tags that say what the ground is.</summary>
    [FromSpreadsheet]
    public string type = "";

    [FromSpreadsheet]
    public float terrain_type_weighting;

    [FromSpreadsheet]
    public float gov_terrain_mod;

    public void PostCSVLoad(CSVContainer csv, int row) { }
}
