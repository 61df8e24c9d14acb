/*
 * Plays a scenario in the running game to bring out faults in its scripts, and returns them as
 * lines of text. Faults starts the game and looks for undefined names by reading the code; only if
 * there are none does it fire the events and answer the decisions, through the two TryOut methods.
 * The log is the shared channel: the helpers write their findings to it as warnings, and a
 * LogWatch gathers these with the game's own errors until Faults sorts them at the end.
 */
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>Starts a scenario, and has each of its events and every answer to its decisions happen once.</summary>
sealed partial class ScriptRehearsal(GameDriver game, Scenario scenario)
{
    /// <summary>
    /// Picks out the log's lines about failed scripts. It also goes unescaped into the pattern of
    /// LogPrefix, so a character with a meaning in regular expressions would change what is cut off
    /// there.
    /// </summary>
    const string ScriptError = "Lua runtime exception thrown: ";

    ZoneController[] Zones => game.World.zones;

    public List<string> Faults()
    {
        // Watches from before the start, so that errors logged while the scenario loads are
        // reported too.
        using var log = new LogWatch();
        game.Start(new LaunchData(scenario) { partner = Partner.Default });
        game.PlaceHeadquarters();
        List<string> unknown =
        [
            .. UnknownWords(game.World.gameEvents, scenario.events, root => root.events),
            .. UnknownWords(game.World.gameDecisions, scenario.decisions, root => root.decisions),
        ];
        if (unknown.Count > 0)
            return unknown;

        game.PlayTurns(1);
        if (game.World.CheckLose(debug: false) || game.World.CheckWin(debug: false))
            return ["The game is over as soon as it begins."];

        // The listener is shared by the whole program, so the previous one is kept here and put
        // back after the trials. Texts looked up before this point are not searched for symbols.
        var listener = Locale.LookedUp;
        Locale.LookedUp = (text, _, _) => NoteUnknownSymbols(text);
        foreach (var it in Read(scenario.events)?.events ?? [])
            TryOut(it);
        foreach (var it in Read(scenario.decisions)?.decisions ?? [])
            TryOut(it);
        Locale.LookedUp = listener;
        // What else was logged may only follow from a script that broke off. A missing picture has been named already.
        var slips = log.Errors.FindAll(line => line.Contains(ScriptError));
        // This matters only without slips, since those are taken from the errors alone.
        log.Warnings.RemoveAll(line => line.Contains("ZonePopup image"));
        // Without its prefix, the same fault reads the same each time: "[3] Error: x" and "[7]
        // Error: x" both become "x", and are reported once.
        return
        [
            .. (slips.Count > 0 ? slips : log.Errors.Concat(log.Warnings))
                .Select(line => LogPrefix().Replace(line, ""))
                .Distinct(),
        ];
    }

    /// <summary>
    /// The code of all scripts in the file is handed over together, because a name that one script
    /// assigns may be read by another. Events and decisions are checked in separate calls, so what
    /// only an event assigns is not known to a decision by this. A missing file counts as one
    /// without scripts.
    /// </summary>
    IEnumerable<string> UnknownWords(
        CoreEventSystem engine,
        SCPath? file,
        Func<LuaScenarioRoot, LuaEventInfo[]> scriptsOf
    )
    {
        var scripts = Read(file) is { } root ? scriptsOf(root) : [];
        var words = new ScriptWords(scripts.SelectMany(CodesOf).Select(it => it.Code ?? ""), IsBound);
        return from it in scripts
            from code in CodesOf(it)
            from word in words.UnknownIn(code.Code ?? "")
            select $"{PlaceOf(it)}, {code.Part}: there is no {word}";

        // For "math.floor" this evaluates "return math.floor ~= nil" in the game's own Lua. It
        // needs a started world with at least one zone.
        bool IsBound(string name) =>
            engine.EvaluateLua(null, $"return {name} ~= nil", engine.global, game.World, Zones[0]) == true;
    }

    string PlaceOf(LuaEventInfo it) =>
        $"{(it is LuaDecisionInfo ? scenario.decisions : scenario.events)?.filename.TrimStart('/')}, {it.name}";

    /// <summary>
    /// The code may be null, which the callers replace with an empty text. Only an event has an
    /// outcome of its own here; a decision has one for each option.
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

    // An unknown one is shown as a bare word.
    static void NoteUnknownSymbols(string text)
    {
        // If "{foo}" comes back as " foo ", with a space on either side, the game did not know it.
        foreach (Match symbol in Symbol().Matches(text))
            if (Locale.FormatString(symbol.Value) == $" {symbol.Value[1..^1]} ")
                Log.Warning("There is no {0} to fill in: {1}", symbol.Value, text);
    }

    /// <summary>Braces that reach the player were not passed through Text, or lack a value.</summary>
    static void Proofread(string name, params IEnumerable<string> texts)
    {
        foreach (string text in texts.Where(text => Braces().IsMatch(text)))
            Log.Warning("{0}: players would read the braces in '{1}'", name, text);
    }

    [GeneratedRegex(@"\{[a-z_]+\}")]
    private static partial Regex Symbol();

    /// <summary>
    /// Wider than Symbol, as it also takes digits and capitals: a slot left without its value, such
    /// as "{0}", is found by this one alone.
    /// </summary>
    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex Braces();

    [GeneratedRegex(@$"^\[\d+\] \w+: ({ScriptError})?")]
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
        // The results of this call and the next are ignored. They are made so that errors in the
        // conditions reach the log, and the event is fired whether or not it would be due.
        events.MeetsGlobalCondition(bundle);
        events.TryPickZone(bundle, out var place);
        events.Fire(bundle, place);
        var card = game.World.gameView.eventPopup;
        game.PlayTurns(
            1,
            () =>
            {
                // The card has to be read while the turn is played and before the way is cleared,
                // since it is the popup that shows the event.
                Proofread(PlaceOf(it), card.title.Text, card.body.Text);
                if (card.currentBundle is { } shown && !card.image.Active)
                    Log.Warning("{0}: {1}", PlaceOf(it), ScenarioExam.WhyNoPicture(scenario, shown.image));
                game.ClearTheWay();
            }
        );
    }

    void TryOut(LuaDecisionInfo it)
    {
        var decisions = game.World.gameDecisions;
        decisions.Trigger(it.trigger);
        if (decisions.Find(it.name) is not { } decision)
            return;
        decisions.MeetsGlobalCondition(decision);
        // The first zone that meets the local condition, or null if none does. Zones after the
        // first match are not tried.
        var place = Array.Find(Zones, zone => decisions.meetsLocalCondition(decision, zone));
        for (int i = 0; i < it.options.Length; i++)
        {
            // The decision is forced anew for each option, because every round gives one answer.
            if (decisions.ForceDecision(it.name, place) is not { } asked)
                return;
            if (game.World.launchdata.LoadPicture(asked.image) == null)
                Log.Warning("{0}: {1}", PlaceOf(it), ScenarioExam.WhyNoPicture(scenario, asked.image));
            // The game may offer fewer options than the script lists. With three in the script and
            // two on offer, the indexes are 0, 1 and 1 again.
            var answer = asked.options[Math.Min(i, asked.options.Count - 1)];
            decisions.MakeDecision(asked, answer);
            Proofread(
                PlaceOf(it),
                [
                    asked.title,
                    asked.description,
                    answer.title,
                    .. answer.flavours,
                    .. asked.results.SelectMany(result => new[] { result.title, result.body }),
                ]
            );
        }
    }
}
