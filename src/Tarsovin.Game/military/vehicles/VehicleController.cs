namespace vantor.game;

/// <summary>A pool with a fixed number of copies of a template. A copy is free while its node is inactive.</summary>
public class VehicleController<T>
    where T : Component
{
    public readonly T[] pool = [];
    public readonly Node root;

    /// <summary>Whether to search the whole pool if the next copy is in use.</summary>
    public readonly bool smartSearch;
    public int head;

    public VehicleController(int poolAmount, string templatePath, bool smartSearch, string rootName)
    {
        this.smartSearch = smartSearch;
        root = Scenes.Add(new Node(rootName));
        string name = Path.GetFileName(templatePath);
        if (!Templates.Has(templatePath))
        {
            Log.Warning("Unable to load prefab {0} in VehicleController", name);
            return;
        }

        pool = new T[poolAmount];
        for (int i = 0; i < poolAmount; i++)
        {
            pool[i] = Templates.Require<T>(templatePath, root);
            pool[i].Node.Name = $"{name} - {i}";
        }
    }

    public T? Get()
    {
        if (pool.ElementAtOrDefault(head) is not { Node.Active: false } next)
            return smartSearch ? Array.Find(pool, copy => !copy.Node.Active) : null;
        head = (head + 1) % pool.Length;
        return next;
    }
}
