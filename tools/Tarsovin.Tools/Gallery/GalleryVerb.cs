/*
 * Builds the gallery command, which runs a table of section writers one after another into a
 * single folder. The keys of the table are both the words that --only accepts and the default when
 * it is left out, so a new section needs just an entry there.
 */
using System.CommandLine;

namespace Tarsovin.Tools;

/// <summary>Writes contact sheets to look at.</summary>
static class GalleryVerb
{
    /// <summary>Each writes its files into the folder that it is given.</summary>
    static readonly Dictionary<string, Action<string>> Sections = new()
    {
        ["pictures"] = PictureGallery.Write,
        ["models"] = ModelGallery.Write,
        ["widgets"] = WidgetGallery.Write,
        ["sounds"] = SoundGallery.Write,
    };

    public static Command Create()
    {
        var folder = new Option<string>("--out") { Description = "The folder to write into.", Required = true };
        var only = new Option<string[]>("--only")
        {
            Description = "Only these sections.",
            AllowMultipleArgumentsPerToken = true,
        };
        only.AcceptOnlyFromAmong([.. Sections.Keys]);
        var verb = new Command("gallery", "Writes contact sheets to look at.") { folder, only };
        verb.SetAction(arguments =>
        {
            string into = Directory.CreateDirectory(arguments.GetRequiredValue(folder)).FullName;
            // Null and an empty array both fail the pattern, so either way every section is
            // written.
            var wanted = arguments.GetValue(only) is { Length: > 0 } named ? named : [.. Sections.Keys];
            foreach (string section in wanted)
                Sections[section](into);
        });
        return verb;
    }
}
