/*
 * Loads a damaged quick save or damaged settings into a running game and checks that play goes on.
 * The damage is put into files that a real game produced, so a bad value sits among valid data.
 */
using System.Text.RegularExpressions;

namespace Tarsovin.Game.Tests;

/// <summary>Damaged files of a real game. A damaged number can still be readable, but far too large.</summary>
public class DamagedGameTests
{
    /// <summary>
    /// The shift is done in int and only then widened: 400 * 1,048,576 = 419,430,400 fits, but 2048
    /// &lt;&lt; 20 would overflow.
    /// </summary>
    const long MaxBytesPerLoad = 400 << 20;
    const string AnyError = "";

    [Fact]
    public void An_extreme_number_in_a_save_neither_freezes_the_game_nor_fills_the_memory()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(3).ExpectError(AnyError);
        game.QuickSave();
        var file = DovrexUtils.GetSaveLocationFileStrategy(Constants.QuickSaveFilename);
        var healthy = File.ReadAllBytes(file.FullPath());
        var table = new LoadContext(healthy);

        // The counts are at the start of a chapter. Skip the chapters before "GlobalState": they hold the LaunchData,
        // which is read before the game starts.
        foreach (
            var chapter in table
                .chapters.SkipWhile(it => it.name != "GlobalState")
                .DistinctBy(it => it.name.Split('-')[0])
        )
        {
            var damaged = healthy.ToArray();
            // Overwrites the four bytes that follow the chapter's name and one more byte. A fresh
            // copy per round keeps the damage to one chapter at a time.
            BitConverter
                .GetBytes(int.MaxValue)
                .CopyTo(damaged, table.chapterOffset + chapter.start + chapter.name.Length + 1);
            file.Write(damaged);
            long before = GC.GetTotalAllocatedBytes();

            game.Launch(new LaunchData(new LoadContext(file))).PlayFrames(10);

            Assert.True(GC.GetTotalAllocatedBytes() - before < MaxBytesPerLoad, chapter.name);
        }
    }

    [Theory]
    [InlineData("-2")]
    [InlineData("2147483647")]
    [InlineData("\"NaN\"")]
    [InlineData("null")]
    public void Settings_with_damaged_numbers_still_allow_opening_the_menu_and_starting_a_game(string poison)
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(1);
        string path = App.sharedSettings.fileStrategy.FullPath();
        // Only a number between separators is replaced: with -2, {"a":1.5,"b":"7"} becomes
        // {"a":-2,"b":"7"}.
        string damaged = Regex.Replace(Json.ToJson(App.sharedSettings), @"(?<=[:\[,])-?[\d.]+(?=[,\]}])", poison);

        game.Restart(whileClosed: () => File.WriteAllBytes(path, new CryptFile().EncryptData(damaged)));
        Scenes.Load(FrontEnd.MenuScene);
        game.PlayFrames(120).Launch(new LaunchData(Launcher.FloodPlains)).Driver.PlaceHeadquarters();

        // Arguments are evaluated from left to right, so game.Turn is read before the turn is
        // played.
        Assert.Equal(game.Turn + 1, game.PlayTurns(1).Turn);
    }
}
