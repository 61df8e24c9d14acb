namespace vantor.engine;

/// <summary>
/// Provides the pictures that are drawn by code. Most of them are described in the folder "assets/pictures". They are
/// drawn when they are first shown.
/// </summary>
public static class Artwork
{
    /// <summary>The tables of pictures, each with the function that returns the picture of an entry.</summary>
    public static IReadOnlyList<(string name, ArtTable table, Func<ArtEntry, Picture?> paint)> Tables =>
        field ??= [
            ("icons", ArtTable.Load("icons"), entry => IconPainter.Paint(entry.Head)),
            ("scenes", ArtTable.Load("scenes"), ScenePainter.Paint),
            ("portraits", PortraitPainter.People, PortraitPainter.Paint),
            ("emblems", EmblemPainter.Table, EmblemPainter.Paint),
            ("aliases", ArtTable.Load("aliases"), entry => Resources.Find<Picture>(entry.Head.TextFrom(0))),
        ];

    public static void Install() => Resources.Provide(Find);

    /// <summary>
    /// Returns a picture that fits into a banner. For a portrait, that is the person's scene if there is one, because
    /// the portrait would be cropped to a narrow strip.
    /// </summary>
    public static Picture? AsBanner(Picture? picture) =>
        picture != null
        && PortraitPainter.People[picture.Name] is { } person
        && picture == Resources.Find<Picture>(person.Name)
            ? Resources.Find<Picture>("events/" + person.Name) ?? picture
            : picture;

    static Picture? Find(string path)
    {
        var picture =
            FromTables(path)
            ?? Logo.Find(path)
            ?? ContourSheet.Find(path)
            ?? FlatMapSprites.Find(path)
            ?? DerivedForms.Find(path);
        if (picture is { Name: "" })
            picture.Name = path;
        return picture;
    }

    // If an entry has several names, use the first one, so that they share one picture.
    static Picture? FromTables(string path)
    {
        foreach (var (_, table, paint) in Tables)
            if (table[path] is { } entry)
                return path.Equals(entry.Name, StringComparison.OrdinalIgnoreCase)
                    ? paint(entry)
                    : Resources.Find<Picture>(entry.Name);
        return null;
    }
}
