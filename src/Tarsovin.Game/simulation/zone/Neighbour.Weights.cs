namespace vantor.game;

// The game does not need these, because a baked map contains the weights and roads of its links.
public partial class Neighbour
{
    public static TerrainWeight FindClosestWeight(float weight) =>
        Enum.GetValues<TerrainWeight>().MinBy(value => MathF.Abs((int)value / 100f - weight));

    /// <summary>Works out the link's weight and road from the two zones' tags in the zone sheet.</summary>
    public void ComputeWeights(CSVContainer csv, ZoneController fr, ZoneController to)
    {
        if (ReadTags(csv, fr) is not { } here || ReadTags(csv, to) is not { } there)
            return;

        bool Both(params string[] tags) => here.ContainsSome(tags) && there.ContainsSome(tags);
        bool Either(params string[] tags) => here.ContainsSome(tags) || there.ContainsSome(tags);

        computedWeight = 0.33f;
        if (Both("grassland", "scrubland") || Both("desert", "forest") || Both("mountain"))
            computedWeight = 1f;
        else if (Both("valley", "mountain"))
            computedWeight = 0.5f;
        else if (Either("mountain"))
            computedWeight = 0.1f;
        else if (Either("grassland", "scrubland") && Either("desert", "forest"))
            computedWeight = 0.7f;
        else
            Log.Error("Could not compute connection weight. Tags missing?");

        if (connectionTerrain == TerrainWeight.None)
            computedWeight = 0f;
        else if (connectionTerrain == TerrainWeight.Bridge)
            computedWeight *= 0.88f;

        // A link gets the worse of the two zones' roads.
        if (Either("trail"))
            connectionRoad = RoadWeight.Trail;
        else if (Either("road"))
            connectionRoad = RoadWeight.Road;
        else if (Either("tarmac"))
            connectionRoad = RoadWeight.Tarmac;
    }

    static Set<string>? ReadTags(CSVContainer csv, ZoneController zone)
    {
        int row = csv.FindRow("ident", zone.ident);
        if (row >= 0)
            return new Set<string>(csv.GetArray(row, "tags"));

        Log.Editor("Could not find zone ident '{0}'.", zone.ident);
        for (int other = 0; other < csv.Count; other++)
            Log.Debug("{0}", csv.GetValue(other, "ident"));
        return null;
    }
}
