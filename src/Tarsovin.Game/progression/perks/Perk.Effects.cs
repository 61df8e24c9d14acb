/*
 * Applies what a perk does to a world, in two phases. The primary phase changes simulation
 * variables, tech prices, the priority, soldiers and attachments, and the secondary phase unlocks
 * an ability and applies techs for free. Setup runs one phase at a time while a game loads, and
 * ApplyWhileInGame runs both at once. The perk data refers to variables by name and FindField
 * looks them up by reflection, so renaming a field of WorldSimulation disables the perks that name
 * it, with just a warning in the log.
 */
using System.Reflection;

namespace vantor.game;

public partial class Perk
{
    static readonly string[] roadInitiatives = ["main_roads_2", "highways_2", "dirt_roads_2"];

    /// <summary>
    /// Other load phases have no effect.
    /// </summary>
    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.Primary)
            ApplyPerkPrimaryLoadPhase(global, world, whileInGame: false);
        else if (phase == LoadPhase.Secondary)
            ApplyPerkSecondaryLoadPhase(global, world);
    }

    /// <summary>Activates the perk in a running game, unless it is active already.</summary>
    public void ApplyWhileInGame(WorldSimulation global, WorldController world)
    {
        // Effects change the current values, so a second run would multiply and add again.
        if (world.perks.IsEnabled(this))
            return;
        world.perks.Add(this);
        ApplyPerkPrimaryLoadPhase(global, world, whileInGame: true);
        // The rules are applied once the perk is registered and its primary effects are in place,
        // but before the secondary phase applies techs.
        world.techs.ApplyPerkRules();
        ApplyPerkSecondaryLoadPhase(global, world);
    }

    public void ApplyPerkPrimaryLoadPhase(WorldSimulation global, WorldController world, bool whileInGame)
    {
        Log.Info("Applying perk '{0}' during primary phase.", title);
        ChangeVariables(global);
        foreach (var category in tech_category)
            world.techs.MakeExpensive(category);
        // There is one priority for the whole simulation, so the last perk that sets it wins.
        if (priority_type != TechVariables.ZoneActionPriorityType.None)
            global.super_priority = priority_type;

        // Each soldier gets its own list with all the attachments: two parties and one attachment
        // mean that both carry it.
        foreach (var party in soldiers)
            world.deployment.SpawnTrainee(1, party, deployTurns: 0, [.. give_attachments]);
        // Attachments go to the world's store only if there are no soldiers to carry them.
        if (soldiers.Length == 0)
            foreach (var attachment in give_attachments)
                world.tokenAttachments.AddPerkAttachment(attachment, whileInGame);
    }

    public void ApplyPerkSecondaryLoadPhase(WorldSimulation global, WorldController world)
    {
        if (enable_aa != TechVariables.AbilityType.None)
            world.abilities.Unlock(enable_aa, SubAbilityType.active, force: false);
        foreach (var initiative in pre_evolve)
            world.techs.Find(initiative, tech => ApplyForFree(tech, world.techs));
        // One road initiative is chosen among those that exist in this world. The count is checked
        // first because there is nothing to pick from an empty list.
        if (
            ident == FreeRoads
            && roadInitiatives.Select(road => world.techs.Find(road)).OfType<Tech>().ToList() is { Count: > 0 } roads
        )
            ApplyForFree(roads[Rand.Int(0, roads.Count)], world.techs);
    }

    /// <summary>
    /// The result says whether a suitable field was found, not whether its value changed.
    /// </summary>
    public static bool SetBool(object target, string name, bool value)
    {
        var field = FindField(target, name, typeof(bool));
        field?.SetValue(target, value);
        return field != null;
    }

    /// <summary>
    /// For an int field the added value is cut towards zero first, so 2.9 adds 2 and 0.5 adds
    /// nothing.
    /// </summary>
    public static bool Increment(object target, string name, float value) =>
        ChangeNumber(target, name, number => number + value, whole => whole + (int)value);

    /// <summary>
    /// For an int field the product is cut, not the factor: 5 times 1.5 is 7.5 and becomes 7.
    /// </summary>
    public static bool Multiply(object target, string name, float value) =>
        ChangeNumber(target, name, number => number * value, whole => (int)(whole * value));

    // Factors are applied before additions, so that a perk with both for the same variable does not multiply its own
    // bonus.
    void ChangeVariables(WorldSimulation global)
    {
        foreach (var name in bool_enable)
            SetBool(global, name, true);
        // Runs after bool_enable, so a variable named in both ends up false.
        foreach (var name in bool_disable)
            SetBool(global, name, false);

        // Keys and values are paired by position. With 3 keys and 2 values, the third key is
        // skipped with a warning.
        foreach (var (i, key) in multiply_key.Index())
        {
            Log.Debug("Multiplying {0}", title);
            if (i < multiply_value.Length)
                Multiply(global, key, multiply_value[i]);
            else
                Log.Warning(
                    "Perk '{0}' has multiply_key '{1}' but no multiply_value. Multiply is ignored.",
                    title,
                    key
                );
        }
        // A variable of 10 with a factor of 1.5 and a bonus of 2 becomes 17, not 18. That order
        // holds within one perk only: a later perk's factor also multiplies this bonus.
        foreach (var (i, key) in increment_key.Index())
        {
            Log.Debug("Increment {0}", title);
            if (i < increment_value.Length)
                Increment(global, key, increment_value[i]);
            else
                Log.Warning(
                    "Perk '{0}' has increment_key '{1}' but no increment_value. Increment is ignored.",
                    title,
                    key
                );
        }
    }

    static void ApplyForFree(Tech tech, TechCard card)
    {
        // Both are cleared on the tech itself and before Apply, so that they are already 0 when it
        // runs.
        tech.inflation_modifier = 0;
        tech.base_corruption_change = 0;
        card.Apply(tech, dir: 1, isFree: true, scaleInflation: false);
    }

    static bool ChangeNumber(object target, string name, Func<float, float> changeFloat, Func<int, int> changeInt)
    {
        var field = FindField(target, name, typeof(float), typeof(int));
        // The type is checked because reflection does not store a float in an int field but
        // throws. FindField accepts only these two types, so one branch runs whenever there is a
        // field.
        if (field?.GetValue(target) is float number)
            field.SetValue(target, changeFloat(number));
        else if (field?.GetValue(target) is int whole)
            field.SetValue(target, changeInt(whole));
        return field != null;
    }

    static FieldInfo? FindField(object target, string name, params Type[] accepted)
    {
        var owner = target.GetType();
        // Finds public instance fields, including inherited ones. Properties, static fields and
        // private fields count as missing.
        var field = owner.GetField(name, BindingFlags.Public | BindingFlags.Instance);
        // A wrong name or type is logged and gives null, which makes the callers leave the target
        // as it is. The type must match exactly, so a double is refused too.
        if (field == null)
            Log.Warning("Variable with name '{0}' does not exist on class '{1}'", name, owner.Name);
        else if (!accepted.Contains(field.FieldType))
            Log.Warning(
                "Variable with name '{0}' does not have type {1} on class '{2}'. It has type '{3}' instead.",
                name,
                string.Join(" or ", accepted.Select(type => type.Name)),
                owner.Name,
                field.FieldType.Name
            );
        else
            return field;
        return null;
    }
}
