/*
 * Defines the "bake" command, which writes the baked files of one map or of all, and then bakes
 * the sheets. Create parses the argument into a list of names, and Run passes each map to Bake and
 * gathers the faults of maps and sheets into one list. That list decides the exit code, so a rule
 * that a map breaks fails the command although its files have been written.
 */
using System.CommandLine;
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Turns map sources, and the changes to sheets, into the files that the game loads.</summary>
static class BakeVerb
{
    /// <summary>
    /// Stands in the place of a map's name on the command line. Run removes it from the names, so
    /// that only the sheets are baked.
    /// </summary>
    const string SheetsOnly = "sheets";

    public static Command Create()
    {
        var map = new Argument<string?>("map")
        {
            Description = "The map's name; all of them if left out, and none for 'sheets'.",
            Arity = ArgumentArity.ZeroOrOne,
        };
        map.AcceptOnlyFromAmong([.. BakedMap.Names, SheetsOnly]);
        var verb = new Command("bake", "Turns a map's source into its baked data and pictures.") { map };
        // No argument gives every map. "sheets" gives a list with just that word, which leaves no
        // map to bake.
        verb.SetAction(given => Run(given.GetValue(map) is { } name ? [name] : BakedMap.Names));
        return verb;
    }

    static int Run(IEnumerable<string> names)
    {
        using var host = new HeadlessHost();
        App.Boot();
        // The list is filled in order and in full before anything is printed: first the maps, then
        // the sheets. A fault in one map does not keep the next from being baked.
        List<string> faults =
        [
            .. names.Except([SheetsOnly]).SelectMany(Bake),
            .. SheetBaker.All.SelectMany(sheets => sheets.Bake()),
        ];
        faults.ForEach(Console.Error.WriteLine);
        return faults.Count == 0 ? 0 : 1;
    }

    /// <summary>Writes the files even if the map breaks a rule, because the preview helps to find the reason.</summary>
    static List<string> Bake(string name)
    {
        try
        {
            // Nothing is written until the ground and the preview are painted, so a
            // MapSourceException before then leaves the map's earlier files as they were.
            var source = MapSource.Load(name);
            var baker = new MapBaker(source);
            using var ground = GroundPainter.Paint(baker);
            using var preview = PreviewPainter.Paint(baker.Map, ground);

            var files = new BakedFiles(name);
            Directory.CreateDirectory(files.Folder);
            File.WriteAllBytes(files.Layout, BakedMapFile.Write(baker.Map));
            File.WriteAllText(ZoneSheet.FileOf(name), ZoneSheet.Write(source, baker.Map));
            Save(ground, files.Ground, 86);
            // Only a map with a flood gets this file, which is why BakedFiles does not list it
            // among the required ones.
            if (baker.Flood is { } flood)
                using (var depths = FloodPainter.Paint(flood))
                    Save(depths, files.Flood, 90);
            Save(preview, files.Preview, 86);
            // The mipmaps average neighbouring pixels, so fine lines do not flicker out at half
            // the size.
            using var half = preview.Resize(
                new SKSizeI(preview.Width / 2, preview.Height / 2),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            );
            Save(half, files.HalfPreview, 90);
            // Bytes reads the sizes from the disk, so this line has to follow the last Save.
            Console.WriteLine($"{name}: {baker.Map.Zones.Length} zones, {files.Bytes / 1024} KB");
            return [.. MapCheck.FaultsOf(baker.Map)];
        }
        catch (MapSourceException fault)
        {
            // A fault in the source becomes an ordinary entry in the list, and the other maps go
            // on. Other exceptions are not caught here and end the command.
            return [fault.Message];
        }
    }

    static void Save(SKBitmap picture, string path, int quality)
    {
        using var encoded = picture.Encode(SKEncodedImageFormat.Webp, quality);
        File.WriteAllBytes(path, encoded.ToArray());
    }
}
