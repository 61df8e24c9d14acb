/*
 * Turns the text of a map into a MapSource, or stops with a fault that names the line. Read splits
 * the text into words, hashes them and passes each line that has words to ReadStatement, which
 * picks a case by the first word and the number of words and stores the result in the map. The
 * parsers it calls throw a FormatException without knowing the line; Read catches it and adds the
 * line number and subject. Zones are sorted and the map as a whole is checked only after the last
 * line, so a road may stand before its zones.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>Reads a map's source: one statement a line, with # starting a comment.</summary>
public static class MapSourceReader
{
    public static MapSource Read(string name, string text)
    {
        string[][] lines = [.. text.Split('\n').Select(Words)];
        // The digest covers the words alone, so comments, spacing and line breaks do not change
        // it: "seed 7 # first" and "seed    7" hash alike. Reordering statements does change it.
        byte[] digest = SHA256.HashData(Encoding.UTF8.GetBytes(string.Join(' ', lines.SelectMany(words => words))));
        var map = new MapSource(name, Convert.ToHexString(digest));
        foreach (var (index, words) in lines.Index())
        {
            try
            {
                // Blank lines and pure comments have no words. Skipping them also guarantees that
                // words[0] exists in the catch block.
                if (words.Length > 0)
                    ReadStatement(map, words);
            }
            catch (FormatException problem)
            {
                string subject = words is ["zone", var ident, ..] ? $"zone {ident}" : words[0];
                throw map.Fault($"line {index + 1}, {subject}: {problem.Message}");
            }
        }
        // Puts idents that differ only in case next to each other, which the duplicate check in
        // Validate relies on. It also settles the zones' indices, so it has to come first.
        map.Zones.Sort((a, b) => StringComparer.OrdinalIgnoreCase.Compare(a.Ident, b.Ident));
        Validate(map);
        return map;
    }

    /// <summary>
    /// Cuts the line at the first #, even one within quotes, and then takes each quoted stretch or
    /// run of non-space characters as a word. The quotes themselves are dropped, and so is the
    /// carriage return of a Windows line ending, because it counts as space.
    /// </summary>
    static string[] Words(string line) =>
        [.. Regex.Matches(line.Split('#')[0], "\"[^\"]*\"|\\S+").Select(word => word.Value.Trim('"'))];

    static void ReadStatement(MapSource map, string[] words)
    {
        switch (words)
        {
            case ["climate", var climate]:
                map.Climate = Climate.Named(climate) ?? throw new FormatException($"'{climate}' is not a climate");
                break;
            case ["seed", var seed]:
                // Number reads a float and the cast drops its fraction, so 7.9 becomes 7.
                map.Seed = (int)Number(seed);
                break;
            case ["people", var people]:
                map.People = (int)Number(people);
                break;
            case ["zone", var ident, var name, var site, var kind, .. var rest]:
                map.Zones.Add(Zone(ident, name, Point(site), Word<BakedZoneKind>(kind), rest));
                break;
            // The two discards demand at least two points, the first of which is words[3].
            case ["ridge" or "wall", var height, var width, _, _, ..]:
                map.Ridges.Add(new(Number(height), Number(width), [.. words[3..].Select(Point)], words[0] == "wall"));
                break;
            case ["river" or "lake" or "reservoir", _, _, ..]:
                map.Waters.Add(Water(Word<WaterKind>(words[0]), words[1..]));
                break;
            case ["volcano" or "saltpan" or "oilseep", var position, var radius]:
                map.Landmarks.Add(new(Word<LandmarkKind>(words[0]), Point(position), Number(radius)));
                break;
            case ["tarmac" or "road" or "trail", _, _, ..]:
                map.Roads.Add(Road(Word<BakedRoadKind>(words[0]), words[1..]));
                break;
            default:
                throw new FormatException("not a statement, or the wrong number of words for it");
        }
    }

    /// <summary>
    /// Takes the optional words in any order; a repeated "threat=" or "crowding=" replaces the
    /// earlier one. Without "threat=" the zone's kind decides.
    /// </summary>
    static ZoneSite Zone(string ident, string name, Vector2 site, BakedZoneKind kind, string[] words)
    {
        var tags = new List<string>();
        float crowding = 1;
        float threat = kind switch
        {
            BakedZoneKind.Urban => 0.5f,
            BakedZoneKind.Rural => 0.8f,
            _ => 1.3f,
        };
        foreach (string word in words)
        {
            if (word.Split('=') is ["threat", var pull])
                threat = Number(pull);
            else if (word.Split('=') is ["crowding", var factor])
                crowding = Number(factor);
            else if (ZoneTags.Bases.Contains(word) || ZoneTags.Extras.Contains(word))
                tags.Add(word);
            else
                throw new FormatException($"'{word}' is not a tag");
        }
        // Counts words, not different tags, so the same base given twice fails too.
        if (tags.Count(ZoneTags.Bases.Contains) != 1)
            throw new FormatException($"needs exactly one of {string.Join(", ", ZoneTags.Bases)}");
        if (threat is < 0 or > 3 || crowding <= 0)
            throw new FormatException("threat runs from 0 to 3, and crowding is above 0");
        if (kind == BakedZoneKind.Urban)
            tags.Add(ZoneTags.Urban);
        return new ZoneSite(ident, name, site, kind, [.. tags], threat, crowding);
    }

    static Watercourse Water(WaterKind kind, string[] words)
    {
        var widths = new List<float>();
        foreach (string word in words)
        {
            // A point without a width takes over the one before it: "1,2:5 3,4 5,6:8" gives the
            // widths 5, 5 and 8. That keeps one width for each point, at the same index.
            if (word.Split(':') is [_, var width])
                widths.Add(Number(width));
            else
                widths.Add(widths.Count > 0 ? widths[^1] : throw new FormatException("the first point needs a width"));
        }
        return new Watercourse(kind, [.. words.Select(word => Point(word.Split(':')[0]))], [.. widths]);
    }

    /// <summary>
    /// Only the first and last words can be points, told from zone idents by their comma: "1,2
    /// north south" gives a start, two zones and no end. ReadStatement passes at least two words; a
    /// single point would make the range below run backwards and throw.
    /// </summary>
    static RoadLine Road(BakedRoadKind kind, string[] words)
    {
        Vector2? from = words[0].Contains(',') ? Point(words[0]) : null;
        Vector2? to = words[^1].Contains(',') ? Point(words[^1]) : null;
        string[] zones = words[(from == null ? 0 : 1)..^(to == null ? 0 : 1)];
        return zones.Length > 0 ? new RoadLine(kind, zones, from, to) : throw new FormatException("names no zone");
    }

    static void Validate(MapSource map)
    {
        if (map.Zones.Count < 2 || map.People <= 0)
            throw map.Fault("needs its people and at least two zones");
        // Comparing neighbours is enough, because Read has sorted the zones by the same
        // comparison.
        for (int zone = 1; zone < map.Zones.Count; zone++)
            if (string.Equals(map.Zones[zone].Ident, map.Zones[zone - 1].Ident, StringComparison.OrdinalIgnoreCase))
                throw map.Fault(zone, "is listed twice");
        foreach (string ident in map.Roads.SelectMany(road => road.Zones))
            if (map.IndexOf(ident) < 0)
                throw map.Fault($"a road runs through zone {ident}, which is not listed");
        if (map.Zones.Count(zone => zone.Has(ZoneTags.Project)) != 1)
            throw map.Fault($"needs exactly one zone tagged {ZoneTags.Project}");
    }

    /// <summary>
    /// Reads a decimal point whatever the machine's culture. TryParse accepts NaN and turns 1e99
    /// into infinity, so IsFinite has to refuse them; the range checks in Zone would let NaN
    /// through.
    /// </summary>
    static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : throw new FormatException($"'{word}' is not a number");

    static Vector2 Point(string word) =>
        word.Split(',') is [var x, var y]
            ? new(Number(x), Number(y))
            : throw new FormatException($"'{word}' is not a point");

    /// <summary>
    /// TryParse also accepts numerals, so IsDefined is needed to refuse a number that no member
    /// has. Ignoring case lets a lower-case keyword such as "river" double as the name of its enum
    /// member.
    /// </summary>
    static T Word<T>(string word)
        where T : struct, Enum =>
        Enum.TryParse(word, ignoreCase: true, out T value) && Enum.IsDefined(value)
            ? value
            : throw new FormatException($"'{word}' is not one of {string.Join(", ", Enum.GetNames<T>())}");
}
