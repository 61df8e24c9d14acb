/*
 * Defines the command that prints two tables, one for effects and one for music. The effects' rows
 * join measurements of the clips with tallies from games that a child process plays, matched by
 * the clip's name. The music's rows come from the clips alone. The action boots the app inside a
 * headless host before it reads the sound library.
 */
using System.CommandLine;
using System.Diagnostics;

namespace Tarsovin.Tools;

/// <summary>Prints the loudness of each sound, and how often it plays in nine whole games.</summary>
static class SoundsVerb
{
    // The length of a turn at the normal speed.
    const float SecondsPerTurn = 1.1f;

    public static Command Create()
    {
        var verb = new Command("sounds", "Measures every sound, and counts how often each plays in nine games.");
        verb.SetAction(_ =>
        {
            using var host = new HeadlessHost();
            App.Boot();
            PrintEffects([.. SoundLibrary.All.Where(clip => !SoundMeasures.IsMusic(clip))]);
            PrintMusic([.. SoundLibrary.All.Where(SoundMeasures.IsMusic)]);
        });
        return verb;
    }

    static void PrintEffects(SoundClip[] effects)
    {
        var games = PlayNineGames();
        // Hours of play at the normal speed, not the time that the child process took: 36,000
        // turns make 11 hours.
        float hours = games.Sum(game => game.Turns) * SecondsPerTurn / 3600;
        var tallies = games.SelectMany(game => game.Sounds ?? throw new InvalidDataException("Nothing was counted."));
        var bySound = tallies.ToLookup(it => it.Key, it => it.Value);
        var nearest = SoundMeasures.Nearest(effects);

        Console.WriteLine("An hour  Dropped  Seconds  Over the music  Most like, in median distances");
        // A sound that no game played has no entries in the lookup, so its sum stays the default
        // tally and it still gets a row, at the end.
        foreach (
            var (clip, tally) in effects
                .Select(clip => (clip, bySound[clip.Name].Aggregate(default(SoundTally), (sum, game) => sum + game)))
                .OrderByDescending(it => it.Item2.Played)
        )
        {
            float gain = tally.Played > 0 ? tally.Gain : SoundCalls.GainOf(clip.Name);
            // Gains are factors and loudness is in decibels, so the product is converted before it
            // is added: a total gain of 0.5 lowers the loudness by about 6 dB.
            float loudness = SoundMeasures.LoudnessOf(clip, clip.Samples) + 20 * MathF.Log10(clip.Gain * gain);
            float over = loudness - Loudness.MusicTarget;
            var (like, distance) = nearest[clip];
            Console.WriteLine(
                $"{tally.Played / hours, 7:0}  {tally.Dropped, 7}  {clip.Length, 7:0.0}  {over, 11:+0.0;-0.0} dB  "
                    + $"{NameOf(clip)}: {distance:0.00} {NameOf(like)}"
            );
        }
    }

    static void PrintMusic(SoundClip[] pieces)
    {
        var nearest = SoundMeasures.Nearest(pieces);
        Console.WriteLine("\nSeconds     LUFS  Step at seam  Most like, in median distances");
        foreach (var piece in pieces)
        {
            // Runs 8 seconds into the repetition, because the step at the seam compares those
            // seconds with the 8 before them.
            var rendered = SoundMeasures.Render(piece);
            var (like, distance) = nearest[piece];
            Console.WriteLine(
                $"{piece.Length, 7:0}  {SoundMeasures.LoudnessOf(piece, rendered), 7:0.0}  "
                    + $"{SoundMeasures.LevelStepAtSeam(piece, rendered), 9:+0.0;-0.0} dB  "
                    + $"{NameOf(piece)}: {distance:0.00} {NameOf(like)}"
            );
        }
    }

    static string NameOf(SoundClip clip) => Path.GetFileName(clip.Name);

    static List<GameReport> PlayNineGames()
    {
        string[] arguments = [typeof(SoundsVerb).Assembly.Location, "autoplay", "--map=all", "--sounds"];
        using var games =
            Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })
            ?? throw new InvalidOperationException("No game started.");
        // Reads until the child closes its output, so this waits for all the games. Each line must
        // be one JSON report, and the empty piece after the last line break is dropped.
        var reports = games.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return [.. reports.Select(GameReport.FromJson)];
    }
}
