namespace vantor.ui;

/// <summary>Why the three figures that decide a game have moved, for whoever points at them.</summary>
public static class Reasons
{
    const int ZonesNamed = 4;

    // In points of reputation and in shares of the region's stability
    const float LeastReputation = 0.1f;
    const float LeastStability = 0.0025f;

    public static string Money(WorldSimulation global) =>
        Explain(
            Locale.Text(
                "Money to fund initiatives with. The ring fills until the next budget arrives. The better your Reputation and the more zones are stable, the larger it is."
            ),
            global
                .ledger.LastMonth()
                .Select(change => (Locale.Text(change.english), Signed(change.amount, Dollars(change.amount))))
        );

    public static string Reputation(GameView hud)
    {
        var global = hud.world.simulation;
        string about = Locale.Text("Reputation of your operation. If it falls to zero, you lose.");
        if (global.shownAuthority > 100)
            about += " " + Locale.Text("The pale part of the bar is what you have beyond 100.");
        if (global.peace_complete)
            about += " " + Locale.Text("Since the peace deal, stabilising a zone earns little.");
        return Explain(
            about,
            hud.region.bundles.Select(cause => (cause, change: cause.RecentChange()))
                .Where(it => MathF.Abs(it.change) >= LeastReputation)
                .OrderByDescending(it => MathF.Abs(it.change))
                .Select(it =>
                    (it.cause.NameIn(global).TrimEnd(':'), Signed(it.change, Locale.Number(MathF.Abs(it.change), 1)))
                )
        );
    }

    public static string Stability(WorldController world)
    {
        string about = Locale.Text(
            "How close your zones are to being stable, on average. A zone needs enough Supporters, and no Insurgents. Reach 100% to win."
        );
        if (world.simulation.peace_or_control_victory)
            about += " " + Locale.Text("Now that there is peace, zones also settle by themselves.");
        return Explain(about, StabilityChanges(world));
    }

    /// <summary>The change over the last month, and after it the zones that had the largest part in it.</summary>
    public static IEnumerable<(string name, string change)> StabilityChanges(WorldController world)
    {
        var turns = world.replaySystem.gameturnHistory;
        if (turns.Count == 0)
            return [];
        float[] before = turns[Math.Max(0, turns.Count - Simulator.weeksPerMonth)].stability;
        var zones = world
            .zones.Select(zone =>
                (
                    name: NameWithCause(zone),
                    change: (zone.simulation.stability - before[zone.index]) / world.zones.Length
                )
            )
            .ToList();
        float total = zones.Sum(zone => zone.change);
        return zones
            .Where(zone => MathF.Abs(zone.change) >= LeastStability)
            .OrderByDescending(zone => MathF.Abs(zone.change))
            .Take(ZonesNamed)
            .Prepend((Locale.Text("{region}"), total))
            .Select(zone => (zone.Item1, Signed(zone.Item2, Locale.Percent(MathF.Abs(zone.Item2), 1))));

        // A zone is as stable as the weaker of its support and its security.
        static string NameWithCause(ZoneController zone) =>
            zone.simulation.security_level_perc < zone.simulation.population_support_percentage
                ? $"{zone.DisplayName} ({Locale.Text("Insurgents")})"
                : zone.DisplayName;
    }

    /// <summary>On one line, for a card that has the bar already.</summary>
    public static string StabilitySummary(WorldController world) =>
        StabilityChanges(world).ToList() is [(_, var total), .. var zones]
            ? $"{Locale.Text("Over the last month:")} {string.Join(", ", zones.Take(FrontEnd.IsTouch ? 1 : 2).Select(zone => $"{zone.name} {zone.change}").Prepend(total))}"
            : "";

    static string Explain(string about, IEnumerable<(string name, string change)> changes)
    {
        var rows = changes.Select(it => Locale.Text("{0}: {1}", it.name, it.change)).ToList();
        return rows.Count == 0
            ? about
            : $"{about}\n\n<b>{Locale.Text("Over the last month:")}</b>\n{string.Join('\n', rows)}";
    }

    static string Signed(float change, string amount)
    {
        string sign = change < 0 ? "-" : "+";
        return Locale.CurrentLanguage.rightToLeft ? $"{sign} {amount}" : sign + amount;
    }

    // Poppy farmers and oil are paid for in parts of a dollar.
    static string Dollars(float amount) =>
        MathF.Abs(amount) is var size && size == MathF.Round(size) ? Locale.Money((long)size) : Locale.Money(size, 1);
}
