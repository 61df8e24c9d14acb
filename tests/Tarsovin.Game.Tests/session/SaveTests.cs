/*
 * Covers the life of save files: writing, listing, renaming, loading, and what happens when a file
 * is damaged or cannot be written. Most tests play a TestGame for a few turns, save through App or
 * QuickSave and then look at the save folder or at a reloaded world. The helpers at the end turn
 * file names into paths and launch data, and turn objects into bytes that can be altered or read
 * back without a file.
 */
namespace Tarsovin.Game.Tests;

public class SaveTests
{
    const string QuickSave = Constants.QuickSaveFilename;

    [Fact]
    public void A_game_that_is_saved_in_turn_60_is_the_same_after_a_restart_and_can_be_continued()
    {
        using var game = TestGame.Start(
            Launcher.Khost,
            seed: 7,
            launch => (launch.operationName, launch.partner) = ("Quiet Hill", Partner.Banker)
        );
        game.World.simulator.SetSpeedInterval(Simulator.GameSpeed.Faster);
        // The target is turn 60 whatever turn the game starts in, which is why five more turns
        // must give 65 below.
        game.PlayTurns(60 - game.Turn);
        Assert.True(App.SaveGame(game.World, QuickSave, isQuitting: true));
        // The description is plain text, so it stays usable after the restart has replaced the
        // world.
        var saved = Describe(game.World);

        game.Restart();
        Assert.Equal("Quiet Hill", App.GetSavedLauncher(QuickSave)?.operationName);

        Assert.Equal(saved, Describe(game.Launch(Read(QuickSave)).World));
        Assert.Equal(65, game.PlayTurns(5).Turn);

        // Tokens are sorted, so a different order after loading does not count as a difference.
        // Zones are not sorted, so their order is compared too.
        static string[] Describe(WorldController world) =>
            [
                $"{world.launchdata.meta} {world.partner.ident} {world.simulation.opname} {world.simulation.gameturn}",
                $"${world.simulation.dollar_currency} {world.simulation.authority} {world.simulation.stability}",
                .. world.zones.Select(zone => $"{zone.ident} {Json.ToJson(zone.simulation)}"),
                .. world
                    .tokens.GetTokens<Token>()
                    .Select(token => $"{token.GetType().Name} {token.zone?.ident}")
                    .Order(),
            ];
    }

    /// <summary>
    /// The second value tells whether the damaged file keeps its name. Both quick saves are moved
    /// aside as .unreadable, while a save named by the player stays where it is.
    /// </summary>
    [Theory]
    [InlineData(QuickSave, false)]
    [InlineData("named" + Constants.SaveExtension, true)]
    [InlineData(Constants.QuickSaveCampaignFilename, false)]
    public void A_damaged_save_is_reported_and_does_not_affect_other_files(string damaged, bool stays)
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2).ExpectError("Loading exception");
        game.QuickSave();
        var healthy = File.ReadAllBytes(PathOf(QuickSave));
        File.WriteAllBytes(PathOf("other" + Constants.SaveExtension), healthy);
        // Half of a good save starts correctly and then breaks off, so loading fails on the way.
        // In the first case this overwrites the quick save itself, whose bytes have already been
        // read.
        File.WriteAllBytes(PathOf(damaged), healthy[..(healthy.Length / 2)]);

        game.Launch(Read(damaged)).PlayFrames(120);
        game.Host.NotifyMemoryLow();

        Assert.True(MenuPlayer.Sees("Loading failure"));
        Assert.True(GlobalState.ShouldSpeedPause());
        Assert.Equal(healthy, File.ReadAllBytes(PathOf("other" + Constants.SaveExtension)));
        Assert.Equal(stays, App.HasSavedGame(damaged));
        // The quick save is missing only if it was the damaged file. In the other two cases it
        // must still be there.
        Assert.Equal(damaged != QuickSave, App.HasSavedGame(QuickSave));
        Assert.Equal(stays ? 0 : 1, Directory.GetFiles(Constants.SaveLocation, damaged + ".*.unreadable").Length);

        new MenuPlayer(game.Host).Click("New Game");
        Assert.True(Scenes.IsLoaded(FrontEnd.MenuScene));
    }

    [Fact]
    public void A_failed_save_keeps_the_previous_one()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        int savedAt = game.Turn;
        game.QuickSave();
        // The disk breaks only after the first save, so the reload below must find the turn of
        // that save and not the one two turns later.
        game.PlayTurns(2).BreakDisk();

        Assert.False(game.QuickSave());
        Assert.Equal(savedAt, game.Reload().World.lastTurnGameSaved);
    }

    [Fact]
    public void A_failed_save_does_not_count_insurgents_on_the_march_twice()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2).ExpectError("Unable to write file");
        // The zone with the most steps to the headquarters gives the attackers the longest way, so
        // they are still travelling when the save is tried.
        var (world, origin) = (game.World, game.World.zones.MaxBy(game.World.StepsToHeadquarters));
        Assert.NotNull(origin);
        // A folder that already has this name makes writing the file fail.
        Directory.CreateDirectory(PathOf("taken"));
        world.dotsystem.Add(origin, 6, DotSystem.rebel_pop);
        game.ForceAttack(origin);
        game.PlayUntil(() => world.dotsystem.CountTravelingPopulation(DotSystem.rebel_pop) > 0, seconds: 10);
        // Counts only rebels who are in a zone, not those on the way. If a failed save left the
        // travellers added to a zone, this sum would rise.
        int AtHome() => world.dotsystem.perzone.Sum(zone => zone.num_rebels[DotSystem.rebel_pop]);
        int before = AtHome();

        Assert.False(App.SaveGame(world, "taken"));

        Assert.Equal(before, AtHome());
    }

    [Fact]
    public void Minimising_the_window_saves_and_pauses_the_game_but_losing_the_focus_does_not()
    {
        using var game = TestGame.Boot().Launch(new LaunchData(Launcher.FloodPlains));
        game.Host.NotifyMemoryLow();
        game.Driver.PlaceHeadquarters();
        game.Host.NotifyFocused(false);
        // No save may exist after either notice: low memory before the headquarters was placed, or
        // lost focus after it.
        Assert.False(App.HasSavedGame(QuickSave));

        // With this setting off, the pause checked below cannot be due to an open menu.
        App.sharedSettings.pauseInMenus = false;
        game.Host.NotifyPaused(true);

        Assert.True(App.HasSavedGame(QuickSave));
        var pauseWindow = Assert.IsType<SettingsScreen3d>(game.PlayFrames(30).World.gameView.settings);
        Assert.True(pauseWindow.IsOpen() && pauseWindow.loadGameButton.Interactable);
        // ForcedPause is unavailable as long as the window is minimised and available again once
        // it is restored.
        Assert.False(GlobalState.ForcedPause.Available());
        game.Host.NotifyPaused(false);
        Assert.True(GlobalState.ForcedPause.Available());
    }

    [Fact]
    public void A_save_is_dated_in_the_players_own_time_zone()
    {
        var eveningInAmerica = TimeZoneInfo.FindSystemTimeZoneById("America/Los_Angeles");
        using var host = new HeadlessHost(zone: eveningInAmerica);
        App.Boot();

        // The name holds the time in UTC. Los Angeles is eight hours behind in winter, so 02:15:09
        // on 31 December becomes 18:15:09 on the day before.
        var row = new LoadSaveEntry(SaveMeta.OfDamaged("31,12,2026 02_15_09" + Constants.SaveExtension));

        Assert.Equal("30/12/2026 - 18:15:09", row.dateTime.Text);
    }

    [Fact]
    public void A_save_that_was_renamed_outside_the_game_keeps_its_place_in_the_list()
    {
        const string ownName = "mine" + Constants.SaveExtension;
        using var game = TestGame.Start(Launcher.FloodPlains);
        // Each call plays one more turn before saving, so the second save is the newer one.
        string Save()
        {
            var meta = new SaveMeta(game.PlayTurns(1).World, autosave: false);
            Assert.True(App.SaveGameWithMeta(meta, game.World));
            return meta.filename;
        }
        File.Move(PathOf(Save()), PathOf(ownName));
        string newer = Save();

        // The name "mine" contains no date, so the order, newest first, cannot be derived from the
        // file names.
        Assert.Equal([newer, ownName], SavedGames.List().Select(save => save.filename));
    }

    [Theory]
    [InlineData(6, "May 2002 (< 1 month)")]
    [InlineData(12, "Jun 2002 (2 months)")]
    public void A_save_shows_its_date_and_the_months_since_the_start(int turn, string shown)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        // The date follows from the static turn number, so it is set directly and no turns need to
        // be played.
        Simulator.gameturn = turn;

        Assert.Equal(shown, new SaveMeta(game.World, autosave: false).DescribeDate());
    }

    [Fact]
    public void A_challenge_saves_itself_after_24_turns()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, configure: launch => launch.challenge = new(5, 1, false));
        game.World.simulator.SetSpeedInterval(Simulator.GameSpeed.Faster);

        // Nothing here asks for a save; the wait ends when the game has written one by itself.
        game.PlayUntil(() => App.HasSavedGame(QuickSave));

        Assert.Equal(24, game.Turn);
        Assert.Equal(5, game.Reload().World.launchdata.challenge?.seed);
    }

    [Fact]
    public void A_named_save_can_be_written_and_renamed_and_deleted_but_never_outside_of_the_folder()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(1).ExpectError("inside the save folder");
        var summary = new SaveMeta(game.World, autosave: false);
        // The file name carries the UTC time of the save in whole seconds, hence the tolerance of
        // one second.
        Assert.Equal(Time.UtcNow, summary.ParseFilename(), TimeSpan.FromSeconds(1));
        Assert.True(App.SaveGameWithMeta(summary, game.World));
        string firstName = summary.filename;
        // Renaming also changes summary.filename, which is why the first name was kept above.
        Assert.True(App.RenameFileWithMeta(summary));
        Assert.False(App.HasSavedGame(firstName));
        Assert.Equal(summary.turn, game.Launch(Read(summary.filename)).World.lastTurnGameSaved);

        // This path leaves the folder and comes back to the existing save. It must be refused all
        // the same, as must the name with its folder in front.
        string roundabout = Path.Combine("..", Path.GetFileName(Constants.SaveLocation), summary.filename);
        foreach (var name in new[] { roundabout, PathOf(summary.filename), "..", @"..\save" })
        {
            var forged = new SaveMeta(game.World, autosave: false) { filename = name };
            Assert.False(App.DeleteSavedGameWithMeta(forged));
            Assert.False(App.RenameFileWithMeta(forged));
            Assert.False(App.SaveGameWithMeta(forged, game.World));
            Assert.Throws<InvalidDataException>(() => new SaveMeta(Written(forged)));
            (forged.filename, forged.scenarioDir) = (firstName, name);
            // The file name is a plain one again and only scenarioDir is bad, so reading has to
            // check both fields.
            Assert.Throws<InvalidDataException>(() => new SaveMeta(Written(forged)));
        }
        // The real save can still be deleted, which shows that none of the refused calls removed
        // or renamed it.
        Assert.True(App.DeleteSavedGameWithMeta(summary));
    }

    [Fact]
    public void A_save_of_an_unknown_map_cannot_be_loaded()
    {
        using var game = TestGame.Boot().ExpectError("Could not load LaunchData for ident 'ATLAS'");
        // ATLAS has five letters like KHOST, so overwriting the ident in place leaves the length
        // and all later positions in the data intact.
        var bytes = Bytes(new LaunchData(Launcher.Khost));
        "ATLAS"u8.CopyTo(bytes.AsSpan(bytes.AsSpan().IndexOf("KHOST"u8)));

        Assert.Throws<InvalidDataException>(() => new LaunchData(new LoadContext(bytes)));
    }

    [Fact]
    public void Automatic_saves_are_listed_only_if_there_is_a_quick_save()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var automatic = new SaveMeta(game.World, autosave: true);
        App.SaveGameWithMeta(automatic, game.World);
        App.SaveGameWithMeta(new SaveMeta(game.World, autosave: false), game.World);
        // The automatic save has been written by now, but it stays out of the list until a quick
        // save exists. The manual save is not listed at any time.
        Assert.Empty(App.GatherAutosaves());

        game.QuickSave();
        Assert.Equal([PathOf(automatic.filename)], App.GatherAutosaves());
    }

    [Fact]
    public void A_message_that_appears_once_per_game_is_not_repeated_after_loading()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        // Once returns true on the first call for a message and false after that. The second
        // message is marked after the save, so loading forgets it and it may appear again.
        Assert.True(GlobalState.Once(Once.SoldierIdle));
        game.QuickSave();
        Assert.True(GlobalState.Once(Once.SoldierLosingStreak));

        game.Reload();
        Assert.Equal((false, true), (GlobalState.Once(Once.SoldierIdle), GlobalState.Once(Once.SoldierLosingStreak)));
    }

    static string PathOf(string fileName) => Path.Combine(Constants.SaveLocation, fileName);

    /// <summary>
    /// Parses only the launch data; the world is built when the result is launched.
    /// </summary>
    static LaunchData Read(string fileName) => new(new LoadContext(DovrexUtils.GetSaveLocationFileStrategy(fileName)));

    static LoadContext Written(Serializable part) => new(Bytes(part));

    /// <summary>
    /// Serialises in memory with the current version, so a test can change single bytes or read the
    /// object back at once.
    /// </summary>
    static byte[] Bytes(Serializable part)
    {
        using var save = new SaveContext((SerializationVersion)Constants.DovrexVersion);
        save.Serialize(part);
        return save.ToBytes();
    }
}
