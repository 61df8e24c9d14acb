namespace vantor.game;

/// <summary>Every token of the running game: spawns, ticks, removes and saves them.</summary>
public partial class WorldTokens : AbstractTokenSystem, ISimulateQ0, Serializable
{
    /// <summary>The largest camera zoom at which models replace the handles. 0 is the closest view.</summary>
    public const float ModelZoom = 0.25f;

    bool isZoneWindowOpen;

    public readonly WorldController world;

    public WorldTokens(WorldController world)
    {
        this.world = world;
        FindRoots();
    }

    /// <summary>Spawns a token at a random point of the zone, away from its other tokens if possible.</summary>
    public T? SpawnToken<T>(ZoneController zone, string templatePath)
        where T : Token =>
        SpawnToken<T>(zone, zone.RandomPosition(topClearance: 8), templatePath, optimalPosition: true);

    public Token? SpawnToken(ZoneController zone, string templatePath) => SpawnToken<Token>(zone, templatePath);

    public Token? SpawnToken(ZoneController zone, Vector2 position, string templatePath, bool optimalPosition) =>
        SpawnToken<Token>(zone, position, templatePath, optimalPosition);

    /// <summary>Spawns a token from a template; null if there is none that makes a <typeparamref name="T"/>.</summary>
    /// <param name="optimalPosition">Moves the point into the zone and away from its border.</param>
    public T? SpawnToken<T>(ZoneController zone, Vector2 position, string templatePath, bool optimalPosition)
        where T : Token
    {
        if (optimalPosition)
            position = PlaceInside(zone, position);
        if (BuildToken<T>(templatePath) is not { } token)
            return null;

        token.world = world;
        GetRoot(token).root.Add(token.Node);
        token.Node.Active = false;
        Add(token);
        zone.tokens.Add(token);
        GetLayer(token).SetIndex(token, position);
        token.Node.Name = templatePath[(templatePath.LastIndexOf('/') + 1)..];
        token.prefabname = templatePath;
        token.BindToZone(zone);
        token.Node.Active = true;
        token.ToggleTokenHandleVisibility(ShouldTokenHandleShow());
        return token;
    }

    /// <summary>Removes a token from the map. Returns false if it was already removed.</summary>
    public bool DestroyToken(Token token)
    {
        if (token.zone is { } zone && !zone.tokens.Remove(token))
            Log.Warning(
                "Token '{0}' was destroyed in zone '{1}', but it wasn't in that zone's tokens collection.",
                token.Node.Name,
                zone
            );
        if (!Remove(token))
            return false;

        token.TokenWillDestroy();
        token.DissipateAndDestroy();
        GetLayer(token).Return(token);
        return true;
    }

    // Backwards, so that a token can remove itself, and one that is spawned during the loop waits for the next turn.
    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        for (int i = tokens.Count - 1; i >= 0; i--)
        {
            if (i >= tokens.Count)
                continue;
            var token = tokens[i];
            try
            {
                token.SimulateQ0(global, world);
            }
            catch (Exception exception)
            {
                Log.Error("Token '{0}' exception: {1}", token, exception);
            }
        }
    }

    public Vector2 GetOptimalTokenPosition(ZoneController? targetZone, Vector2 worldpos) =>
        targetZone == null ? worldpos : KeepClearOfBorder(targetZone, worldpos);

    public bool ShouldTokenHandleShow() => world.gameCamera.GetZoom() > ModelZoom;

    public bool ShouldTokenModelShow() => world.gameCamera.GetZoom() <= ModelZoom;

    public void OnCameraChange(GameCamera camera)
    {
        bool showHandles = ShouldTokenHandleShow();
        foreach (var token in tokens)
            token.ToggleTokenHandleVisibility(showHandles);
        // The camera may move while the zone window is open, whose drone picture must still show the models.
        if (isZoneWindowOpen)
            OnWindowChange(opening: true);
    }

    public void OnWindowChange(bool opening)
    {
        isZoneWindowOpen = opening;
        foreach (var token in tokens)
        {
            if (token.meshToken3d is not { } model)
                continue;
            if (token.discovered && (opening || ShouldTokenModelShow()))
                model.ShowMeshes();
            else if (!opening)
                model.HideMeshes();
        }
    }

    public void OnAttachmentDrag(bool dragging)
    {
        foreach (var token in tokens)
        {
            // The handle of an undiscovered camp shows its question mark, which must stay visible up close.
            if (!token.discovered || !token.tokenHandle.Exists())
                continue;
            if (dragging || ShouldTokenHandleShow())
                token.tokenHandle.fadeAlphaIn();
            // Only hide a handle that has a model to replace it. Nothing would show it again otherwise.
            else if (token.tokenHandle.hasMesh)
                token.tokenHandle.fadeAlphaOut();
        }
    }

    Vector2 PlaceInside(ZoneController zone, Vector2 position)
    {
        position = GetOptimalTokenPosition(zone, position);
        if (world.GetZoneAt(position, relaxed: false) == zone)
            return position;
        Log.Warning(
            "Token position lies outside of the desired zone '{0}' bounds. Placing token at the center instead.",
            zone.ident
        );
        return zone.position;
    }

    static T? BuildToken<T>(string templatePath)
        where T : Token
    {
        string mappedPath = Utils.GetResourcePath(templatePath);
        var token = Build(mappedPath);
        if (token == null && mappedPath != templatePath)
        {
            Log.Error(
                "Failed to load token prefab at path \"{0}\", resorting to 2D token prefab at path \"{1}\".",
                mappedPath,
                templatePath
            );
            token = Build(templatePath);
        }
        if (token == null)
            Log.Error("Token prefab '{0}' does not exist.", templatePath);
        return token;

        static T? Build(string path) => Templates.Has(path) ? Templates.Build(path)?.Get<T>() : null;
    }
}
