/*
 * Checks that saves and settings written in older formats still load with their values and that
 * the games play on. One test compares a stored save with a stored list of values, which ValuesOf
 * rebuilds from the loaded world by reflection. Another writes the current world in several
 * earlier formats and compares short descriptions before and after loading. A third counts the
 * fields that the oldest format stores without names, and the last one puts an old settings file
 * in place between two runs.
 */
using System.Globalization;
using System.Reflection;
using static com.vantorstudios.foundation.SerializationVersion;

namespace Tarsovin.Game.Tests;

/// <summary>
/// Saving and loading share their code, so they always match each other. Only the files that version 1.0.0 has written
/// show whether a change makes existing saves unreadable. Never generate them again; for a later version, add another
/// folder.
/// </summary>
public class OldSaveTests
{
    /// <summary>
    /// DeclaredOnly matters because ValuesOf climbs through the base types itself. Without it,
    /// inherited public and protected fields would be listed again at each level, while private
    /// fields of a base type are found only on that type.
    /// </summary>
    const BindingFlags OwnFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly string Fixtures = Path.Combine(AppContext.BaseDirectory, "fixtures", "1.0.0");

    [Fact]
    public void An_old_save_is_loaded_with_all_values_and_can_be_continued()
    {
        using var game = TestGame.Boot();
        var save = DovrexUtils.GetSaveLocationFileStrategy("war.sav");
        Directory.CreateDirectory(Constants.SaveLocation);
        File.Copy(Path.Combine(Fixtures, "war.sav"), Path.Combine(Constants.SaveLocation, "war.sav"));

        game.Launch(new LaunchData(new LoadContext(save)));

        // Except keeps the expected lines that the loaded world lacks. The check goes one way: a
        // field added since then gives extra lines and does no harm, but a renamed field or a
        // changed value leaves its old line unmatched.
        Assert.Empty(File.ReadLines(Path.Combine(Fixtures, "war.values.txt")).Except(ValuesOf(game.World)));
        int turn = game.Turn;
        Assert.Equal(turn + 20, game.PlayTurns(20).Turn);
    }

    [Fact]
    public void Saves_of_earlier_formats_can_be_loaded_and_continued()
    {
        SerializationVersion[] versions = [V7, V13, V21, V22, V25, V26, V38];
        using var game = TestGame.Start(Launcher.AzureDam);
        var field = game.World.zones[5];
        // The world is filled with different kinds of tokens and a vehicle, so that each format
        // has more to carry than the bare map.
        game.SendConvoy();
        game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        game.Place<OpiumField>(field, OpiumField.Template);
        game.Send<Drone>(Drone.Template, field);
        GenericBuildingToken.SpawnGenericBuilding(GenericBuildingToken.Type.MineField, game.World, field);
        game.PlayTurns(3);
        var saved = Describe(game.World);
        // All files are written before the first one is loaded, because each launch replaces
        // game.World with a world that has already been through a file.
        foreach (var version in versions)
            Write(game.World, version);

        foreach (var version in versions)
        {
            game.Launch(new LaunchData(new LoadContext(FileOf(version))));
            // The version stands first in both lists so that a failure names the format it belongs
            // to.
            Assert.Equal([$"{version}", .. saved], [$"{version}", .. Describe(game.World)]);
            int turn = game.Turn;
            Assert.Equal(turn + 2, game.PlayTurns(2).Turn);
        }

        static FileStrategy FileOf(SerializationVersion version) =>
            DovrexUtils.GetSaveLocationFileStrategy($"{version}.sav");

        // The launch data goes before the world, and this order is part of the file format that
        // LoadContext reads.
        static void Write(WorldController world, SerializationVersion version)
        {
            using var save = new SaveContext(version);
            save.Serialize(world.launchdata).Serialize(world);
            save.WriteToFile(FileOf(version));
            save.Complete();
        }

        // Tokens are sorted, so their order may change in a file. Zones and vehicles are compared
        // in the order in which the world holds them.
        static string[] Describe(WorldController world) =>
            [
                $"turn {world.simulation.gameturn}: ${world.simulation.dollar_currency}",
                .. world.zones.Select(zone => $"{zone.ident}: {zone.simulation.neutral_supporter.persons} people"),
                // Missions in progress are not saved.
                .. world
                    .tokens.GetTokens<Token>()
                    .Where(token => token is not MissionToken)
                    .Select(token => $"{token.GetType().Name} in {token.zone?.ident}")
                    .Order(),
                .. world.vehicles.vehicles.Select(vehicle => $"{vehicle.GetType().Name} to {vehicle.zone?.ident}"),
            ];
    }

    // Files before version 39 contain these fields without their names. One more would shift all that follow it.
    [Theory]
    [InlineData(typeof(WorldSimulation), 620)]
    [InlineData(typeof(ZoneSimulate), 244)]
    public void No_number_or_flag_is_added_to_those_that_the_oldest_saves_contain(Type type, int count) =>
        Assert.Equal(
            count,
            RecordFields
                .Of(type)
                .Count(field =>
                    (
                        field.FieldType == typeof(int)
                        || field.FieldType == typeof(float)
                        || field.FieldType == typeof(bool)
                    ) && !(field.GetCustomAttribute<SerializeVersionAttribute>()?.version >= V39)
                )
        );

    [Fact]
    public void Old_settings_keep_the_players_progress_and_choices()
    {
        using var game = TestGame.Boot();
        var target = Path.Combine(Application.DataFolder, "gamesettings.bin");

        // The copy happens while the game is closed. Done earlier, it could be overwritten by the
        // settings saved on closing; done later, the start would have read the other file.
        game.Restart(whileClosed: () => File.Copy(Path.Combine(Fixtures, "gamesettings.bin"), target, overwrite: true));

        var settings = App.sharedSettings;
        Assert.Equal((7, 2, false), (settings.numberWins, settings.tipTier, settings.pauseInMenus));
        Assert.Equal("Quiet Harvest", settings.customOperationWord);
        Assert.True(settings.previousStaff.Contains(4));
        Assert.True(UnlockManager.IsAvailable(Unlockable.Cheats));
        Assert.Equal(
            Difficulty.Brutal,
            settings.CalculateHighestDifficultyForScenario((MetaVariables.OfficialScenario)4)
        );
    }

    /// <summary>A line for each number, bool and text of the region, its zones and its tokens.</summary>
    static IEnumerable<string> ValuesOf(WorldController world) =>
        [
            .. ValuesOf("region", world.simulation),
            .. world.zones.SelectMany(zone => ValuesOf(zone.ident, zone.simulation)),
            .. world
                .tokens.GetTokens<Token>()
                .GroupBy(token => token.GetType().Name)
                .SelectMany(kind => kind.SelectMany((token, index) => ValuesOf($"{kind.Key} {index}", token))),
        ];

    /// <summary>
    /// Yields a line such as "owner: field = value" for each field whose value is convertible.
    /// Enums count too, while null, lists and other objects are left out.
    /// </summary>
    static IEnumerable<string> ValuesOf(string owner, object state)
    {
        // The climb ends at the first base type from another assembly, so fields of the framework
        // or engine do not enter the list. The invariant culture below keeps the decimal point the
        // same on each machine.
        for (var type = state.GetType(); type != null && type.Assembly == typeof(App).Assembly; type = type.BaseType)
            foreach (var field in type.GetFields(OwnFields))
                if (field.GetValue(state) is IConvertible value)
                    yield return $"{owner}: {field.Name} = {value.ToString(CultureInfo.InvariantCulture)}";
    }
}
