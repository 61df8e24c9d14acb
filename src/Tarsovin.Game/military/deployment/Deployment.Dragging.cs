using TravelRoute = (int turns, vantor.engine.PathRoute<vantor.game.ZoneController> route);

namespace vantor.ui;

public abstract partial class Deployment
{
    /// <summary>The picture that follows the pointer while a trainee is dragged.</summary>
    public UITokenZone? activeSoldier;

    public static bool CanDeployIn(Trainee trainee, ZoneController zone) =>
        zone.CanSoldierMoveHere(trainee.party, trainee.attachments, null)
        && zone.CanSoldierStepThroughHere(trainee.party, trainee.attachments, null, null);

    public UITokenZone? GetSoldierBeingMoved() => activeSoldier;

    /// <param name="token">
    /// Null while the unit is still in training. The touch panel then shows its progress bar.
    /// </param>
    public void BeginDragging(Trainee? trainee, UITokenZone? token)
    {
        if (token == null)
        {
            if (HasTrainees())
                sliderBoxFader.FadeIn();
            return;
        }
        sliderBoxFader.FadeOut();
        activeSoldier = token;
        SoundController.Play("audio/Soldier_Deploy_Tap-v6", vol: 0.5f);
        animHelper.Play("Do Nothing");
    }

    public void StoppedDragging()
    {
        activeSoldier = null;
        sliderBoxFader.FadeOut();
    }

    /// <summary>Picks up a trainee at a point of the screen.</summary>
    public UITokenZone SpawnToken(Trainee trainee, float x, float y)
    {
        var drag = trainee.token = UnitDrag.Create(world, new Vector2(x, y), trainee.chip.fill.toSprite, trainee.party);
        var footprints = world.simulation.unit_slow_deploy
            ? drag.Node.Add(new Node("Footprints")).Attach(new Footprints())
            : null;
        TravelRoute? route = null;

        drag.IsApplicable += zone => CanDeployIn(trainee, zone);
        drag.TopbarStatus += (zone, failReason) => ("travel", DescribeDrop(trainee, zone, failReason));
        if (footprints != null)
            drag.OnHoverChanged += (zone, _) => route = Preview(trainee, zone, footprints);
        drag.Ended += (touch, failReason) =>
        {
            if (drag.current is { } zone)
                Deploy(trainee, SpawnSoldier(trainee, drag), route);
            else
                UnitDrag.Refuse(world, failReason == UIToken.FailReason.CantHoverZone ? ZoneAt(touch.world) : null);
            footprints?.Node.Destroy();
            trainee.token = null;
            StoppedDragging();
            ReloadGui();
        };
        return drag;
    }

    /// <summary>
    /// Deploys a trainee as if it were dropped on the zone's centre. Returns null if the trainee is not ready or the
    /// zone does not accept it.
    /// </summary>
    public TravelToken? TryDeploy(Trainee trainee, ZoneController zone)
    {
        if (trainee.isTraining || !CanDeployIn(trainee, zone))
            return null;
        var route = PlanRoute(trainee, zone);
        var unit = SpawnSoldier(trainee, zone, zone.position);
        Deploy(trainee, unit, route);
        ReloadGui();
        return unit;
    }

    /// <summary>Creates a trainee's unit on the map, where its drag token was dropped.</summary>
    public TravelToken? SpawnSoldier(Trainee trainee, UITokenZone token) =>
        token.current is { } zone ? SpawnSoldier(trainee, zone, token.worldPosition) : null;

    TravelToken? SpawnSoldier(Trainee trainee, ZoneController zone, Vector2 point)
    {
        string? template = trainee.party switch
        {
            Partisan.Expert => Expert.Template,
            Partisan.National => NatSoldier.Template,
            Partisan.International => IntSoldier.Template,
            _ => null,
        };
        if (
            template == null
            || world.tokens.SpawnToken<TravelToken>(zone, point, template, optimalPosition: true) is not { } unit
        )
        {
            Log.Error("Can't spawn TravelToken for '{0}'", trainee.party);
            return null;
        }

        App.sharedSettings.cloud.soldiers_deployed++;
        foreach (var attachment in trainee.attachments)
            unit.AddAttachment(attachment);
        if (unit is IntSoldier onTour && trainee.withdrawTimer != -1)
            onTour.ResumeTour(trainee.withdrawTimer, (int)trainee.withdrawExtendedCount);
        if (trainee.deployTimer.running)
            trainee.deployTimer.Stop();
        if (trainee.hasWaitedForSomeTime)
            EndWait(trainee, unit);
        return unit;
    }

    void EndWait(Trainee trainee, TravelToken unit)
    {
        trainee.hasWaitedForSomeTime = false;
        if (IsDeploymentLesson)
            GlobalState.ForcedPause.Release();
        gameView.infoBox.Hide(ref unit.notificationHandle, force: false);
        gameView.infoBox.Hide(ref trainee.notificationHandle, force: false);
    }

    void Deploy(Trainee trainee, TravelToken? unit, TravelRoute? route)
    {
        if (unit == null)
            return;
        unit.SetOrigin(world.nexus?.zone, route);
        if (!Dismiss(trainee))
            Log.Error("Trainee was not successfully removed.");
    }

    // Returns null if deployment is not slow, because a unit is then in its zone as soon as it is dropped there. The
    // same happens if no route leads to the zone.
    TravelRoute? PlanRoute(Trainee trainee, ZoneController zone) =>
        world.simulation.unit_slow_deploy && world.nexus?.zone is { } headquarters
            ? TravelToken.ComputeTravelRoute(null, world, headquarters, zone, trainee.party, trainee.attachments)
            : null;

    TravelRoute? Preview(Trainee trainee, ZoneController? zone, Footprints footprints)
    {
        if (!footprints.Exists())
        {
            Log.Warning("Footprints object is destroyed but Deployment token.OnHoverChanged is still being called.");
            return null;
        }

        var plan = zone == null ? null : PlanRoute(trainee, zone);
        if (plan is (_, var route))
            footprints.DrawRoute(route, trainee.party);
        else
            footprints.ClearRoute();
        return plan;
    }

    // Plans the route again, because this is called before the drag token reports a new zone.
    string DescribeDrop(Trainee trainee, ZoneController? zone, UIToken.FailReason failReason)
    {
        if (failReason == UIToken.FailReason.CantHoverZone && zone != null)
        {
            var (refusal, reason) = (
                Locale.Text("Invalid destination"),
                zone.DescribeRefusal(trainee.party, trainee.attachments)
            );
            return reason == refusal ? refusal : $"{refusal}\n{reason}";
        }
        if (failReason != UIToken.FailReason.None || zone == null || !CanDeployIn(trainee, zone))
            return Locale.Text("Cancel deployment");
        int turns = PlanRoute(trainee, zone)?.turns ?? 0;
        return TravelToken.WithArrival(
            Locale.Text("{0} - Move to {1}\n(logistics: {2})", trainee.GetPrefix(), zone.DisplayName, turns),
            turns
        );
    }

    ZoneController? ZoneAt(Vector2 point) => Array.Find(world.zones, zone => zone.Contains(point));
}
