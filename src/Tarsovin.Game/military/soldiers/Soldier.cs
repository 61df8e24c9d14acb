using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.game;

/// <summary>One unit of soldiers on the map. A zone holds at most one that is not withdrawing.</summary>
public abstract partial class Soldier : TravelToken
{
    const int IdleTurnsBeforeReminder = 35;
    const int ReminderOff = int.MinValue;
    const int WithdrawalTurns = 5;

    /// <summary>
    /// The idle turns that are left until the reminder. It comes only once, and never after the player has picked the
    /// unit up, even if it was put back.
    /// </summary>
    public int turnsSinceDeployed = IdleTurnsBeforeReminder;

    /// <summary>
    /// The remaining turns of the tour of duty. Those in a fight count for more. At 0, the player is asked whether the
    /// unit may go home. National Soldiers have a tour only under the Warlord and in the scenario Omnigovernor.
    /// </summary>
    public float withdraw_timer = 9999;
    public int withdraw_extended_count;
    public bool isWithdrawing;
    public bool isBuilding;
    public bool isFighting;
    public bool isSearching;

    /// <summary>Whether a discovered insurgent mission in the zone keeps the unit busy.</summary>
    public bool isPreventing;

    /// <summary>Whether the neighbouring zones count the unit as support.</summary>
    public bool isSupporting;
    public bool isCaveClearing;
    public bool isOpiumClearing;
    public bool isGatheringTankDepot;
    public bool isGatheringSpecialistDepot;

    /// <summary>Whether the unit's tanks have already caused casualties on arriving in this zone.</summary>
    public bool hasTankSquashed;
    public bool nat_soldier;
    public bool int_soldier;

    float? tourLeftOnArrival;

    public override Partisan party => nat_soldier ? Partisan.National : Partisan.International;

    /// <summary>The travel progress. It is reversed while the unit withdraws.</summary>
    public float fill => isWithdrawing ? 1 - progress : progress;

    bool HasTank => attachment == AttachmentType.Tank;

    /// <summary>Whether the unit never asks to go home, or no longer does.</summary>
    public bool StaysForGood => global.peace_or_control_victory || (global.no_int_withdraw && int_soldier);

    /// <summary>The translated name of a kind of unit.</summary>
    public static string GetPrefix(Partisan party, AttachmentType attachment) =>
        (attachment, party) switch
        {
            (AttachmentType.Tank, _) => Locale.Text("Tank Unit"),
            (AttachmentType.RuralSpecialist, _) => Locale.Text("Rural Specialist"),
            (AttachmentType.RemoteSpecialist, _) => Locale.Text("Remote Specialist"),
            (AttachmentType.UrbanSpecialist, _) => Locale.Text("Urban Specialist"),
            (_, Partisan.International) => Locale.Text("{int_partner} Soldiers"),
            (_, Partisan.National) => Locale.Text("National Soldiers"),
            (_, Partisan.Expert) => Locale.Text("Expert"),
            _ => Locale.Text("Units"),
        };

    public override string GetName() =>
        scenario_southern_has_malaria && IsInTheTropics
            ? Locale.Text("{0} (Infected)", GetPrefix(party, attachment))
            : GetPrefix(party, attachment);

    public override Node GetInteractiveObject() =>
        tokenHandle is SoldierTokenHandle { uiSoldierToken: { } drag } && drag.Exists()
            ? drag.Node
            : base.GetInteractiveObject();

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSpawn(global, world, zone);
        Log.Info("A soldier spawned in '{0}'", zone);
        foreach (var neighbour in zone.neighbours)
        {
            if (SupportReaches(neighbour))
                UpdateSupportLines(neighbour.zone);
            UpdateInsurgentSupportLines(neighbour.zone);
        }

        background.color = Colors.White;
        clickable = true;
        discovered = true;
        battleBar.Visible(false);
        DestroyDumbDots();
        if (!isWithdrawing)
        {
            if (has_arrived)
                SpawnDumbDots();
            if (withdraw_timer <= 0 && !StaysForGood)
                AskOverdueWithdrawal();
        }
        ApplyAttachmentStyling();
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        // After a very short journey, the unit may have arrived before this first frame. It must not arrive again.
        if (num_times_arrived == 0)
        {
            lastKnownZone = FindHeadquartersZone() ?? zone;
            if (has_arrived)
                ProgressFillCompleted();
        }

        global.total_soldiers++;
        if (party == Partisan.National)
        {
            global.total_nat_soldiers++;
            withdraw_timer = Rand.Float(1, 1.35f) * global.warlord_deployment_time;
        }
        else
        {
            global.total_int_soldiers++;
            withdraw_timer = tourLeftOnArrival ?? Rand.Float(1.05f, 1.2f) * global.coalition_deployment_time;
        }
        if (IsInTheTropics)
            RollResistance();
        UpdateLocalSepecialistBuffs(entering: true);
        PlayMarchSound();
        UpdateFill();
    }

    public override void ProgressFillCompleted()
    {
        base.ProgressFillCompleted();
        if (isWithdrawing)
        {
            Destroy();
            return;
        }

        background.alpha = 1;
        DestroyDumbDots();
        SpawnDumbDots();
        SoldierNumChange(boundZone, +1);
        MaybeSpringAmbush(boundZone);
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnStop(global, world, zone);
        Log.Info("A soldier has withdrawn from '{0}'", zone);
        GiveUpAttachment();
        ClearSupportLines();
        ClearInsurgentSupportLines();
        DestroyDumbDots();
    }

    /// <summary>
    /// Continues the tour of duty that the unit began in the other player's region. Call this before the unit starts.
    /// </summary>
    public void ResumeTour(float turnsLeft, int extensions) =>
        (tourLeftOnArrival, withdraw_extended_count) = (MathF.Max(turnsLeft, 1), extensions);

    /// <summary>
    /// Sends the unit home. It stops counting as a soldier immediately, and leaves the map five turns later.
    /// </summary>
    public void Withdraw()
    {
        if (isWithdrawing)
        {
            Log.Warning("Tried to withdraw a soldier that is already withdrawing. Ignored request.");
            return;
        }

        LeaveZoneCount();
        isWithdrawing = true;
        lockMovement = true;
        travelTurns = WithdrawalTurns;
        travelTurnsElapsed = 0;
        if (party == Partisan.International)
            global.has_withdrawn_any_coalition_soldier = true;
        UpdateAttachmentTotals(attachment, -1);
        LeaveWorldCount();
        ConfigureStatusImage();
        if (global.int_to_nat_on_withdraw && party == Partisan.International)
            HandOverToNationals(boundZone);
    }

    /// <summary>Asks the player whether the unit should stay. Returns null once the war is won.</summary>
    public BaseGameDecisions.EngagedDecision? TriggerWithdrawDecision()
    {
        if (global.peace_or_control_victory)
            return null;
        string decision = int_soldier ? "int_soldier_withdraw" : "warlord_soldier_withdraw";
        Log.Info("Triggering {0} decision", decision);
        return world.gameDecisions.ForceDecision(decision, zone, this, Node);
    }

    /// <summary>Adds the unit to a zone's counts or removes it, and starts or stops its support.</summary>
    public void SoldierNumChange(ZoneController zone, int change)
    {
        var local = zone.simulation;
        if (nat_soldier)
            ChangeCount(ref local.num_nat_soldiers, change, "num_nat_soldiers");
        else
            ChangeCount(ref local.num_int_soldiers, change, "num_int_soldiers");

        if (change > 0 && !isSupporting && ShouldSupport())
            SoldierSupportChange(zone, +1);
        else if (change < 0 && isSupporting)
            SoldierSupportChange(zone, -1);
    }

    static void ChangeCount(ref int count, int change, string name)
    {
        count += change;
        Utils.EnsureIsPositive(ref count, name);
    }

    void LeaveZoneCount()
    {
        if (zone != null && has_arrived)
            SoldierNumChange(zone, -1);
    }

    void LeaveWorldCount()
    {
        ChangeCount(ref global.total_soldiers, -1, "global.total_soldiers");
        ChangeCount(ref global.total_nat_soldiers, nat_soldier ? -1 : 0, "global.total_nat_soldiers");
        ChangeCount(ref global.total_int_soldiers, nat_soldier ? 0 : -1, "global.total_int_soldiers");
    }

    ZoneController? FindHeadquartersZone()
    {
        var headquarters = world.tokens.GetToken<Headquarter>();
        if (headquarters == null)
            Log.Warning("Spawned soldier when there's no HQ in the game.");
        else if (headquarters.zone == null)
            Log.Warning("HQ is found, but is not in a zone.");
        return headquarters?.zone;
    }

    // Questions about withdrawal are not saved, so ask again, and backdate the question to about the end of the tour.
    void AskOverdueWithdrawal()
    {
        if (TriggerWithdrawDecision() is not { } question)
        {
            Log.Warning("Warning: Decision not found for withdrawal of soldier!");
            return;
        }
        question.engagedtime = global.gameturn + Maths.CeilToInt(withdraw_timer);
        world.gameDecisions.ProcessEngaged(question);
    }

    void MaybeSpringAmbush(ZoneController zone)
    {
        var local = zone.simulation;
        if (global.enter_no_intel_rebel_spawn < 1 || local.full_intel || !global.insurgency_started)
            return;
        world.gameEvents.Trigger("insurgent_ambush_event", zone);
        local.r2rr += global.enter_no_intel_rebel_spawn;
        local.rebel_visual_spawn_activity = true;
    }

    void HandOverToNationals(ZoneController zone)
    {
        world
            .tokens.SpawnToken<NatSoldier>(zone, position, NatSoldier.Template, optimalPosition: true)
            ?.SetOrigin(zone, null);
        world.gameEvents.Trigger("int_leaves_nat_unit_withdraw", zone);
    }

    void PlayMarchSound()
    {
        if (HasTank)
            SoundController.Play("audio/Tank_Movement_2", vol: 0.6f);
        else
            SoundController.Play("audio/Soldier_deploy_Drop-v5", vol: 0.5f);
    }
}
