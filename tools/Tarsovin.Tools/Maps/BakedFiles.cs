namespace Tarsovin.Tools;

/// <summary>Where a map's baked files lie in the repository.</summary>
sealed class BakedFiles(string name)
{
    public string Folder => AssetFolder.File(BakedMap.Folder(name));
    public string Layout => Path.Combine(Folder, "layout.gz");
    public string Ground => Path.Combine(Folder, "ground.webp");

    /// <summary>The depth of the flood after a dam has broken. Only a map with a dam has this file.</summary>
    public string Flood => Path.Combine(Folder, "flood.webp");
    public string Preview => Path.Combine(Folder, "preview.webp");
    public string HalfPreview => Path.Combine(Folder, $"preview{Picture.HalfSuffix}.webp");

    /// <summary>The files that every map has.</summary>
    public string[] Required => [Layout, Ground, Preview, HalfPreview, ZoneSheet.FileOf(name)];

    public long Bytes => Required.Append(Flood).Where(File.Exists).Sum(file => new FileInfo(file).Length);
}
