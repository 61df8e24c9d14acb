namespace vantor.ui;

/// <summary>Names what has just moved the reputation, before the next turn books it.</summary>
public class ReputationCauses(GameView hud)
{
    float[] before = [];

    /// <summary>The cause, in the player's language, with the largest part in a change since this was last asked.</summary>
    public string? Explain(float change)
    {
        var global = hud.world.simulation;
        var causes = hud.region.bundles;
        float[] now = [.. causes.Select((cause, i) => (cause.getter?.Invoke(global) ?? 0) + Pending(global, i))];
        float[] parts = before.Length == now.Length ? [.. now.Zip(before, (to, from) => to - from)] : [];
        before = now;
        int largest = Array.IndexOf(parts, change < 0 ? parts.DefaultIfEmpty().Min() : parts.DefaultIfEmpty().Max());
        return largest >= 0 && parts[largest] * change > 0 ? causes[largest].NameIn(global) : null;
    }

    /// <summary>What the next turn will book, in the order of the region window's causes.</summary>
    public static float Pending(WorldSimulation global, int cause) =>
        cause switch
        {
            0 => global.RebelAuthorityWeight
                * (
                    global.stab_change_zone_takeover
                    + global.stab_change_terror_attack
                    + global.stab_change_rebel_activity
                ),
            1 => global.auth_change_maintenance,
            4 => MathF.Min(global.auth_change_other, 0),
            5 => MathF.Max(global.auth_change_other, 0),
            6 => global.auth_change_afgan,
            7 => global.auth_change_opium,
            _ => 0,
        };
}
