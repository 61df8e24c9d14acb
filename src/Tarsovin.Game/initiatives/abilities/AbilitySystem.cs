using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

/// <summary>
/// Contains a game's abilities, unlocks their active and passive parts, and runs them each turn. Its node is the row of
/// their buttons in the HUD.
/// </summary>
public partial class AbilitySystem : Component, ISimulateQ0, ILogger, Serializable, IReloadGui, ISimulationSetup
{
    /// <summary>The order is part of the save format.</summary>
    public readonly List<Ability> abilities = [];

    /// <summary>The types that can be used. Locking either part removes the type.</summary>
    public readonly DynBitSet unlocked = new();

    public GameView gameView
    {
        get => field ??= GameView.Of(this);
        set;
    }

    public WorldController world => gameView.world;

    WorldSimulation global => world.simulation;

    /// <summary>Converts types that sheets and old saves use for the passive part of an ability.</summary>
    public static AbilityType Remap(AbilityType type)
    {
        var remapped = type switch
        {
            AbilityType.Airstrike_Passive => AbilityType.Airstrike,
            AbilityType.Fort_Passive => AbilityType.Fort,
            AbilityType.Drone_Passive => AbilityType.Drone,
            _ => type,
        };
        if (remapped != type)
            Log.Info("Remapped {0} to {1}", type, remapped);
        return remapped;
    }

    public virtual void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningPrimary)
            LoadAbilities();
        else if (phase == LoadPhase.SpawningSecondary && world.cheats.Contains(Cheat.Airstrike.ordinal))
        {
            Unlock(AbilityType.Airstrike, SubAbilityType.active);
            global.has_airstrike = true;
            world.techs.Find("airstrikes", tech => tech.Apply(global, world, 1));
        }
    }

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        foreach (var ability in abilities)
            ability.SimulateQ0(global, world);
        ReloadGui();
    }

    public Ability? Find(AbilityType type) => abilities.Find(ability => ability.type == type);

    public Ability.SubAbility? Find(AbilityType type, SubAbilityType subAbilityType) =>
        Find(Remap(type))?.Get(subAbilityType);

    /// <summary>Like <see cref="Find(AbilityType)"/>, but logs an error if there is none.</summary>
    public Ability? GetAbility(AbilityType type)
    {
        var ability = Find(type);
        if (ability == null)
            Log.Error("Unable to locate ability of type {0}", type);
        return ability;
    }

    /// <summary>Whether the game has this ability at all.</summary>
    public bool IsUnlocked(AbilityType type) => GetAbility(type) != null;

    public bool IsUnlocked(AbilityType type, params ReadOnlySpan<SubAbilityType> subType) =>
        GetAbility(type) is { } ability && unlocked.Contains((int)type) && ability.IsUnlocked(subType);

    /// <summary>Makes one part of the ability usable. The return value is always false, and means nothing.</summary>
    public bool Unlock(AbilityType type, SubAbilityType subAbilityType, bool force = false)
    {
        type = Remap(type);
        if (world.launchdata.isScenario)
            AllowAutomaticUse(type);
        if (GetAbility(type) is not { } ability || (IsUnlocked(type, subAbilityType) && !force))
            return false;

        ability.Unlock(subAbilityType);
        Log.Info("Unlocked ability '{0}':'{1}'", type, subAbilityType);
        if (ability.IsUnlocked(SubAbilityType.passive))
            world.gameEvents.Trigger($"aa_unlock_{type}");
        CreateAndUnlockAbility(ability);
        return false;
    }

    /// <summary>Returns whether this removed a button from the HUD.</summary>
    public bool Lock(AbilityType type, SubAbilityType subAbilityType)
    {
        if (GetAbility(type) is not { } ability || !IsUnlocked(type, subAbilityType))
            return false;
        unlocked.Remove((int)type);
        ability.Lock(subAbilityType);
        return RemoveButton(ability);
    }

    public void CreateAndUnlockAbility(Ability ability)
    {
        if (!ability.IsUnlocked(SubAbilityType.active, SubAbilityType.passive) || !IsControlledByPlayer(ability.type))
            Log.Info("Created not-so-active ability '{0}'", ability.type);
        else if (
            ability.Get(SubAbilityType.active) is { } part
            && buttonslots.ElementAtOrDefault(part.slot_index) is { } button
        )
        {
            Log.Info("Created active ability '{0}'", ability.type);
            ShowButton(button, part);
        }
        else
            Log.Warning("Active ability is unlocked in {0} but no active ability has been given to {0}", ability.type);
        unlocked.Add((int)ability.type);
    }

    public void UnlockAllPassive() => UnlockAll(SubAbilityType.passive, hasSlot: false);

    public void UnlockAllActive() => UnlockAll(SubAbilityType.active, hasSlot: true);

    public virtual void OnLogger(Log.IVisitor main, Log.IVisitor more) { }

    void UnlockAll(SubAbilityType kind, bool hasSlot)
    {
        foreach (var ability in abilities)
        {
            if (ability.Get(kind) is not { } part || (part.slot_index != Ability.SubAbility.NoSlot) != hasSlot)
                continue;
            part.last_use = 0;
            ability.ModifyCooldown(0);
            Unlock(ability.type, kind);
        }
    }

    // An ability is used automatically only if its flag is set. The initiatives of the game's own sheets set it, but
    // those of a scenario's sheet may not.
    void AllowAutomaticUse(AbilityType type)
    {
        global.has_airstrike |= type == AbilityType.Airstrike;
        global.fort_passive |= type == AbilityType.Fort;
        global.drone_passive |= type == AbilityType.Drone;
    }
}
