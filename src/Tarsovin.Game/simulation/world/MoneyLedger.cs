namespace vantor.game;

/// <summary>
/// Records why the money has changed over the last month. It is not saved, and is empty after loading.
/// </summary>
public sealed class MoneyLedger(WorldSimulation global)
{
    const float Negligible = 0.05f;

    readonly List<(int turn, string cause, float amount)> entries = [];

    /// <summary>The causes that are titles of decisions or events. These are translated already.</summary>
    readonly HashSet<string> titles = [];
    float? lastBalance;

    /// <summary>Records a change that has just been made. The cause is in English.</summary>
    public void Record(string cause, float amount)
    {
        Add(cause, amount);
        lastBalance += amount;
    }

    /// <summary>
    /// Records how much the money has changed since the last record. Decisions and events change it in many places, so
    /// call this before and after each of them.
    /// </summary>
    /// <param name="title">The translated title of the decision or event that has just run.</param>
    public void RecordChangeSinceLast(string? title = null)
    {
        float money = global.dollar_currency;
        if (!string.IsNullOrEmpty(title) && money != lastBalance)
            titles.Add(title);
        Add(string.IsNullOrEmpty(title) ? Locale.T("Decisions and events") : title, money - (lastBalance ?? money));
        lastBalance = money;
    }

    /// <summary>The sum for each cause over the last month, the latest cause first.</summary>
    public IEnumerable<(string cause, float amount)> LastMonth()
    {
        RecordChangeSinceLast();
        return entries
            .FindAll(entry => entry.turn > global.gameturn - Simulator.TurnsPerMonth)
            .AsEnumerable()
            .Reverse()
            .GroupBy(entry => entry.cause, (cause, all) => (NameOf(cause), all.Sum(entry => entry.amount)))
            .Where(change => MathF.Abs(change.Item2) >= Negligible);
    }

    string NameOf(string cause) => titles.Contains(cause) ? cause : Locale.Text(cause);

    void Add(string cause, float amount)
    {
        if (amount == 0)
            return;
        entries.RemoveAll(entry => entry.turn <= global.gameturn - Simulator.TurnsPerMonth);
        entries.Add((global.gameturn, cause, amount));
    }
}
