/*
 * Plays a scenario without a player to find faults that show only when its scripts run. Run starts
 * the game, looks for names that the scripts cannot use, plays a turn, and then has RunOnce go
 * through the events and decisions. Most findings go to the game's log as warnings beside the
 * game's own errors, and Run takes them from a LogWatch at the end. The field current tells these
 * warnings which script they belong to, so it must be set before a script runs.
 */
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>Starts a scenario, and triggers each of its events and each answer to its decisions once.</summary>
sealed partial class ScenarioTrial(GameDriver game, Scenario scenario)
{
    /// <summary>
    /// Run uses this to pick out the errors of scripts, and LogPrefix to cut it from the messages.
    /// </summary>
    const string ScriptError = "Lua runtime exception thrown: ";

    /// <summary>The file, and the name of the script in it, that is being tried out; null in between.</summary>
    string? current;

    /// <summary>
    /// Looks the zones up in the world each time, so it can only be used once the game has started.
    /// </summary>
    ZoneController[] Zones => game.World.zones;

    /// <summary>
    /// The start, the names and the first turn can each end the trial early, since the rest would
    /// make no sense after a failure there.
    /// </summary>
    public List<string> Run()
    {
        // Watching begins before the game starts, so that messages from the start count too.
        using var log = new LogWatch();
        game.Start(new LaunchData(scenario) { partner = Partner.Default });
        // Without a headquarters in place, at least one zone must be able to hold it, or
        // PlaceHeadquarters has nowhere to put it.
        if (!game.World.nexus.Exists() && !Array.Exists(Zones, zone => zone.CanHoldHeadquarters))
            return
            [
                "No zone is left for the headquarters. Lower 'initial_rebel_zones' or 'num_vips_start' in region.json, "
                    + "or free a zone of insurgents and embassies in zones.json.",
            ];
        game.PlaceHeadquarters();
        List<string> unknown =
        [
            .. UnknownNames(game.World.gameEvents, scenario.events, root => root.events),
            .. UnknownNames(game.World.gameDecisions, scenario.decisions, root => root.decisions),
        ];
        if (unknown.Count > 0)
            return unknown;

        game.PlayTurns(1);
        if (FindEndReason() is { } reason)
            return [$"The game is over as soon as it begins: {reason}"];

        // These texts are checked directly, under the name of their file, because
        // NoteUnknownSymbols ignores texts while current is null.
        current = OverviewVariables.filename;
        NoteUnknownSymbols(scenario.overview.first_popup_title);
        NoteUnknownSymbols(scenario.overview.first_popup_description);
        current = null;

        // While the scripts run, each translated text is checked for symbols. The former listener
        // is kept and put back afterwards.
        var listener = Locale.TextTranslated;
        Locale.TextTranslated = (text, _, _) => NoteUnknownSymbols(text);
        foreach (var it in Read(scenario.events)?.events ?? [])
            RunOnce(it);
        foreach (var it in Read(scenario.decisions)?.decisions ?? [])
            RunOnce(it);
        Locale.TextTranslated = listener;
        // CheckPicture has reported the missing pictures already.
        log.Warnings.RemoveAll(line => line.Contains("ZonePopup image"));
        // If a script has failed, other errors may only be a consequence.
        var errors = log.Errors.FindAll(line => line.Contains(ScriptError));
        // Errors of scripts are reported alone if there are any, and otherwise all errors and
        // warnings. The prefix goes before Distinct, so the same message with another number in
        // front is listed once.
        return
        [
            .. (errors.Count > 0 ? errors : log.Errors.Concat(log.Warnings))
                .Select(line => LogPrefix().Replace(line, ""))
                .Distinct(),
        ];
    }

    /// <summary>
    /// Names the script and the part of it for each unknown word. A missing file gives no scripts
    /// and so no faults.
    /// </summary>
    IEnumerable<string> UnknownNames(
        CoreEventSystem engine,
        SCPath? file,
        Func<LuaScenarioRoot, LuaEventInfo[]> scriptsOf
    )
    {
        var scripts = Read(file) is { } root ? scriptsOf(root) : [];
        var words = new ScriptNames(scripts.SelectMany(CodesOf).Select(it => it.Code ?? ""), IsBound);
        return from it in scripts
            from code in CodesOf(it)
            from word in words.UnknownIn(code.Code ?? "")
            select $"{FileAndNameOf(it)}, {code.Part}: there is no {word}";

        // Lua itself answers whether the name has a value, with the first zone standing in for the
        // script's zone. Anything but true counts as unbound.
        bool IsBound(string name) =>
            engine.EvaluateLua(null, $"return {name} ~= nil", engine.global, game.World, Zones[0]) == true;
    }

    string FileAndNameOf(LuaEventInfo it) =>
        $"{(it is LuaDecisionInfo ? scenario.decisions : scenario.events)?.filename.TrimStart('/')}, {it.name}";

    /// <summary>
    /// Pairs each piece of a script with the label used in messages. For a decision, the titles and
    /// descriptions are included, and the outcomes belong to its options.
    /// </summary>
    static IEnumerable<(string Part, string? Code)> CodesOf(LuaEventInfo it)
    {
        yield return ("global", it.global);
        yield return ("local", it.local);
        if (it is not LuaDecisionInfo decision)
        {
            yield return ("outcome", it.outcome);
            yield break;
        }
        yield return ("title", decision.title);
        yield return ("description", decision.description);
        foreach (var option in decision.options)
        {
            yield return ("option title", option.title);
            yield return ("option description", option.description);
            yield return ("option outcome", option.outcome);
        }
    }

    /// <summary>
    /// Returns null if the game goes on. The arms are tried in order: authority of 0 or less comes
    /// before the general test for a loss, so that the headquarters is not blamed for it.
    /// </summary>
    string? FindEndReason() =>
        game.World switch
        {
            var world when world.CheckWin(includeScoreCard: false) =>
                "it is won, since all zones are stable. See 'initial_gov_zones' in region.json and 'zone_control' in zones.json.",
            { simulation.authority: <= 0 } =>
                "it is lost, since Reputation is 0. See 'starting_authority' in civilian.json.",
            var world when world.CheckLose(includeScoreCard: false) =>
                "it is lost, since the headquarters has no health. See 'fort_hq_max_health' in military.json.",
            _ => null,
        };

    // The game shows the name of an unknown symbol in its place.
    void NoteUnknownSymbols(string text)
    {
        if (current == null)
            return;
        // For an unknown "{zone_nam}" the game gives " zone_nam ", with spaces in place of the
        // braces. The slice [1..^1] takes the braces off to compare.
        foreach (Match symbol in Symbol().Matches(text))
            if (Locale.FormatString(symbol.Value) == $" {symbol.Value[1..^1]} ")
                Log.Warning("{0}: there is no {1} to fill in: {2}", current, symbol.Value, text);
    }

    /// <summary>
    /// If players would see braces, the script has not passed the text to its function "Text", or with too few values.
    /// </summary>
    void CheckBraces(params IEnumerable<string> texts)
    {
        foreach (string text in texts.Where(text => Braces().IsMatch(text)))
            Log.Warning("{0}: players would read the braces in '{1}'", current, text);
    }

    void CheckPicture(string name)
    {
        if (ScenarioBuilder.FindPictureError(scenario, name) is { } error)
            Log.Warning("{0}: {1}", current, error);
    }

    [GeneratedRegex(@"\{[a-z_]+\}")]
    private static partial Regex Symbol();

    /// <summary>
    /// Wider than Symbol: it also finds "{0}", which is left over if a text was not given its
    /// values.
    /// </summary>
    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex Braces();

    /// <summary>
    /// Takes the start off a log line: "[12] Error: Lua runtime exception thrown: x" becomes "x".
    /// </summary>
    [GeneratedRegex(@$"^\[\d+\] \w+: ({ScriptError})?")]
    private static partial Regex LogPrefix();

    /// <summary>
    /// Gives null if the scenario has no such script or its path is not found. The callers take
    /// that as no scripts.
    /// </summary>
    LuaScenarioRoot? Read(SCPath? script) =>
        script != null && scenario.TryGetScriptPath(script, null, out var file)
            ? Json.FromJson<LuaScenarioRoot>(File.ReadAllText(file))
            : null;

    /// <summary>
    /// Scripts that the game has not registered under their name are skipped.
    /// </summary>
    void RunOnce(LuaEventInfo it)
    {
        var events = game.World.gameEvents;
        if (!events.lookup.TryGetValue(it.name, out var bundle))
            return;
        current = FileAndNameOf(it);
        // The result does not matter: this runs the condition's script to find errors in it.
        events.MeetsGlobalCondition(bundle);
        // Whether a zone was found is ignored, and the event is fired either way.
        events.TryPickZone(bundle, out var place);

        // Close the cards of earlier events, or they would be taken for this event's.
        var popup = game.World.gameView.eventPopup;
        popup.CloseAll();
        events.Fire(bundle, place);
        // The card on show is not in the queue, so it is put in front. OfType drops it if there is
        // none.
        foreach (var card in popup.queue.Prepend(popup.currentBundle).OfType<EventPopup.Bundle>())
        {
            CheckBraces(card.title, card.body);
            CheckPicture(card.image);
        }
        // Cleared before the turn is played, so that texts from other scripts are not put down to
        // this one.
        current = null;
        game.PlayTurns(1);
    }

    void RunOnce(LuaDecisionInfo it)
    {
        var decisions = game.World.gameDecisions;
        if (it.trigger != null)
            decisions.Trigger(it.trigger);
        if (decisions.Find(it.name) is not { } decision)
            return;
        current = FileAndNameOf(it);
        decisions.MeetsGlobalCondition(decision);
        // If no zone meets the condition, place is null and the decision is still forced.
        var place = Array.Find(Zones, zone => decisions.meetsLocalCondition(decision, zone));
        // Answering uses a decision up, so it is asked again for each option.
        for (int i = 0; i < it.options.Length; i++)
        {
            if (decisions.ForceDecision(it.name, place) is not { } asked)
                return;
            CheckPicture(asked.image);
            // The game may offer fewer options than the file has: with three in the file and two
            // on offer, the last round takes index 1 again.
            var answer = asked.options[Math.Min(i, asked.options.Count - 1)];
            decisions.MakeDecision(asked, answer);
            // Read after MakeDecision, so that the results of the answer are checked along with
            // the question.
            CheckBraces([
                asked.title,
                asked.description,
                answer.title,
                .. answer.flavours,
                .. asked.results.SelectMany(result => new[] { result.title, result.body }),
            ]);
        }
    }
}
