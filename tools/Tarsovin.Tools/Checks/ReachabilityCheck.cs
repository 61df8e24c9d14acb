using vantor.game;
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Tools;

/// <summary>
/// Checks that everything can occur in a game: something sets each switch that a rule reads, grants each ability, and
/// triggers each script.
/// </summary>
public sealed class ReachabilityCheck : ICheck
{
    // What does not occur in any of our games, with the reason why that is intended. A custom scenario's scripts can
    // set any variable.
    static readonly Dictionary<string, string> KnownExceptions = new()
    {
        ["switch cheat_peace"] = "a cheat for trying out the peace talks",
        ["switch debug_resume"] = "a cheat that plays on after the end",
        ["switch dev_cheat_suppression"] = "a cheat that removes every insurgent",
        ["switch taliban_walk_out"] = "the insurgents may refuse to talk, but once they talk they stay",
        ["switch military_requested"] = "it would start a count of turns that no rule looks at",
        ["switch rebel_max_strength_opium"] = "poppy fields strengthen the insurgents through their production instead",
        ["ability RebelAttackMission"] = "the uplink's Insurgent Move orders attacks",
        ["ability RebelFocus"] = "insurgents choose their own targets, and would not heed the mark",
        ["script explain_training"] = "the notice of the first training says as much",
        ["script subprime_collapse"] = "the golden age ends with a notice of its own; a scenario may fire this one",
        ["script underground_cell"] = "withdrawn from play",
    };

    public IEnumerable<string> Faults()
    {
        RuleSheets[] trees = [new(), .. MatchRules.Sheets(), .. ScenarioCheck.Sheets()];
        return FaultsOf(trees, GameSource.All);
    }

    public static IEnumerable<string> FaultsOf(RuleSheets[] trees, IReadOnlyList<GameSource> sources)
    {
        var initiatives = trees.SelectMany(tree => tree.Initiatives).ToList();
        var unlocked = initiatives.SelectMany(row => new[] { row.unlock_perk, row.unlock_perk_remote }).ToHashSet();
        var perks = trees[0].Perks.FindAll(perk => !perk.ComesWithInitiative || unlocked.Contains($"{perk.ident}"));
        List<string> unreachable =
        [
            .. UnsetSwitches(initiatives, perks, sources).Select(name => $"switch {name}"),
            .. UngrantedAbilities(initiatives, perks, sources).Select(type => $"ability {type}"),
            .. ScriptNameCheck.NeverTriggered(sources).Select(script => $"script {script}"),
        ];
        return
        [
            .. unreachable.Except(KnownExceptions.Keys).Select(it => $"{it}: never occurs in any game"),
            .. KnownExceptions
                .Keys.Except(unreachable)
                .Select(it => $"{it}: is listed as an exception, but occurs in games"),
        ];
    }

    static IEnumerable<string> UnsetSwitches(
        List<Tech> initiatives,
        List<Perk> perks,
        IReadOnlyList<GameSource> sources
    )
    {
        HashSet<string> setBySheets =
        [
            .. initiatives.Select(row => row.change_bool_to_true.ToString()),
            .. perks.SelectMany(row => row.bool_enable.Concat(row.increment_key).Concat(row.multiply_key)),
            .. from variables in typeof(ScenarioVariables).Assembly.GetTypes()
            where variables.IsSubclassOf(typeof(ScenarioVariables))
            from variable in variables.GetFields()
            select variable.Name,
        ];
        return new WorldVariables(sources).Switches().Where(name => !setBySheets.Contains(name));
    }

    // Code grants an ability if it unlocks it, shares it between two players, or looks it up to put it on a button. A
    // type that ends in "_Passive" is not an ability of its own, but the passive part of another.
    static IEnumerable<AbilityType> UngrantedAbilities(
        List<Tech> initiatives,
        List<Perk> perks,
        IReadOnlyList<GameSource> sources
    )
    {
        var grantedByCode = sources
            .SelectMany(file => file.Matches(@"(?<=\b(Unlock|Share|Find)\([^;]*\bAbilityType\.)\w+"))
            .Select(Enum.Parse<AbilityType>);
        return Enum.GetValues<AbilityType>()
            .Where(type => type != AbilityType.None && !$"{type}".EndsWith("_Passive"))
            .Except(initiatives.Select(row => row.enable_aa))
            .Except(perks.Select(row => row.enable_aa))
            .Except(grantedByCode);
    }
}
