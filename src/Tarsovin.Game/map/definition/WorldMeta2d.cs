namespace vantor.game;

/// <summary>The map definition of the touch front end.</summary>
public class WorldMeta2d : WorldMeta
{
    /// <summary>The parent of the water bodies.</summary>
    public required Node water;

    public required Hinterlands hinterlands;
    public Picture? worldmap;

    public Paths paths
    {
        get => field ?? throw Unset.Link();
        set;
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        lattice.Node.Active = true;
        hinterlands.Node.Active = true;
        water.Active = true;
    }
}
