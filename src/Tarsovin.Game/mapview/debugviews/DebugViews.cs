/*
 * Draws a debug mode by looking up an action per zone in ZoneView and an action per hex in
 * HexView, and running them over the whole map. Tokens and ActionPriorities also have a part that
 * concerns the world as a whole, which Draw runs afterwards. Shapes go to DebugLines under a key,
 * and remain until that key is cleared. WorldController clears the shared keys before it calls
 * Draw, while the two outline views clear their own.
 */
namespace vantor.game;

/// <summary>Draws the internal data of the map's objects over the map.</summary>
class DebugViews(WorldController world)
{
    /// <summary>
    /// Shared by many views, which is why it is cleared at each change of mode. A view that draws
    /// under another key needs its own clearing.
    /// </summary>
    public const string General = "debugrendermode";
    public const string Idents = "zone-idents";
    public const string Tags = "zone-tags";
    public const string Neighbours = Constants.DebugDrawZoneNeighboursKey;
    public const string RoadNeighbours = Constants.DebugDrawRoadNeighboursKey;
    const string RoadConnections = "roadconnections";

    public void Draw(DebugRenderMode mode)
    {
        if (ZoneView(mode) is { } drawZone)
            Array.ForEach(world.zones, drawZone);
        // The two lookups are independent, so a mode can have a zone part, a hex part, both or
        // neither. Terrain has both: the zones' hex blend is set first, then each hex gets its
        // colour.
        if (HexView(mode) is { } drawHex)
        {
            foreach (var hex in world.lattice.GetHexIterator())
                drawHex(hex);
        }

        // Logged here and not in ListTokens, which would repeat the totals for each zone. If the
        // two numbers differ, a token is missing from the zones' lists, listed twice, or listed
        // without being registered.
        if (mode == DebugRenderMode.Tokens)
            Log.Debug(
                "There are {0} tokens in zones, and {1} tokens in game.",
                world.zones.Sum(zone => zone.tokens.Count),
                world.tokens.Count
            );
        else if (mode == DebugRenderMode.ActionPriorities)
            world.DebugRenderZoneActionPriorities();
    }

    /// <summary>
    /// Returns null for a mode without a zone part. The hex blend is skipped for a zone whose
    /// renderer is not a ZoneRenderer3d.
    /// </summary>
    Action<ZoneController>? ZoneView(DebugRenderMode mode) =>
        mode switch
        {
            DebugRenderMode.Tokens => ListTokens,
            DebugRenderMode.Idents => zone => DebugLines.DrawText(Idents, zone.ident, zone.position, Colors.Black, 1),
            DebugRenderMode.Tags => ListTags,
            DebugRenderMode.Terrain or DebugRenderMode.HexBlend => zone =>
                (zone.zonerenderer as ZoneRenderer3d)?.SetHexBlend(1),
            DebugRenderMode.Center => zone =>
                DebugLines.DrawCircle($"{zone.ident}: midpoint", zone.position, 5, Colors.Magenta, 2),
            DebugRenderMode.MigrationArrows => ShowMigrationArrows,
            DebugRenderMode.RendezVousHexes => DrawRendezVousRoutes,
            DebugRenderMode.ZonePosition => zone => DebugLines.DrawSquare(General, zone.position, Colors.Red, 6),
            DebugRenderMode.MidPoints => DrawMidPoints,
            DebugRenderMode.ZoneEffects => ShowZoneEffects,
            DebugRenderMode.ConvoyRoads => DrawConnectedRoads,
            DebugRenderMode.Shrunk => DrawShrunkOutline,
            DebugRenderMode.PolygonDirection => DrawOutlineDirection,
            DebugRenderMode.TokenPositions => SpawnOnPlacementPoints,
            _ => null,
        };

    /// <summary>
    /// Returns null for a mode without a hex part. A mode whose action calls SetColor must also be
    /// in the condition at the start of SetDebugRenderMode, or its colours would stay on the hexes
    /// after the mode is left.
    /// </summary>
    Action<Hex>? HexView(DebugRenderMode mode) =>
        mode switch
        {
            DebugRenderMode.Terrain => ColorByTerrain,
            DebugRenderMode.ZoneHexes => ColorByZone,
            DebugRenderMode.BorderHexes => ColorIfBorder,
            DebugRenderMode.Hexes => hex => DebugLines.DrawText(General, $"{hex.row},{hex.col}", hex.position),
            _ => null,
        };

    static void ListTokens(ZoneController zone)
    {
        for (int i = 0; i < zone.tokens.Count; i++)
        {
            var token = zone.tokens[i];
            // The list can hold tokens that no longer exist. They still get a row, so that they
            // can be seen on the map.
            string name = token.Exists() ? token.Node.Name : "null";
            DebugLines.DrawText(General, name, zone.position - new Vector2(0, 10 * i), Colors.Black, 1);
            // Membership is stored twice, in zone.tokens and in token.zone. This reports a token
            // for which the two disagree.
            if (token.Exists() && token.zone != zone)
                Log.Warning("Token '{0}' is zones.tokens '{1}', and in token.zone '{2}'", name, zone, token.zone);
        }
    }

    static void ListTags(ZoneController zone)
    {
        string text = string.Join('\n', zone.tags.Prepend($"core: {zone.core_zone_type}")).TrimEnd();
        // The text's anchor moves with the number of tags: 3 tags, which make 4 lines with the
        // core type, shift it by 21.
        DebugLines.DrawText(Tags, text, zone.position + new Vector2(0, 7 * zone.tags.Count), Colors.Black, 1);
    }

    static void ShowMigrationArrows(ZoneController zone)
    {
        // Two neighbours each have a link to the other. Taking only the link to the higher index
        // gives one arrow per pair: zones 2 and 5 get theirs from zone 2. The number passed on is
        // random and says nothing about the game's state.
        foreach (var link in zone.neighbours.Where(link => link.IsConnected && link.zone.index > zone.index))
            zone.ShowArrow(link.zone, Rand.Int(1, 10));
    }

    void DrawRendezVousRoutes(ZoneController zone)
    {
        // OfType also drops the links for which there is no rendezvous hex.
        var crossings = zone
            .neighbours.Where(link => link.IsConnected)
            .Select(link => link.GetRendezVousHex(zone))
            .OfType<Hex>()
            .ToList();
        // Starting j after i takes each pair of crossings once, so 4 crossings give 6 routes. A
        // zone with fewer than two gets none.
        for (int i = 0; i < crossings.Count; i++)
        for (int j = i + 1; j < crossings.Count; j++)
            DebugLines.DrawRoute(
                General,
                world.lattice.Path(crossings[i], crossings[j], PathHelper.ZoneNeighbourCost),
                Colors.White,
                3
            );
    }

    static void DrawMidPoints(ZoneController zone)
    {
        foreach (var link in zone.neighbours)
            DebugLines.DrawLine(General, zone.position, link.ComputeMidPoint(zone));
    }

    static void ShowZoneEffects(ZoneController zone)
    {
        zone.zonerenderer.ShowBars(10);
        zone.zonerenderer.ShowScanner(10);
    }

    static void DrawConnectedRoads(ZoneController zone)
    {
        // WorldPoint is called with each index of the road's coordinates, which turns them into
        // the points of one line. Roads without connections are left out.
        foreach (var road in zone.roads.Where(road => road.connections.Count > 0))
            DebugLines.DrawLine(
                RoadConnections,
                Enumerable.Range(0, road.coordinates.Length).Select(road.WorldPoint),
                Colors.Red,
                4
            );
    }

    static void DrawShrunkOutline(ZoneController zone)
    {
        // Both outline views draw under the zone's ident, so this removes whichever of them was
        // drawn for the zone before.
        DebugLines.Clear(zone.ident);
        DebugLines.DrawPolygon(zone.ident, zone.shrunk, 4);
    }

    static void DrawOutlineDirection(ZoneController zone)
    {
        DebugLines.Clear(zone.ident);
        // The last arrow closes the outline. With 4 corners it goes from vertex 3 to vertex 4, so
        // the loop relies on WorldVertex accepting an index equal to the number of corners.
        for (int corner = 0; corner < zone.polygon.coordinates.Length; corner++)
            DebugLines.DrawArrow(zone.ident, zone.polygon.WorldVertex(corner), zone.polygon.WorldVertex(corner + 1));
    }

    /// <summary>
    /// Changes the game and not just the picture: each enabled placement point gets a real token,
    /// which is marked as discovered.
    /// </summary>
    void SpawnOnPlacementPoints(ZoneController zone)
    {
        foreach (var point in zone.positions.GetAll(enabledOnly: true))
        {
            string? name = point.type switch
            {
                ZonePositions.Type.RebelBase => "RebelBase",
                ZonePositions.Type.Fort => "Fort",
                ZonePositions.Type.Cave => "CaveToken",
                ZonePositions.Type.Lip => "GenericLIP",
                ZonePositions.Type.OpiumField => "OpiumField",
                _ => null,
            };
            if (name == null)
                Log.Error(
                    "debug draw issue - unsure which token to spawn for type '{0}'. Spawning with default token.",
                    point.type
                );
            // A type without a name falls back to a fort after the error is logged. If SpawnAt
            // returns null, the assignment is skipped.
            zone.SpawnAt(point.type, $"prefabs/tokens/{name ?? "Fort"}")?.discovered = true;
        }
    }

    static void ColorByTerrain(Hex hex)
    {
        if (!hex.isInsideZone)
            DebugLines.DrawSquare(General, hex.position, Colors.White, 6);
        // Roads keep the strong alpha of 0.75 outside the zones too, so that they can be followed
        // from zone to zone. Other hexes outside are fainter.
        hex.SetColor(
            hex.GetTerrainColor().WithAlpha(hex.isInsideZone || hex.terrain == Hex.Terrain.Road ? 0.75f : 0.45f)
        );
    }

    void ColorByZone(Hex hex)
    {
        if (hex.zone == null)
            Log.Once("Hex has no zone -> unexpected.");
        // Spreads the hues evenly over the zones: of 20 zones, the one with index 5 gets hue 0.25.
        // Without the cast, integer division would give 0 for each index below the count.
        hex.SetColor(
            hex.zone == null
                ? Color.Black
                : Color.Hsv((float)hex.zone.index / world.zones.Length, 1, 1).WithAlpha(0.75f)
        );
        // Hexes outside get a white square, even if they are marked as border, and border hexes
        // inside get a black one. Inner hexes get none.
        if (!hex.isInsideZone || hex.isBorder)
            DebugLines.DrawSquare(General, hex.position, hex.isInsideZone ? Colors.Black : Colors.White, 4);
    }

    static void ColorIfBorder(Hex hex)
    {
        // Other hexes are left as they are, which relies on the previous mode's colours having
        // been cleared.
        if (hex is { isInsideZone: true, isBorder: true })
            hex.SetColor(Colors.Crimson);
    }
}
