using static com.vantorstudios.foundation.MetaVariables;
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

/// <summary>
/// The active part of an ability is dropped on a zone by the player. The passive part is used automatically.
/// </summary>
public enum SubAbilityType
{
    active,
    passive,
}

/// <summary>An ability that is used on a zone, such as an airstrike. Its two parts share a countdown.</summary>
public partial class Ability(AbilitySystem abilitySystem, AbilityType type) : Serializable
{
    const int NeverUsed = -1000;

    /// <summary>The number of turns until the player is reminded of a button that is ready.</summary>
    const int TurnsBeforePrompt = 20;

    public readonly AbilitySystem abilitySystem = abilitySystem;
    public readonly AbilityType type = type;
    public readonly SubAbility?[] abilities = new SubAbility?[2];
    public int base_delay_between_uses = 50;
    public int extra_delay_between_uses;

    /// <summary>Additional turns that the active part must wait. Nothing raises this above 0.</summary>
    public int aa_pause_timer;
    public int last_use = NeverUsed;

    /// <summary>
    /// Counts down only while the passive part is unlocked. Becomes negative while the ability is ready and unused.
    /// </summary>
    public int turns_left;
    public int dollar_cost;

    /// <summary>The value of a <see cref="Partisan"/>.</summary>
    public int party;

    public DynBitSet unlocked { get; set; } = new();
    public float aa_cooldown_modifier { get; set; } = 1;
    public int actual_delay_between_uses => base_delay_between_uses + extra_delay_between_uses;

    /// <summary>In one scenario, a gunship replaces the drone.</summary>
    public bool IsHelicopter =>
        type == AbilityType.Drone && world.simulation.IsScenario(OfficialScenario.FlyingFortress);

    /// <summary>In one scenario, sentry guns replace the garrisons.</summary>
    public bool IsSentry => type == AbilityType.Fort && world.simulation.IsScenario(OfficialScenario.CovertOps);

    WorldController world => abilitySystem.world;
    bool IsActivePartUnlocked => IsUnlocked(SubAbilityType.active);
    bool IsWorthAPrompt => abilitySystem.IsControlledByPlayer(type) && !AbilitySystem.IsRequest(type);

    public void Add(SubAbility part) => abilities[(int)part.type] = part;

    public SubAbility? Get(SubAbilityType kind) => abilities[(int)kind];

    public void Unlock(SubAbilityType kind) => unlocked.Add((int)kind);

    public void Lock(SubAbilityType kind) => unlocked.Remove((int)kind);

    public bool IsUnlocked(SubAbilityType kind) => unlocked.Contains((int)kind);

    public bool IsUnlocked(params ReadOnlySpan<SubAbilityType> kinds)
    {
        foreach (var kind in kinds)
            if (!IsUnlocked(kind))
                return false;
        return true;
    }

    /// <summary>
    /// The length of the cooldown in turns. On purpose, a modifier below 1 has only half its effect while the active
    /// part is unlocked.
    /// </summary>
    public int GetSingleChargeLength() =>
        Maths.CeilToInt(
            IsActivePartUnlocked && aa_cooldown_modifier < 1
                ? (aa_cooldown_modifier + 1) * actual_delay_between_uses * 0.5f
                : aa_cooldown_modifier * actual_delay_between_uses
        );

    /// <summary>
    /// The number of turns until a part can be used. While the active part is unlocked, the passive one waits for one
    /// more cooldown, so that the player can use the active one first.
    /// </summary>
    public int GetTurnsLeft(SubAbilityType kind)
    {
        if (kind == SubAbilityType.passive)
            return IsActivePartUnlocked ? turns_left + GetSingleChargeLength() : turns_left;
        return type == AbilityType.Airstrike && world.cheats.Contains(Cheat.Airstrike.ordinal)
            ? 0
            : aa_pause_timer + turns_left;
    }

    /// <summary>
    /// Starts the cooldown after a use. If the passive part is used while the active one is unlocked, only the passive
    /// one's additional cooldown starts again, so the active part stays ready.
    /// </summary>
    public void RecalculateTurnsLeft(SubAbilityType kind) =>
        turns_left = kind == SubAbilityType.passive && IsActivePartUnlocked ? 0 : GetSingleChargeLength();

    /// <summary>Changes the length of the cooldown. The remaining fraction stays the same.</summary>
    public void ModifyCooldown(float modifier)
    {
        if (modifier == aa_cooldown_modifier)
            return;
        float oldLength = aa_cooldown_modifier * actual_delay_between_uses;
        turns_left =
            oldLength == 0 ? 0 : Maths.CeilToInt(actual_delay_between_uses * modifier * (turns_left / oldLength));
        aa_cooldown_modifier = modifier;
    }

    public int GetCombinedMultiplayerChargeCount() => world.simulation.GetCombinedChargeCount(type);

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        if (IsUnlocked(SubAbilityType.passive))
        {
            turns_left--;
            if (IsActivePartUnlocked && turns_left <= -TurnsBeforePrompt && IsWorthAPrompt)
                world.gameEvents.Trigger("active_ability_prompt");
            Get(SubAbilityType.passive)?.SimulateQ0(global, world);
        }
        if (IsActivePartUnlocked)
            Get(SubAbilityType.active)?.SimulateQ0(global, world);
    }

    public virtual void ReloadGui()
    {
        foreach (var part in abilities)
            part?.ReloadGui();
    }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        foreach (var part in abilities.OfType<SubAbility>())
            context.Serialize(part);
        if (version < SerializationVersion.V13)
            return;

        context.Serialize(unlocked).Serialize(ref turns_left).Serialize(ref dollar_cost);
        SerializeModifier(context);
        context.Serialize(ref extra_delay_between_uses).Serialize(ref base_delay_between_uses).Serialize(ref party);
    }

    void SerializeModifier(Context context)
    {
        float modifier = aa_cooldown_modifier;
        context.Serialize(ref modifier);
        aa_cooldown_modifier = modifier;
    }
}
