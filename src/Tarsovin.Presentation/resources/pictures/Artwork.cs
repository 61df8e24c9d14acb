namespace vantor.engine;

/// <summary>Serves the pictures that are described in "assets/pictures". None is drawn before it is shown.</summary>
public static class Artwork
{
    /// <summary>The tables of pictures by name, each with what turns an entry into its picture.</summary>
    public static IReadOnlyList<(string name, ArtTable table, Func<ArtEntry, Picture?> paint)> Tables =>
        field ??= [
            ("icons", ArtTable.Load("icons"), entry => IconPainter.Paint(entry.Head)),
            ("scenes", ArtTable.Load("scenes"), ScenePainter.Paint),
            ("portraits", PortraitPainter.People, PortraitPainter.Paint),
            ("emblems", EmblemPainter.Table, EmblemPainter.Paint),
            ("aliases", ArtTable.Load("aliases"), entry => Resources.Find<Picture>(entry.Head.From(0))),
        ];

    public static void Install() => Resources.Provide(Find);

    /// <summary>A portrait would be cropped to a strip in a banner, so a person's own scene stands in for it.</summary>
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

    // An entry's other names lead to its first, so that they share one picture and its pixels.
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
