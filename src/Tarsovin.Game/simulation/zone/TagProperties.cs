namespace vantor.game;

/// <summary>A row of the tag sheet: what one zone tag means for the government's ease of travel.</summary>
public class TagProperties(int index) : IExcelCreatable
{
    public int index = index;

    [FromSpreadsheet]
    public string ident = "";

    /// <summary>"base" for the one tag of a zone that sets its scale.</summary>
    [FromSpreadsheet]
    public string type = "";

    [FromSpreadsheet]
    public float terrain_type_weighting;

    [FromSpreadsheet]
    public float gov_terrain_mod;

    public void PostCSVLoad(CSVContainer csv, int row) { }
}
