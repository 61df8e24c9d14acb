namespace vantor.game;

/// <summary>Lets a versus player select a zone on the opponent's map and send its insurgents to other zones.</summary>
public class RebelMoveAbilityHelper(
    WorldController3d world,
    Node footprintParent,
    MultiplayerMinimapZoneRaycaster zoneRaycaster
)
{
    public const int MAX_REBELS_SENT_PER_ZONE = 5;

    const float FootprintScale = 0.5f;

    /// <summary>The number of canvas units in one unit of the route's coordinates.</summary>
    const float RouteScale = 5;

    public readonly Dictionary<MultiplayerMinimapZone, int> targetZones = [];

    /// <summary>Always empty.</summary>
    public readonly List<bool> targetSent = [];

    readonly RouteStrategy routeStrategy = new(perpLength: 2.5f, spacing: 4.5f);
    readonly List<StateSprite> spawnedPrints = [];

    public MultiplayerMinimapZone? fromZone { get; set; }

    /// <summary>The number of insurgents in the origin when it was selected.</summary>
    public int initialRebels { get; set; }

    /// <summary>
    /// The first drop selects the origin, and each later one a target. A second drop on the origin ends the selection.
    /// Returns true if more drops can follow.
    /// </summary>
    public bool ProcessAbilityDrop(MultiplayerMinimapZone zone)
    {
        if (zone.isShowingAsUndeployable)
            return Refuse();
        if (fromZone == null)
            return TryChooseOrigin(zone);

        if (zone != fromZone)
        {
            if (!ShareTunnels(fromZone, zone) && !zone.ContainsNeighbour(fromZone))
                return Refuse();
            fromZone.allowRebelMove = false;
            zone.AddRebelMoveToken(isFrom: false);
            if (Math.Min(initialRebels - GetTotalRebelsSent(), MAX_REBELS_SENT_PER_ZONE) is var amount and >= 1)
                SendToSelectedTargets(zone, amount);
            if (GetTotalRebelsSent() < initialRebels)
                return true;
        }
        FinishSelectingTargets();
        return false;
    }

    public int GetTotalRebelsSent() => targetZones.Values.Sum();

    public void SendToSelectedTargets(MultiplayerMinimapZone zone, int amount)
    {
        if (fromZone == null)
            return;
        targetZones[zone] = targetZones.GetValueOrDefault(zone) + amount;
        world.multiplayerController?.interactor.SendRebelMoveAbility(
            fromZone,
            zone,
            ShareTunnels(fromZone, zone),
            amount
        );
    }

    public void FinishSelectingTargets()
    {
        if (world.launchdata.multiplayerMetadata is { isCoop: true })
            return;
        if (targetZones.Count > 0)
        {
            Analytics.Kibana("versus_aa", ["Insurgent Move"]);
            Analytics.Kibana("versus_insurgent_move", [GetTotalRebelsSent()]);
        }
        Reset();
    }

    public void Cancel() => FinishSelectingTargets();

    public void Reset()
    {
        fromZone?.RemoveRebelMoveTokens();
        fromZone = null;
        targetZones.Clear();
        targetSent.Clear();
    }

    /// <summary>Shows footprints from the origin to the zone under the pointer.</summary>
    public void UpdateFootprints()
    {
        RemoveFootprints();
        if (fromZone != null && zoneRaycaster.highlighted is { isShowingAsUndeployable: false } target)
            routeStrategy.Route([CentreOf(fromZone), CentreOf(target)], LayFootprint);
    }

    public void RemoveFootprints()
    {
        foreach (var print in spawnedPrints)
            print.Node.Active = false;
    }

    static bool ShareTunnels(MultiplayerMinimapZone from, MultiplayerMinimapZone to) =>
        from.metadata.hasTunnel && to.metadata.hasTunnel;

    static Vector2 CentreOf(MultiplayerMinimapZone zone) =>
        zone.polygonCollider.Bounds.Center.XY() / (RouteScale * Interface.Scale);

    /// <summary>Always returns true, because the player can try another zone.</summary>
    static bool Refuse()
    {
        SoundController.Play("audio/Solder_cant_move-v2");
        return true;
    }

    bool TryChooseOrigin(MultiplayerMinimapZone zone)
    {
        var state = zone.metadata;
        if (state.rebel_rebel <= 0 || !state.zone_rebel_control || MultiplayerMinimapZone.PinsInsurgents(state))
            return false;
        fromZone = zone;
        initialRebels = state.rebel_rebel;
        zone.AddRebelMoveToken(isFrom: true);
        return true;
    }

    void LayFootprint(Vector3 position, Quaternion rotation, bool flipped, int spawnCount)
    {
        if (spawnedPrints.ElementAtOrDefault(spawnCount) is not { Node.Active: false } print)
        {
            if (Templates.Create<ScreenSpaceFootprint>("prefabs/Footprints3d", footprintParent) is not { } made)
                return;
            print = made.footprint;
            spawnedPrints.Add(print);
        }
        print.SwitchState("rebel");
        print.Node.WorldRotation = rotation;
        print.Node.Active = true;
        print.Node.Scale = FootprintScale * new Vector3(1, flipped ? -1 : 1, 1);
        (print.GetInParents<ScreenSpaceFootprint>()?.Node ?? print.Node).WorldPosition =
            position * RouteScale * Interface.Scale;
    }
}
