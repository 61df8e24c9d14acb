/*
 * Shows a running mission on the map and ties the mission's end to that of the token.
 * SetLocalMission links the two; from then on OnUpdate follows the mission's position, the bottom
 * bar calls are passed on to it, and OnStop and Destroy abort it with different reasons. The icon
 * is chosen both on linking and on start, because the start can swap in another sprite.
 */
namespace vantor.game;

/// <summary>The token of a running mission. Removing it aborts the mission.</summary>
public class MissionToken : Token
{
    public const string Template = "prefabs/tokens/MissionToken";

    /// <summary>False if police, soldiers or an airstrike have stopped the mission.</summary>
    public bool outcomeSuccess = true;
    /// <summary>
    /// Null until SetLocalMission is called. Code that can run without a mission reads this field;
    /// the property throws instead.
    /// </summary>
    LocalMission? _localmission;

    public MissionToken() => canSerialize = false;

    public StateSprite icon
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public FillSprite fill => fillSprite;

    public LocalMission localmission
    {
        get => _localmission ?? throw Unset.Link();
        set => _localmission = value;
    }

    public void SetLocalMission(LocalMission localmission)
    {
        this.localmission = localmission;
        ShowKind();
    }

    public void SetSuccess(bool success) => outcomeSuccess = success;

    /// <summary>
    /// Reads outcomeSuccess at the moment of the call, so SetSuccess has to come before the token
    /// is destroyed.
    /// </summary>
    public override string GetDestroyAnimation() => outcomeSuccess ? "success" : "failure";

    public override string SelectBottomBar() => localmission.SelectBottomBar();

    public override void UpdateBottomBar(BottomBar bottom) => localmission.UpdateBottomBar(bottom);

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        token_intel_mod = 0;
        lockMovement = true;
        clickable = false;
    }

    public override void OnUpdate()
    {
        if (_localmission == null)
            Log.Once("localmission == null in OnUpdate()");
        else
            MoveTo(_localmission.position, crudeAnimate: true);
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        // This only ever turns discovered on; losing full intel later does not hide the token
        // again here.
        if (localmission.mission.discoverable && zone.simulation.full_intel)
            discovered = true;
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone) =>
        _localmission?.Abort(Mission.AbortReason.EndOfLife);

    public override bool Destroy()
    {
        _localmission?.Abort(Mission.AbortReason.ManuallyDestroyed);
        return base.Destroy();
    }

    protected override void WhenStarted()
    {
        if (SpawnTokenHandle<FillStatusHandle>("PC/prefabs/handles/MissionTokenHandle") is { } handle)
        {
            icon = handle.statusSprite;
            // The handle's sprite has just replaced the icon, so a kind that was shown on the old
            // sprite must be applied again.
            ShowKind();
        }
        base.WhenStarted();
        discoveredSound = "audio/pop_sfx";
    }

    void ShowKind()
    {
        if (_localmission != null)
            icon.SwitchState(_localmission.mission.tokenicon, forceReload: false);
    }
}
