/*
 * Goes through the baked maps by name and yields one line per fault. FaultsOfFiles works in
 * stages: missing files, then a layout that no longer matches its source, and only then the rules,
 * the requirements, the size and the sheets. An early stage returns alone, since later ones would
 * read absent files or judge outdated data. FaultsOf needs just a map in memory, so it can be used
 * without the files.
 */
namespace Tarsovin.Tools;

/// <summary>
/// Checks each baked map against the rules that the game relies on, and against its source and the sheets.
/// </summary>
public sealed class MapCheck : ICheck
{
    const long MaxBytes = 3_000_000;

    public IEnumerable<string> Faults() => BakedMap.Names.SelectMany(FaultsOfFiles);

    /// <summary>Returns the faults in a map's data. Each line starts with the map's name.</summary>
    public static IEnumerable<string> FaultsOf(BakedMap map) =>
        MapRules.Faults(map).Concat(MapRequirements.Faults(map)).Select(fault => $"{map.Name}: {fault}");

    static IEnumerable<string> FaultsOfFiles(string name)
    {
        var files = new BakedFiles(name);
        if (files.Required.Append(MapSource.FileOf(name)).FirstOrDefault(file => !File.Exists(file)) is { } missing)
            return [$"{name}: {Path.GetFileName(missing)} is missing"];
        try
        {
            var source = MapSource.Load(name);
            var map = BakedMapFile.Read(File.ReadAllBytes(files.Layout));
            // The layout stores the hash of the source it was baked from, so any difference means
            // that the source has changed since. A dam map must have its flood file as well.
            if (map.SourceHash != source.Hash || (map.Project.IsDam && !File.Exists(files.Flood)))
                return [$"{name}: it is not what the source gives; bake it again"];
            return FaultsOf(map).Concat(SizeAndSheetFaults(source, map, files).Select(fault => $"{name}: {fault}"));
        }
        catch (MapSourceException fault)
        {
            return [fault.Message];
        }
    }

    static IEnumerable<string> SizeAndSheetFaults(MapSource source, BakedMap map, BakedFiles files)
    {
        if (files.Bytes > MaxBytes)
            yield return $"the baked files take {files.Bytes} bytes, over {MaxBytes}";
        if (File.ReadAllText(ZoneSheet.FileOf(map.Name)).ReplaceLineEndings("\n") != ZoneSheet.Write(source, map))
            yield return "the zone sheet is not what the source gives; bake it again";

        string[] tagRows = File.ReadAllLines(AssetFolder.File("generated/Terrain Values - default.csv"));
        foreach (var (zone, people) in map.Zones.Zip(ZoneSheet.People(source, map)))
        {
            // The upper bound is the smaller of two: with 300,000 people in all it is 60,000, and
            // from 400,000 on it stays at 80,000.
            if (people < 2000 || people > Math.Min(80_000, source.People / 5))
                yield return $"zone {zone.Ident} has {people} people: under 2,000, over 80,000 or over a fifth of all";
            // The closing quote and comma are part of the comparison, so a longer tag that begins
            // with the same letters does not match.
            foreach (string tag in zone.Tags.Where(tag => !tagRows.Any(row => row.StartsWith($"\"{tag}\","))))
                yield return $"zone {zone.Ident} has the tag {tag}, which the tag sheet lacks";
        }
    }
}
