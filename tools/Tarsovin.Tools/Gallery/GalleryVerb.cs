using System.CommandLine;

namespace Tarsovin.Tools;

/// <summary>Writes contact sheets to look at.</summary>
static class GalleryVerb
{
    /// <summary>Each writes its files into the folder that it is given.</summary>
    static readonly Action<string>[] Sections =
    [
        PictureGallery.Write,
        ModelGallery.Write,
        WidgetGallery.Write,
        SoundGallery.Write,
    ];

    public static Command Create()
    {
        var folder = new Option<string>("--out") { Description = "The folder to write into.", Required = true };
        var verb = new Command("gallery", "Writes contact sheets to look at.") { folder };
        verb.SetAction(arguments =>
        {
            string into = Directory.CreateDirectory(arguments.GetRequiredValue(folder)).FullName;
            foreach (var write in Sections)
                write(into);
        });
        return verb;
    }
}
