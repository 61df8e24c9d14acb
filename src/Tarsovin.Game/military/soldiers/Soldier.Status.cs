/*
 * Turns a soldier's state into what the player sees: status icon, minimap status, top bar text,
 * battle bar and the patrols that walk around the zone. WhenCreated takes the visual parts from
 * the token handle, and the other methods assume that they are linked. GetMinimapTokenStatus ranks
 * the activities, and ConfigureStatusImage turns its answer into a sprite state, transparency and
 * animation. Code that changes a task flag has to call ConfigureStatusImage for the icon to
 * follow.
 */
using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.game;

public abstract partial class Soldier
{
    const int Patrols = 3;

    public readonly List<DumbDot> dumbdots = [];

    /// <summary>
    /// Reading this before a handle or other code has set it throws, so a missing link shows up at
    /// the first use.
    /// </summary>
    public VisualProxy background
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>
    /// Unlike the other links, this one has a fallback: without a handle, the fill goes to
    /// fillSprite.
    /// </summary>
    public IFillObject fillObject
    {
        get => field ?? fillSprite;
        set;
    }

    /// <summary>The icon of the unit's kind. <see cref="toStateSprite"/> is the same sprite.</summary>
    public StateSprite fromStateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite toStateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public BattleBar battleBar
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>
    /// DescribeActivity compares its chosen format with this field to tell whether the unit is
    /// idle, so both uses must share the same text.
    /// </summary>
    static readonly string AwaitingOrders = Locale.T("{0} - Awaiting orders\n(drag to move)");

    /// <summary>
    /// The names serve both as sprite states and as the end of the top bar icon's name, as in
    /// "int_tank", so a change here affects both.
    /// </summary>
    string Kind =>
        attachment switch
        {
            AttachmentType.Tank => "tank",
            AttachmentType.RuralSpecialist => "rural",
            AttachmentType.RemoteSpecialist => "remote",
            AttachmentType.UrbanSpecialist => "urban",
            _ => "soldier",
        };

    public override (string icon, string text)? GetTopBarStatus() =>
        ($"{(party == Partisan.International ? "int" : "nat")}_{Kind}", DescribeActivity());

    /// <summary>
    /// The first match wins, so the order is a ranking: a unit that withdraws while its fighting
    /// flag is set shows Withdrawing. Travelling comes before the tasks, because a unit on its way
    /// does not perform them yet.
    /// </summary>
    public override MinimapToken.Status GetMinimapTokenStatus() =>
        isWithdrawing ? MinimapToken.Status.Withdrawing
        : !has_arrived ? MinimapToken.Status.Travelling
        : isFighting ? MinimapToken.Status.Fighting
        : isCaveClearing ? MinimapToken.Status.ClearingCave
        : isGatheringTankDepot || isGatheringSpecialistDepot ? MinimapToken.Status.CollectingDepo
        : isOpiumClearing ? MinimapToken.Status.ClearingOpium
        : isPreventing ? MinimapToken.Status.Mission
        : SoldierSupporting() ? MinimapToken.Status.Supporting
        : HasGroundToSearch() ? MinimapToken.Status.Searching
        : isBuilding ? MinimapToken.Status.Building
        : MinimapToken.Status.None;

    /// <summary>
    /// In a fight against insurgents the bar shows the progress of the fight, and a progress of 0
    /// becomes 0.01 so that the bar is never quite empty. Otherwise it shows the unit's health.
    /// </summary>
    public override float GetMinimapHealth() =>
        isFighting && zone?.simulation is { rebel_rebel: > 0 } local ? MathF.Max(0.01f, local.fight_progress) : health;

    public void UpdateFill() => fillObject.fill = fill;

    public void UpdateBattlebar()
    {
        var local = boundZone.simulation;
        bool isInBattle = local.fight_active && has_arrived;
        battleBar.Pulse(local.fight_progress < 0.1f);
        battleBar.Visible(isInBattle);
        // Outside a battle the bar is hidden and keeps its last fill.
        if (isInBattle)
            battleBar.Fill(local.fight_progress);
    }

    /// <summary>Shows what the unit is doing, or that it is waiting for orders.</summary>
    public void ConfigureStatusImage()
    {
        statusFader?.FadeIn();
        // Full opacity comes back first, and a withdrawing or travelling unit is left out because
        // it keeps its own, fainter look.
        if (!isWithdrawing && has_arrived)
            background.color = Colors.Alpha(background.color, 1);
        if (zone == null)
        {
            Log.Error("Soldier ConfigureStatusImage() something is null world: {0}, zone: {1}", world, "null");
            statusSprite?.SwitchState("idle");
            return;
        }

        var status = GetMinimapTokenStatus();
        if (status != MinimapToken.Status.None)
            statusSprite?.SwitchState(StateOf(status));
        if (status == MinimapToken.Status.Withdrawing)
            background.alpha = CustomColors.SoldierWithdrawAlpha;
        if (status is MinimapToken.Status.Fighting or MinimapToken.Status.ClearingCave or MinimapToken.Status.Mission)
            statusFader?.Bounce();

        // A glint that is still playing is left to finish. The return skips both the reset and the
        // idle loop, which then wait for a later call.
        if (helper.currentState == "SoldierGlint3d" && helper.IsAnimating())
            return;
        if (status != MinimapToken.Status.None)
        {
            helper.Play("initial");
            return;
        }
        helper.Loop("SoldierIdle", int.MaxValue);
        statusSprite?.SwitchState("idle");
    }

    public void ApplyAttachmentStyling()
    {
        if (HasTank)
        {
            // Patrols get their size and speed when they are created.
            DestroyDumbDots();
            SpawnDumbDots();
        }
        toStateSprite.SwitchState(Kind);
        fromStateSprite.SwitchState(Kind);
        if (!has_arrived)
            background.alpha = CustomColors.SoldierMovementAlpha;
    }

    /// <summary>
    /// Adds to the list without clearing it, so a second call without DestroyDumbDots in between
    /// would leave six patrols instead of three.
    /// </summary>
    public void SpawnDumbDots()
    {
        for (int i = 0; i < Patrols; i++)
        {
            var patrol = Templates.Require<DumbDot>(Utils.GetResourcePath("prefabs/DumbDot"), world.dotsystem.Node);
            patrol.InitWithSoldier(this);
            dumbdots.Add(patrol);
        }
    }

    public void DestroyDumbDots()
    {
        foreach (var patrol in dumbdots)
            patrol.DissipateAndDestroy();
        dumbdots.Clear();
    }

    protected override void WhenCreated()
    {
        // IntSoldier and NatSoldier spawn the handle before they call this method. With a handle
        // of another type nothing is linked here, and most of the properties above would throw
        // when read.
        if (tokenHandle is SoldierTokenHandle handle)
        {
            battleBar = handle.battlebar;
            fillObject = handle.fillObject;
            statusSprite = handle.statusSprite;
            toStateSprite = handle.toStateSprite;
            fromStateSprite = handle.fromStateSprite;
            background = handle.background;
        }
        withdraw_extended_count = 0;
        base.WhenCreated();
    }

    static string StateOf(MinimapToken.Status status) =>
        status switch
        {
            MinimapToken.Status.Withdrawing => "withdraw",
            MinimapToken.Status.Travelling => "traveling",
            MinimapToken.Status.Fighting => "fighting",
            MinimapToken.Status.ClearingCave => "clearcave",
            MinimapToken.Status.CollectingDepo => "collectingdepo",
            MinimapToken.Status.ClearingOpium => "clearopium",
            MinimapToken.Status.Mission => "mission",
            MinimapToken.Status.Supporting => "supporting",
            MinimapToken.Status.Searching => "searching",
            MinimapToken.Status.Building => "building",
            _ => "idle",
        };

    /// <summary>
    /// A unit that searches has work left while its own zone's intel is below 1 or, if
    /// global.soldier_intel_on_neighbours is set, while that of a connected neighbour is.
    /// </summary>
    bool HasGroundToSearch() =>
        isSearching
        && (
            boundZone.simulation.intel < 1
            || (
                global.soldier_intel_on_neighbours
                && Array.Exists(boundZone.neighbours, next => next.IsConnected && next.zone.simulation.intel < 1)
            )
        );

    string DescribeActivity()
    {
        if (!isWithdrawing && !has_arrived)
            return DescribeJourney();
        // The ranking differs from GetMinimapTokenStatus: a unit that builds while it searches
        // reads "Building" here, but counts as Searching on the minimap.
        string format =
            isWithdrawing ? Locale.T("{0} - Withdrawing")
            : isFighting ? Locale.T("{0} - Fighting")
            : isCaveClearing ? Locale.T("{0} - Clearing Cave")
            : isGatheringTankDepot ? Locale.T("{0} - Mobilising Tanks")
            : isGatheringSpecialistDepot ? Locale.T("{0} - Mobilising Specialists")
            : SoldierSupporting() ? Locale.T("{0} - Supporting neighbouring Soldiers")
            : isBuilding ? Locale.T("{0} - Building")
            : isOpiumClearing ? Locale.T("{0} - Destroying Poppy Field")
            : isSearching && boundZone.simulation.intel < 1 ? Locale.T("{0} - Gathering Intel")
            : AwaitingOrders;
        string activity = Locale.Text(format, GetName());
        // The hint about clicking is added only for an idle unit on the desktop.
        return format == AwaitingOrders && !FrontEnd.IsTouch
            ? $"{activity}\n{Locale.Text("(or click it, then a zone)")}"
            : activity;
    }
}
