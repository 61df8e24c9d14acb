namespace vantor.game;

/// <summary>
/// A model of the operation's headquarters. With each initiative, one of its elements advances by a stage.
/// </summary>
public abstract class CommandWorld : Component, Serializable
{
    const int OrderSeed = 582;
    const float FloorPace = 2.2f;

    public required MiniCamera camera;

    /// <summary>The elements, in the order in which they advance.</summary>
    public CommandTier[]? tiers;
    public int progress;
    public float floorProgress;

    /// <summary>The total number of upgrades, minus one.</summary>
    public int maxUpgrades;

    /// <summary>The index of the next element.</summary>
    public int tier;

    /// <summary>The last stage of the elements with the most stages.</summary>
    public int ultimateTier;

    /// <summary>How many of the elements with the most stages are not complete yet.</summary>
    public int ultimateTiers;
    public bool loopedOnce;
    public bool loopedTwice;

    public float NormalisedProgress => (float)progress / Math.Max(1, maxUpgrades);

    /// <summary>Saves the number of upgrades, or loads and returns it.</summary>
    public static int SerializeProgress(Context context, int progress)
    {
        context.Chapter("CommandWorld");
        context.Serialize(ref progress);
        return progress;
    }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        int saved = SerializeProgress(context, progress);
        if (phase == Phase.Saving)
            return;
        Log.Info("Via saved file, applying progress level: {0}", saved);
        Initialise(saved);
    }

    public abstract void FadeFloor(float percentage);

    /// <summary>Finds the elements and applies this number of upgrades. Their order is always the same.</summary>
    public void Initialise(int initProgress)
    {
        var elements = GetAllInChildren<CommandTier>(includeInactive: true);
        Log.Info("Progressing command world to level {0}, found {1} tiers for using.", initProgress, elements.Count);
        var rand = new Rand(OrderSeed);
        tiers = [.. elements.OrderByDescending(element => element.precedence).ThenBy(_ => rand.RandomFloat(0, 1))];
        maxUpgrades = tiers.Sum(element => element.Node.Children.Count - 1) - 1;

        if (initProgress == 0)
        {
            progress = 0;
            FadeFloor(0);
        }
        // Limited, because the number may come from a damaged save.
        int stages = tiers.Sum(element => element.Node.Children.Count);
        for (int done = 0; done < Math.Min(initProgress, stages); done++)
            Improve();
    }

    /// <summary>Advances the next element that is not complete.</summary>
    public virtual void Improve()
    {
        // The first round through the elements finds the largest number of stages, and the second one counts the
        // elements that have as many. Everything is complete when they are.
        if ((loopedTwice && ultimateTiers <= 0) || FindElementInTurn() is not { tiers.Length: var stages } element)
            return;
        if (!loopedOnce)
            ultimateTier = Math.Max(ultimateTier, stages - 1);
        bool hasMostStages = loopedOnce && stages == ultimateTier + 1;
        if (hasMostStages && !loopedTwice)
            ultimateTiers++;

        if (element.tier < stages - 1)
        {
            Upgrade(element);
            Increment();
            return;
        }
        if (hasMostStages)
            ultimateTiers--;
        Increment();
        Improve();
    }

    public void Increment()
    {
        if (++tier < tiers?.Length)
            return;
        tier = 0;
        loopedTwice = loopedOnce;
        loopedOnce = true;
    }

    protected override void WhenCreated()
    {
        if (progress == 0)
            Initialise(0);
        Log.Info("Discovered {0} command screen entities.", tiers?.Length ?? 0);
        Node.Active = false;
    }

    CommandTier? FindElementInTurn()
    {
        if (tiers == null)
            Log.Warning("No tiers are available.");
        else if (tier < 0 || tier >= tiers.Length)
            Log.Warning("Tier index {0}/{1} is out-of-bounds.", tier, tiers.Length);
        else if (tiers[tier].tiers == null)
            Log.Warning("tierLevels.tiers is null.");
        else
            return tiers[tier];
        return null;
    }

    // The paved floor appears gradually after a quarter of the upgrades.
    void Upgrade(CommandTier element)
    {
        element.SetTier(element.tier + 1);
        if (++progress <= maxUpgrades / 4)
            return;
        floorProgress += 1f / Math.Max(1, maxUpgrades) * FloorPace;
        FadeFloor(floorProgress);
    }
}
