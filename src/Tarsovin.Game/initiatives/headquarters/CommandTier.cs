namespace vantor.game;

/// <summary>An element of the headquarters. Its children are its stages, of which one is visible.</summary>
public class CommandTier : Component
{
    public Node?[]? tiers;

    /// <summary>Elements with a higher value advance first.</summary>
    public int precedence = 100;

    public int tier { get; private set; }

    public void SetTier(int stage)
    {
        if (tiers?.ElementAtOrDefault(tier) is { } old)
            old.Active = false;
        else
            Log.Warning("An old tier at index {0} is null, or out-of-bounds - cannot disable it.", tier);

        if (tiers?.ElementAtOrDefault(stage) is { } next)
            next.Active = true;
        else
            Log.Warning("A new tier at index {0} is null, or out-of-bounds - cannot enable it.", stage);
        tier = stage;
    }

    protected override void WhenCreated()
    {
        foreach (var (index, stage) in (tiers ?? []).Index())
            stage?.Active = index == tier;
    }
}
