/*
 * Carries a building from placement to removal according to the rules of its type. Setup picks the
 * rules and has to run before OnSpawn, which applies the building's effect on the simulation once.
 * After that, OnSimulate handles discovery, then attack and repair, and finally the special cases
 * of sentry, lava and oil derrick. OnStop unregisters the type from the zone and reverses or
 * triggers the closing effect. Health is the shared state: most rules change it, and the fill bar
 * mirrors it except on an oil derrick.
 */
using OfficialScenario = com.vantorstudios.foundation.MetaVariables.OfficialScenario;

namespace vantor.game;

/// <summary>A fixed building of either side or of none. There are sixteen types.</summary>
public partial class GenericBuildingToken : Token
{
    public const string Template = "prefabs/tokens/GenericBuildingToken";
    public const string HandleTemplate = "PC/prefabs/handles/GenericBuildingHandle";

    // The oil derrick's extra sprites
    const int PumpingSprite = 0;
    /// <summary>
    /// Both constants are indexes into the derrick's array in cachedExtraSprites.
    /// </summary>
    const int CapturedSprite = 1;

    /// <summary>Until <see cref="Setup"/> has been called, the building does nothing.</summary>
    public BuildingInfo info = new() { turnsToKill = Indestructible };
    public GenericBuildingHandle? handle;
    public StateSprite? status;

    /// <summary>An invisible bar, whose value <see cref="BuildingLook"/> shows.</summary>
    public IFillObject fill
    {
        get => field ?? fillSprite;
        set;
    }

    /// <summary>Whether this is an oil derrick that pumps for the insurgents.</summary>
    public bool IsCaptured { get; private set; }

    public static void SpawnGenericBuilding(Type type, WorldController world, ZoneController zone) =>
        world.tokens.SpawnToken<GenericBuildingToken>(zone, Template)?.Setup(type);

    public void Setup(Type type)
    {
        // The rules have to be in place first, because the checks for sentry and lava below read
        // info.buildingType.
        info = RulesOf(type) with { buildingType = type };
        Get<BuildingLook>()?.Show(type);
        // This only ever sets the flag, so a building already discovered in a saved game stays
        // discovered.
        if (IsKnownFromTheStart(type))
            discovered = true;
        if (iconDictionary.TryGetValue(type, out var icons))
        {
            fill.toSprite = Resources.Load<Picture>(icons.toSprite);
            fill.fromSprite = Resources.Load<Picture>(icons.fromSprite);
        }
        autoDestroyOnZeroHealth = info.turnsToKill >= 0;
        // Both types count as indestructible in their rules, but a timer brings their health to 0,
        // so removal at zero health has to be switched back on.
        if (IsSentryOnDuty || IsLava)
        {
            discovered = true;
            autoDestroyOnZeroHealth = true;
        }
        boundZone.simulation.genericBuildingsPresent.Add(type);
    }

    public (Picture? picture, string text)? GetGenericTopBarStatus() =>
        discovered
        && nameDictionary.TryGetValue(info.buildingType, out string? name)
        && iconDictionary.TryGetValue(info.buildingType, out var icons)
            ? (Resources.Load<Picture>(icons.fromSprite), Locale.Text(name))
            : null;

    /// <summary>
    /// An index outside the array, a type without extra sprites or a picture that fails to load
    /// leaves the current picture in place.
    /// </summary>
    public void SwapFilledToExtraSprite(int index)
    {
        if (
            cachedExtraSprites.GetValueOrDefault(info.buildingType)?.ElementAtOrDefault(index)?.LoadSprite() is
            { } picture
        )
            fill.fromSprite = picture;
    }

    public override MinimapToken.TokenType GetMinimapTokenType() =>
        info.buildingType switch
        {
            Type.Stronghold => MinimapToken.TokenType.Stronghold,
            Type.OpiumFarm => MinimapToken.TokenType.OpiumFarm,
            Type.Tunnel => MinimapToken.TokenType.Tunnel,
            Type.MineField => MinimapToken.TokenType.Mines,
            _ => MinimapToken.TokenType.None,
        };

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSpawn(global, world, zone);
        lockMovement = true;
        clickable = false;
        // In a saved game, the effect of a building that had started is already part of the saved values.
        if (!hasStarted)
            info.onSpawn?.Invoke(zone, world);
        // Cleared so that a second call cannot apply the effect twice.
        info.onSpawn = null;
    }

    public override void OnDiscovered(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnDiscovered(global, world, zone);
        SetDrawn(true);
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        var local = zone.simulation;
        // Discovery comes first, so a building found this turn can already be attacked this turn.
        if (!discovered && IsSpotted(local))
            discovered = true;
        if (info.turnsToKill >= 0 && discovered)
            WearAndRepair(zone);
        if (IsSentryOnDuty)
            WearDownSentry(zone);
        if (IsLava)
            CoolLava(zone);
        if (info.buildingType == Type.OilDerrick)
            ShowOilFlow(local);
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnStop(global, world, zone);
        var others = zone.tokens.GetTokens<GenericBuildingToken>();
        Log.Debug("{0} generic building(s) left in {1}", others.Count, zone);
        // The type stays registered while another building of it stands. This token must already
        // have left zone.tokens, or it would find itself here.
        if (!others.Exists(other => other.info.buildingType == info.buildingType))
            zone.simulation.genericBuildingsPresent.Remove(info.buildingType);
        // Runs after the type is unregistered, so that AllowFleeing looks at the remaining
        // buildings.
        info.onDestroy?.Invoke(zone, world);
        info.onSpawn = null;
        info.onDestroy = null;
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        if (version < SerializationVersion.V33)
        {
            // Saves before V33 do not store the building's type. Do not save such a building again, or it would load as
            // type 0, a minefield.
            canSerialize &= phase == Phase.Saving;
            return;
        }

        var type = info.buildingType;
        context.SerializeEnum(ref type, ignoreCase: true);
        // The rules contain delegates and are not saved, so Setup builds them again from the type.
        if (phase == Phase.Loading)
            Setup(type);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        handle = SpawnTokenHandle<GenericBuildingHandle>(HandleTemplate);
        SetDrawn(false);
    }

    bool IsSentryOnDuty => info.buildingType == Type.SentryTurret && global.IsScenario(OfficialScenario.CovertOps);

    bool IsLava => info.buildingType == Type.Hazard && global.eruption_enabled;

    /// <summary>
    /// Strongholds and control points start out known only in the immortal fortress zone, and oil
    /// derricks only in Black Gold.
    /// </summary>
    bool IsKnownFromTheStart(Type type) =>
        type is Type.Stronghold or Type.ControlPoint
            ? boundZone.simulation.IsImmortalFortress
            : type == Type.OilDerrick && world.launchdata.meta == Launcher.BlackGold;

    void SetDrawn(bool isDrawn)
    {
        sprite.Visible = animator.Enabled = isDrawn;
        SetAlpha(isDrawn ? 1 : 0);
    }

    /// <summary>
    /// A hideout ignores the soldiers' side, so without full intel it stays hidden even in a zone
    /// they hold.
    /// </summary>
    bool IsSpotted(ZoneSimulate local)
    {
        bool byIntel = info.discoveredOnIntel && local.full_intel;
        bool bySoldiers = info.discoveredOnSoldiersDrones && local is { num_soldiers: >= 1, rebel_rebel: < 1 };
        return info.requiresBothDiscoveries ? byIntel && bySoldiers : byIntel || bySoldiers;
    }

    void WearAndRepair(ZoneController zone)
    {
        var local = zone.simulation;
        bool isAttacked = TakeAttack(zone);
        bool isOurs = info.faction == Faction.Soldier;
        bool isOverrun = local.zone_rebel_control && (local.num_soldiers < 1 || local.fight_progress < 0.3f);
        // An overrun blockade with a turnsToKill of 10 loses 0.1 per turn and falls after ten.
        // With invincible_fort_hq set, it goes to the repair branch instead, where the rate is 0
        // while insurgents are in the open.
        if (isOurs && !global.invincible_fort_hq && isOverrun)
            health -= 1f / info.turnsToKill;
        else if (!isAttacked && health < 1)
            health = MathF.Min(1, health + RepairRate(local));
        // Repair stops at 1, but the soldiers' buildings also obey the global maximum, which may
        // be lower.
        if (isOurs)
            health = Maths.Clamp(health, 0, global.fort_hq_max_health);
        fill.fill = health;
    }

    /// <summary>
    /// Returns whether the building was hit, since a hit stops repair for that turn. With the
    /// helicopter in the Flying Fortress scenario, neither faction nor intel matters.
    /// </summary>
    bool TakeAttack(ZoneController zone)
    {
        var local = zone.simulation;
        if (
            global.IsScenario(OfficialScenario.FlyingFortress)
            && local.scenario_strike_has_heli
            && global.scenario_strike_buildings
        )
        {
            TakeHit(local);
            if (health > 0.1f)
                Bombing.In(zone);
            return true;
        }

        bool soldiersAreFree = local.num_soldiers >= 1 && (local.fight_progress > 0.8f || local.rebel_rebel < 1);
        // Ambushes can be attacked once discovered. Other types also need full intel at that
        // moment.
        bool isLocated = info.buildingType is Type.Ambush or Type.LargeAmbush || local.full_intel;
        if (info.faction != Faction.Rebel || !soldiersAreFree || !isLocated)
            return false;
        zone.tokens.GetToken<Soldier>()?.isFighting = true;
        TakeHit(local);
        return true;
    }

    /// <summary>
    /// A stronghold with a turnsToKill of 20 loses 0.05 per turn, or 0.1 under surveillance. The
    /// case of 0 is handled apart to avoid dividing by it.
    /// </summary>
    void TakeHit(ZoneSimulate local) =>
        health = info.turnsToKill == 0 ? 0 : health - (local.has_surveillance ? 2f : 1f) / info.turnsToKill;

    /// <summary>
    /// Soldiers in the zone stop insurgents from repairing unless their fight is nearly lost. An
    /// undisturbed building regains 0.05, so it goes from 0 to full in 20 turns.
    /// </summary>
    float RepairRate(ZoneSimulate local) =>
        info.faction switch
        {
            Faction.Rebel when local.num_soldiers >= 1 => local.fight_progress < 0.1f ? 0.025f : 0,
            Faction.Soldier when local.rebel_rebel >= 1 => 0,
            _ => 0.05f,
        };

    /// <summary>
    /// The square root makes health drop slowly at first and quickly at the end: 25 of 100 turns
    /// left still gives 0.5. Negative time counts as 0, and a whole of 0 gives no health.
    /// </summary>
    void SetHealthFromTimer(float left, float whole) =>
        fill.fill = health = whole > 0 ? Maths.Clamp01(MathF.Sqrt(MathF.Max(0, left / whole))) : 0;

    void WearDownSentry(ZoneController zone)
    {
        SetHealthFromTimer(zone.simulation.scenario_defense_turn_counter, global.scenario_defense_turn_counter_max);
        // Nothing is destroyed here directly. Removal follows from autoDestroyOnZeroHealth, which
        // Setup switched on.
        if (health > 0)
            return;
        world.gameEvents.Trigger("turret_destroyed", zone);
        if (!global.scenario_defense_explosive)
            return;
        world.dotsystem.Remove(zone, zone.simulation.rebel_rebel, DotSystem.rebel_pop);
        SoundController.Play("audio/Airstrike_hit-v2");
        Bombing.In(zone);
        Bombing.In(zone);
    }

    void CoolLava(ZoneController zone)
    {
        SetHealthFromTimer(zone.simulation.eruption_zone_timer, global.eruption_zone_timer_max);
        if (health > 0)
            return;
        // Setup sets this only if eruptions were already enabled when the hazard was placed, so it
        // is set again here.
        autoDestroyOnZeroHealth = true;
        world.gameEvents.Trigger("zone_cleared", zone);
        world.tokens.DestroyToken(this);
    }

    void ShowOilFlow(ZoneSimulate local)
    {
        // A fight stops the pumping for either side. Without one, insurgent control is enough for
        // the insurgents, while the other side needs full intel and a zone with no insurgents at
        // all.
        IsCaptured = local.zone_rebel_control && !local.fight_active;
        bool isPumping = IsCaptured || local is { fight_active: false, total_rebels: <= 0, full_intel: true };
        fill.fill = isPumping ? 1 : 0;
        if (isPumping)
            SwapFilledToExtraSprite(IsCaptured ? CapturedSprite : PumpingSprite);
    }
}
