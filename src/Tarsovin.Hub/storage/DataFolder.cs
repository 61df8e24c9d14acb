namespace Tarsovin.Hub;

/// <summary>The hub's folder, claimed for as long as it runs: with two hubs on one, each would have half of the players.</summary>
public sealed class DataFolder : IDisposable
{
    readonly FileStream claim;

    public DataFolder(string root)
    {
        Root = Directory.CreateDirectory(root).FullName;
        string file = Path.Combine(Root, "hub.lock");
        try
        {
            claim = new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException) when (File.Exists(file))
        {
            throw new IOException($"A hub is using {Root}. Stop it first.");
        }
    }

    public string Root { get; }

    /// <summary>Makes the folder if need be, and drops what uploads left there when a hub was killed.</summary>
    public string Prepare(string name)
    {
        string folder = Directory.CreateDirectory(Path.Combine(Root, name)).FullName;
        foreach (string leftover in Directory.GetFiles(folder, "*.tmp"))
            File.Delete(leftover);
        return folder;
    }

    public void Dispose() => claim.Dispose();
}
