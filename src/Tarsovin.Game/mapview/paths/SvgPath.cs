/*
 * Reads path elements from SVG text and splits their data into commands with numbers. ParseFromXml
 * walks the groups below the first svg element and passes each path's data to ParseCommands, whose
 * result ComputePath later draws. Odd characters and numbers in path data are logged and skipped,
 * while malformed XML throws.
 */
using System.Globalization;
using System.Xml;

namespace vantor.engine;

/// <summary>A path element of an SVG drawing. It can be converted to a polyline on the map.</summary>
public partial class SvgPath
{
    /// <summary>
    /// A and a are accepted so that their numbers do not end up in the command before them, but
    /// drawing them only logs a warning.
    /// </summary>
    const string CommandLetters = "AaCcHhLlMmQqSsTtVvZz";
    const string Separators = "\r ,\t\n";

    public class Command(char c)
    {
        /// <summary>The command's letter. A space, which the parser never produces, repeats the previous one.</summary>
        public char c = c;
        /// <summary>
        /// Everything up to the next letter, so one command can hold the numbers of several lines
        /// or curves.
        /// </summary>
        public List<float> numbers = [];
    }

    public string id = "";
    public Command[] commands = [];

    /// <summary>The id of the innermost group that contains the path and has an id.</summary>
    public string layer = "";

    public static List<SvgPath> ParseFromXml(string xmldata)
    {
        var document = new XmlDocument { XmlResolver = null };
        // Ignoring the DTD lets drawings with a DOCTYPE load, which the reader's default setting
        // would reject. Without a resolver, no external resource is fetched.
        var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore, XmlResolver = null };
        using (var reader = XmlReader.Create(new StringReader(xmldata), settings))
            document.Load(reader);

        var paths = new List<SvgPath>();
        // Groups wait in a queue, so the paths of one level come before those of the groups nested
        // in it, which can differ from document order. Without an svg element, the first node is
        // null and the result is empty.
        var pending = new Queue<(XmlNode? first, string layer)>();
        pending.Enqueue((document.GetElementsByTagName("svg", "*").Item(0)?.FirstChild, ""));
        while (pending.TryDequeue(out var level))
        {
            for (var node = level.first; node != null; node = node.NextSibling)
            {
                string? id = node.Attributes?["id"]?.Value;
                if (node.Name == "g")
                    pending.Enqueue((node.FirstChild, id ?? level.layer));
                else if (node.Name == "switch")
                    pending.Enqueue((node.FirstChild, level.layer));
                else if (node.Name != "path")
                    continue;
                else if (node.Attributes?["d"] is { } data)
                    paths.Add(
                        new SvgPath
                        {
                            id = id ?? "",
                            commands = ParseCommands(data.Value.Trim()),
                            layer = level.layer,
                        }
                    );
                else
                    Log.Warning("Parsing SvgPath: 'path' XML node has no 'd' attribute.");
            }
        }
        return paths;
    }

    static Command[] ParseCommands(string data)
    {
        var commands = new List<Command>();
        int at = 0;
        while (at < data.Length)
        {
            char next = data[at];
            // Moves on for every character, so the loop ends even on unknown ones.
            int start = at++;
            if (Separators.Contains(next))
                continue;
            if (CommandLetters.Contains(next))
                commands.Add(new Command(next));
            else if (IsNumeral(next) || next is '-' or '+')
            {
                // A sign is accepted only as the first character, so it also separates numbers:
                // "M10-5" gives M the numbers 10 and -5.
                while (at < data.Length && IsNumeral(data[at]))
                    at++;
                AddNumber(commands, data[start..at]);
            }
            else
                Log.Warning("Parsing SvgPath: unknown character '{0}'", next);
        }
        return [.. commands];
    }

    static bool IsNumeral(char c) => char.IsAsciiDigit(c) || c == '.';

    static void AddNumber(List<Command> commands, string text)
    {
        // A number belongs to the latest command, so one that comes before any letter has no owner
        // and is dropped.
        if (commands.Count == 0)
            Log.Warning(
                "Parsing SvgPath: found a number, but there is no command. SvgPaths must start with a character indicating the command."
            );
        else if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
            commands[^1].numbers.Add(number);
        else
            Log.Warning("Parsing SvgPath: could not parse '{0}' into a float.", text);
    }
}
