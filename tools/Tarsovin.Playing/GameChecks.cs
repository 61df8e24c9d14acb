using System.Reflection;

namespace Tarsovin.Playing;

/// <summary>Checks a running game for faults that a player would only notice later, and logs them as errors.</summary>
public static class GameChecks
{
    /// <summary>
    /// Saves and loads the game, if that is allowed. Logs an error for each chapter of the save that has changed.
    /// </summary>
    public static void SaveAndReload(GameDriver game, string remark)
    {
        game.Await("new tokens to start", () => !game.World.tokens.HasToken<Token>(token => !token.hasStarted));
        if (!game.World.IsSavingAllowed())
            return;
        using var saved = new SaveContents(game.World);
        if (!game.QuickSave())
            return;
        game.Reload();
        using var loaded = new SaveContents(game.World);
        foreach (var difference in SaveComparer.Differences(saved, loaded))
            EngineLog.Error(
                $"{game.World.launchdata.meta.ident}, {game.World.partner.ident}, {remark}, turn {game.Turn}: {difference}"
            );
    }

    public static void ReportNonFiniteValues(WorldController world)
    {
        Finite<WorldSimulation>.Check(world.simulation, "the region");
        foreach (var zone in world.zones)
            Finite<ZoneSimulate>.Check(zone.simulation, zone.ident);
    }

    /// <summary>Logs an error, once, for each of a type's numbers that becomes infinite or NaN.</summary>
    static class Finite<T>
    {
        static readonly List<FieldInfo> unreported =
        [
            .. typeof(T).GetFields().Where(it => it.FieldType == typeof(float)),
        ];

        public static void Check(T state, string owner) =>
            unreported.RemoveAll(field =>
            {
                if (field.GetValue(state) is not float value || float.IsFinite(value))
                    return false;
                EngineLog.Error($"{field.Name} of {owner} is {value}.");
                return true;
            });
    }
}
