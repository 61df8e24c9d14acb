/*
 * Shows how one zone is linked to its neighbours. The zones share a single DebugLines key, so a
 * call replaces what another zone drew before, and SetDebugRenderMode clears the key when it draws
 * a mode other than Neighbours.
 */
namespace vantor.game;

public abstract partial class ZoneController
{
    /// <summary>Draws an arrow to each neighbour, the link's weights and the shared border.</summary>
    public void RenderExtendedNeighbourDebug()
    {
        const string Key = DebugViews.Neighbours;
        DebugLines.Clear(Key);
        foreach (var (i, link) in neighbours.Index())
        {
            DebugLines.DrawArrow(Key, position, link.zone.position, Colors.Blue, 2);
            string[] lines =
            [
                link.zone.Node.Name,
                $"road: {link.connectionRoad}",
                $"terrain: {link.connectionTerrain}",
                $"computed: {link.computedWeight:0.00}",
                $"weight: {link.weight:0.00}",
            ];
            foreach (var (row, line) in lines.Index())
                DebugLines.DrawText(Key, line, link.zone.position + new Vector2(0, 22 * row), Colors.Black, 1);

            if (link.edges.Length == 0)
                Log.Warning("Neighbour edges are null.");
            // Each neighbour's border gets its own hue, by its place in the list: with 5
            // neighbours 0, 0.2, 0.4, 0.6 and 0.8.
            foreach (var edge in link.edges)
                DebugLines.DrawLine(Key, edge.a, edge.b, Color.Hsv((float)i / neighbours.Length, 0.8f, 0.85f), 6);
        }
    }
}
