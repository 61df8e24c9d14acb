namespace vantor.game;

/// <summary>What has moved the money over the last month. It is not saved, and starts afresh with each load.</summary>
public sealed class MoneyLedger(WorldSimulation global)
{
    const float Negligible = 0.05f;

    /// <summary>The cause that needs no telling: the player has just pressed the button.</summary>
    public static readonly string Purchases = Locale.T("Funded Initiatives");

    readonly List<(int turn, string english, float amount)> entries = [];
    readonly Dictionary<string, float> untold = [];
    float? known;

    /// <summary>Books a change that has just been made. The cause is English.</summary>
    public void Note(string cause, float amount)
    {
        Add(cause, amount);
        known += amount;
    }

    /// <summary>Decisions and events change the money in many places, and account for what nothing else does.</summary>
    public void Settle()
    {
        float money = global.dollar_currency;
        Add(Locale.T("Decisions and events"), money - (known ?? money));
        known = money;
    }

    /// <summary>The sum for each cause over the last month, the latest cause first.</summary>
    public IEnumerable<(string english, float amount)> LastMonth()
    {
        Settle();
        return entries
            .FindAll(entry => entry.turn > global.gameturn - Simulator.weeksPerMonth)
            .AsEnumerable()
            .Reverse()
            .GroupBy(entry => entry.english, (cause, all) => (cause, all.Sum(entry => entry.amount)))
            .Where(change => MathF.Abs(change.Item2) >= Negligible);
    }

    /// <summary>The largest cause since this was last asked, or null for a purchase. It is English.</summary>
    public string? WhyItChanged()
    {
        string? cause = untold.OrderByDescending(change => MathF.Abs(change.Value)).FirstOrDefault().Key;
        untold.Clear();
        return cause == Purchases ? null : cause;
    }

    void Add(string cause, float amount)
    {
        if (amount == 0)
            return;
        untold[cause] = untold.GetValueOrDefault(cause) + amount;
        entries.RemoveAll(entry => entry.turn <= global.gameturn - Simulator.weeksPerMonth);
        entries.Add((global.gameturn, cause, amount));
    }
}
