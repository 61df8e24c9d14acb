using System.Text.Json;

namespace Tarsovin.Playing;

/// <summary>Finds the differences between a saved game and the loaded one.</summary>
public static class SaveComparer
{
    /// <summary>A line for each chapter that differs, with the first difference in it.</summary>
    public static IEnumerable<string> Differences(SaveContents saved, SaveContents loaded)
    {
        var (before, after) = (ByChapter(saved), ByChapter(loaded));
        return from chapter in before.Concat(after).Select(values => values.Key).Distinct()
            let difference = FirstDifference([.. before[chapter]], [.. after[chapter]])
            where difference != null
            select $"Chapter '{chapter}' loads differently: {difference}.";
    }

    static ILookup<string, (string Name, object Value)> ByChapter(SaveContents save) =>
        save
            .Values.SelectMany(Unfold, (saved, part) => (saved, part))
            .Where(it => !MayDiffer(it.saved, it.part.Name))
            .ToLookup(it => it.saved.Chapter, it => it.part);

    // Plain records are stored as one JSON text.
    static IEnumerable<(string Name, object Value)> Unfold(SavedValue saved)
    {
        string owner = saved.Owner switch
        {
            BaseGameDecisions.Decision decision => decision.ident,
            BaseGameEvents.Bundle gameEvent => gameEvent.ident,
            _ => saved.Owner.GetType().Name,
        };
        if (saved.Value is not string text || !text.StartsWith("{\"", StringComparison.Ordinal))
            return [($"value {saved.Place} of {owner}", saved.Value)];
        return JsonElement
            .Parse(text)
            .EnumerateObject()
            .Select(field => ($"{owner}.{field.Name}", (object)field.Value.GetRawText()));
    }

    static bool MayDiffer(SavedValue saved, string name) =>
        saved switch
        {
            // The state of the random numbers. Decorations such as clouds draw some even while the clock stands.
            { Chapter: "pre_global_rng" } => true,
            // The elapsed time when the timer was last read. It is computed again from the other values.
            { Owner: Timer, Place: 1 } => true,
            // After the count, each token has a template, x, y, z and zone. The z is only for the drawing order.
            { Owner: WorldTokens, Chapter: "TokenSystem" } => saved.Place % 5 == 4,
            // A question about a withdrawal is not restored but asked again, which increases its count.
            { Owner: BaseGameDecisions.Decision { meta.do_not_serialize: true }, Place: 0 } => true,
            // A drone picks its next waypoint and steers for it in every frame, even while the clock stands.
            { Owner: Drone, Chapter: "VehicleSystem", Place: 3 or 10 or 11 } => true,
            // The animations of a jet and its shadow continue for a frame after the clock has stopped.
            { Owner: FighterJet, Place: 3 or 5 } => true,
            // Whether an initiative's prerequisites are met is worked out again whenever its screen opens.
            { Owner: Tech, Place: 0 } => true,
            // These start an effect, and are reset in the first frame.
            _ => name is "ZoneSimulate.rebel_visual_activity" or "ZoneSimulate.rebel_visual_spawn_activity",
        };

    // Loading changes some positions: a token that a player has dropped on its zone's border is moved inwards, at most
    // to the middle, and a vehicle's position on its route is computed again.
    static bool IsSame((string Name, object Value) saved, object loaded) =>
        (saved.Value, loaded) is (float was, float now)
            ? was.Equals(now) || MathF.Abs(was - now) <= Slack(saved.Name.Split(' ')[^1])
            : saved.Value.Equals(loaded);

    /// <summary>How far a position may move, in map units. Other numbers must not change.</summary>
    static float Slack(string owner) =>
        owner switch
        {
            nameof(WorldTokens) => 150,
            nameof(Convoy) or nameof(Drone2d) or nameof(Drone3d) => 0.01f,
            _ => 0,
        };

    static string? FirstDifference(List<(string Name, object Value)> saved, List<(string Name, object Value)> loaded)
    {
        foreach (var (was, now) in saved.Zip(loaded))
            if (was.Name != now.Name || !IsSame(was, now.Value))
                return $"{was.Name} was {was.Value}, and {(now.Name == was.Name ? "is" : $"{now.Name} is")} {now.Value}";
        return saved.Count == loaded.Count ? null : $"it had {saved.Count} values, and has {loaded.Count}";
    }
}
