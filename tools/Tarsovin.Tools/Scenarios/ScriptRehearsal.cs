using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>Starts a scenario, and has each of its events and every answer to its decisions happen once.</summary>
sealed partial class ScriptRehearsal(GameDriver game, Scenario scenario)
{
    ZoneController[] Zones => game.World.zones;

    public List<string> Faults()
    {
        using var log = new LogWatch();
        game.Start(new LaunchData(scenario) { partner = Partner.Default });
        game.PlaceHeadquarters();
        foreach (var it in Read(scenario.events)?.events ?? [])
            TryOut(it);
        foreach (var it in Read(scenario.decisions)?.decisions ?? [])
            TryOut(it);
        return [.. log.Errors.Concat(log.Warnings).Select(line => LogPrefix().Replace(line, "")).Distinct()];
    }

    [GeneratedRegex(@"^\[\d+\] \w+: (Lua runtime exception thrown: )?")]
    private static partial Regex LogPrefix();

    LuaScenarioRoot? Read(SCPath? script) =>
        script != null && scenario.TryGetScriptPath(script, null, out var file)
            ? Json.FromJson<LuaScenarioRoot>(File.ReadAllText(file))
            : null;

    void TryOut(LuaEventInfo it)
    {
        var events = game.World.gameEvents;
        if (!events.lookup.TryGetValue(it.name, out var bundle))
            return;
        events.MeetsGlobalCondition(bundle);
        events.TryPickZone(bundle, out var place);
        events.Fire(bundle, place);
        game.PlayTurns(1);
    }

    void TryOut(LuaDecisionInfo it)
    {
        var decisions = game.World.gameDecisions;
        decisions.Trigger(it.trigger);
        if (decisions.Find(it.name) is not { } decision)
            return;
        decisions.MeetsGlobalCondition(decision);
        var place = Array.Find(Zones, zone => decisions.meetsLocalCondition(decision, zone));
        for (int i = 0; i < it.options.Length; i++)
        {
            if (decisions.ForceDecision(it.name, place) is not { } asked)
                return;
            if (game.World.launchdata.LoadPicture(asked.image) == null)
                Log.Warning("{0}: there is no picture '{1}'.", it.name, asked.image);
            decisions.MakeDecision(asked, asked.options[Math.Min(i, asked.options.Count - 1)]);
        }
    }
}
