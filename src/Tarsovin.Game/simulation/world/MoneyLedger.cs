namespace vantor.game;

/// <summary>What has moved the money over the last month. It is not saved, and starts afresh with each load.</summary>
public sealed class MoneyLedger(WorldSimulation global)
{
    const float Negligible = 0.05f;

    readonly List<(int turn, string english, float amount)> entries = [];
    readonly Dictionary<string, float> untold = [];

    /// <summary>The causes that are titles, in the player's language already.</summary>
    readonly HashSet<string> titles = [];
    float? known;

    /// <summary>Books a change that has just been made. The cause is English.</summary>
    public void Note(string cause, float amount)
    {
        Add(cause, amount);
        known += amount;
    }

    /// <summary>Decisions and events change the money in many places, and account for what nothing else does.</summary>
    /// <param name="title">The decision or event that has just had its say, in the player's language.</param>
    public void Settle(string? title = null)
    {
        float money = global.dollar_currency;
        if (!string.IsNullOrEmpty(title) && money != known)
            titles.Add(title);
        Add(string.IsNullOrEmpty(title) ? Locale.T("Decisions and events") : title, money - (known ?? money));
        known = money;
    }

    /// <summary>The sum for each cause over the last month, the latest cause first.</summary>
    public IEnumerable<(string cause, float amount)> LastMonth()
    {
        Settle();
        return entries
            .FindAll(entry => entry.turn > global.gameturn - Simulator.weeksPerMonth)
            .AsEnumerable()
            .Reverse()
            .GroupBy(entry => entry.english, (cause, all) => (NameOf(cause), all.Sum(entry => entry.amount)))
            .Where(change => MathF.Abs(change.Item2) >= Negligible);
    }

    /// <summary>
    /// What each cause has moved the money by since this was last asked, in the player's language. Parts of a dollar
    /// wait until they make a whole one.
    /// </summary>
    public List<(string cause, int dollars)> WhatIsNew()
    {
        Settle();
        var whole = untold
            .Select(change => (change.Key, dollars: (int)change.Value))
            .Where(it => it.dollars != 0)
            .ToList();
        foreach (var (cause, dollars) in whole)
            untold[cause] -= dollars;
        return [.. whole.Select(it => (NameOf(it.Key), it.dollars)).OrderBy(it => it.dollars)];
    }

    string NameOf(string cause) => titles.Contains(cause) ? cause : Locale.Text(cause);

    void Add(string cause, float amount)
    {
        if (amount == 0)
            return;
        untold[cause] = untold.GetValueOrDefault(cause) + amount;
        entries.RemoveAll(entry => entry.turn <= global.gameturn - Simulator.weeksPerMonth);
        entries.Add((global.gameturn, cause, amount));
    }
}
