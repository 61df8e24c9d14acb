namespace vantor.game;

public partial class Token
{
    const float GlideSpeed = 60;

    /// <summary>The point that the token glides to. It is not cleared on arrival.</summary>
    public Vector2? moveToGoal;

    /// <summary>
    /// Called when the token has been dropped or has changed its zone. If both zones are the same, it is still in
    /// its old one.
    /// </summary>
    public virtual void OnMove(
        WorldSimulation global,
        WorldController world,
        ZoneController? from,
        ZoneController? to
    ) { }

    public virtual bool CanMove(WorldSimulation global, WorldController world, ZoneController to) => true;

    public virtual IReachableMap? GetReach() => new ReachableEverywhere();

    public virtual void CouldNotMove(
        WorldSimulation global,
        WorldController world,
        ZoneController? from,
        ZoneController? candidate
    ) { }

    /// <summary>
    /// Drops the token into a zone if it may go there. Either way, restarts the current turn's time, except in a match.
    /// </summary>
    public bool MoveTokenToZone(ZoneController? next)
    {
        // A token that was destroyed while it was dragged has been removed from its zone, and must not be added again.
        if (destroyAndDissipate)
            return false;
        var from = zone;
        var reach = GetReach();
        bool accepted = next != null && MayGoTo(next, reach);
        if (accepted)
            ChangeZone(next);
        else
            CouldNotMove(global, world, from, next);
        OnMove(global, world, from, accepted ? next : from);
        world.simulator.ResetTurn();
        return accepted;
    }

    public void Relocate(Vector2 worldPos) => TryPlaceAt(worldPos);

    /// <summary>Moves the token to a point and returns the zone there, without changing the token's own zone.</summary>
    public ZoneController? TryPlaceAt(Vector2 worldPos)
    {
        Node.Position = worldPos.ToVector3(Node.Position.Z);
        meshToken3d?.TryPlaceAt(worldPos.X, worldPos.Y, allowNoZone: false, useNormals: false);
        return DetermineZone(relaxed: true);
    }

    public ZoneController? TryPlaceAt(Ray ray)
    {
        Node.Position = ray.Origin.WithZ(Node.Position.Z);
        var ground = meshToken3d?.TryPlaceAt(ray, allowNoZone: false, useNormals: false);
        return ground?.GetInParents<ZoneController3d>() ?? DetermineZone(relaxed: true);
    }

    /// <summary>The zone on the map under the token, which can differ from the one that it belongs to.</summary>
    /// <param name="relaxed">Whether cells of water and road belong to their zone even outside its outline.</param>
    public ZoneController? DetermineZone(bool relaxed)
    {
        if (_world != null)
            return _world.GetZoneAt(Node.Position.XY(), relaxed);
        Log.Error(
            "Token.DetermineZone({0}) world is null. Returning null. Is this==null? {1}.",
            relaxed,
            !this.Exists()
        );
        return null;
    }

    /// <summary>Moves to a point. The token's zone changes with the ground under it.</summary>
    /// <param name="crudeAnimate">Whether the token glides there instead of jumping.</param>
    public void MoveTo(Vector2 worldpos, bool crudeAnimate)
    {
        if (crudeAnimate)
            moveToGoal = worldpos;
        else if (TryPlaceAt(worldpos) is { } under)
            CrossInto(under);
    }

    /// <summary>Moves the token to another zone without changing its position on the map.</summary>
    /// <param name="worldpos">Has no effect.</param>
    public void MoveTo(ZoneController? destination, Vector2 worldpos)
    {
        var from = zone;
        if (destination != from)
        {
            if (from == null)
                Log.Warning("Can't remove Token '{0}' from zone. Zone is null.", Node.Name);
            if (destination == null)
                Log.Warning("Can't add Token '{0}' to zone. Zone is null.", Node.Name);
            ChangeZone(destination);
        }
        OnMove(global, world, from, destination);
        world.simulator.ResetTurn();
    }

    bool MayGoTo(ZoneController candidate, IReachableMap? reach) =>
        CanMove(global, world, candidate) && (reach == null || reach.CanMove(candidate));

    void GlideTowards(Vector2 goal)
    {
        var way = goal - position;
        float stride = GlideSpeed * Simulator.deltaTime;
        var next = way.Length() <= stride ? goal : position + way.Normalized() * stride;
        Node.WorldPosition = next.ToVector3(Node.WorldPosition.Z);
        CrossInto(world.GetZoneAt(position, relaxed: true));
    }

    void CrossInto(ZoneController? under)
    {
        var from = zone;
        // A token that plays its end animation has been removed from its zone, and must not be added again.
        if (under == from || destroyAndDissipate)
            return;
        ChangeZone(under);
        OnMove(global, world, from, under);
    }

    void ChangeZone(ZoneController? next)
    {
        zone?.tokens.Remove(this);
        next?.tokens.Add(this);
        zone = next;
    }
}
