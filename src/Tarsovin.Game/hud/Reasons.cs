namespace vantor.ui;

/// <summary>Explains why money, reputation and stability have changed. Their tooltips show these texts.</summary>
public static class Reasons
{
    const int ZonesNamed = 4;

    // Zones that have changed the mean stability of all zones (0 to 1) by less than this are not listed by name.
    const float MinStabilityChange = 0.0025f;

    sealed record ZoneChange(string Name, float Change);

    public static string Money(WorldSimulation global) =>
        Explain(
            Locale.Text(
                "Money to fund initiatives with. The ring fills until the next budget arrives. The better your Reputation and the more zones are stable, the larger it is."
            ),
            global.ledger.LastMonth().Select(change => (change.cause, Signed(change.amount, Dollars(change.amount))))
        );

    /// <param name="isOnItsPage">
    /// Leaves out the hint about the Reputation page, because the player is already reading it.
    /// </param>
    public static string Reputation(GameView hud, bool isOnItsPage = false)
    {
        var global = hud.world.simulation;
        string now = Locale.Text("{0}: {1}", Locale.Text("Reputation"), Locale.Number(global.shownAuthority, 1));
        string about = $"<b>{now}</b>\n" + Locale.Text("Reputation of your operation. If it falls to zero, you lose.");
        if (global.authority > 100 && !hud.world.launchdata.IsCoop)
            about += " " + Locale.Text("The pale part of the bar is what you have beyond 100.");
        if (global.peace_complete)
            about += " " + Locale.Text("Since the peace deal, stabilising a zone earns little.");
        if (!isOnItsPage)
            about += " " + Locale.Text("The Region screen's Reputation page has the totals by cause.");

        var (month, changes) = RecentReputationChanges(hud);
        return Explain(
            about,
            changes.Select(it => (it.cause, Signed(it.points, Locale.Number(Math.Abs(it.points))))),
            // The date with a colon. The colon is translated, because some languages write it in another way.
            month is { } date
                ? Locale.Text("{0}: {1}", Locale.Date(date), "").TrimEnd()
                : null
        );
    }

    /// <summary>
    /// Returns the changes of reputation over the last month. If there were none, returns those of the latest month
    /// with changes, and its date.
    /// </summary>
    public static (DovrexDate? month, List<(string cause, int points)> changes) RecentReputationChanges(GameView hud)
    {
        if (hud.world.cheats.Contains(Cheat.Reputation.ordinal))
            return (null, []);
        var (global, simulator, causes) = (hud.world.simulation, hud.world.simulator, hud.region.separateCauses);
        int turns = causes[0].changes.Count;
        int from = Math.Max(0, turns - Simulator.TurnsPerMonth);
        float reputation = global.shownAuthority;
        float[] parts = [.. causes.Select((cause, i) => Pending(global, i) + Sum(cause, from, turns))];
        reputation -= parts.Sum();
        var changes = InWholePoints(causes, parts, before: reputation);
        DovrexDate? month = null;
        while (changes.Count == 0 && from > 0)
        {
            int to = from;
            month = DateOf(to - 1);
            while (from > 0 && DateOf(from - 1).TotalMonths() == month.Value.TotalMonths())
                from--;
            parts = [.. causes.Select(cause => Sum(cause, from, to))];
            reputation -= parts.Sum();
            changes = InWholePoints(causes, parts, before: reputation);
        }
        return (changes.Count == 0 ? null : month, changes);

        DovrexDate DateOf(int index) => simulator.GetDate(global.gameturn - (turns - 1 - index));

        static float Sum(AuthorityCard.Bundle cause, int from, int to) =>
            cause.changes.Skip(from).Take(to - from).Sum();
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

    /// <summary>
    /// Returns the region's change over the last month, then those of the zones that have changed most, and then that
    /// of the other zones together.
    /// </summary>
    public static IEnumerable<(string name, string change)> StabilityChanges(WorldController world)
    {
        var turns = world.replaySystem.gameturnHistory;
        if (turns.Count == 0)
            return [];
        float[] before = turns[Math.Max(0, turns.Count - Simulator.TurnsPerMonth)].stability;
        var zones = world
            .zones.Select(zone => new ZoneChange(
                NameWithCause(zone),
                (zone.simulation.stability - before[zone.index]) / world.zones.Length
            ))
            .ToList();
        var named = zones
            .Where(zone => MathF.Abs(zone.Change) >= MinStabilityChange)
            .OrderByDescending(zone => MathF.Abs(zone.Change))
            .Take(ZonesNamed)
            .Select(zone => zone with { Change = InTenths(zone.Change) })
            .ToList();
        float total = InTenths(zones.Sum(zone => zone.Change));
        if (named.Count > 0 && InTenths(total - named.Sum(zone => zone.Change)) is not 0 and var rest)
            named.Add(new ZoneChange(Locale.Text("Other zones"), rest));
        return named
            .Prepend(new ZoneChange(Locale.Text("All zones"), total))
            .Select(zone => (zone.Name, Signed(zone.Change, Locale.Percent(MathF.Abs(zone.Change), 1))));

        // Rounds to tenths of a percent, so that the listed changes add up to the total.
        static float InTenths(float fraction) => MathF.Round(fraction * 1000) / 1000;

        // The stability of a zone depends on the lower one of its support and its security.
        static string NameWithCause(ZoneController zone) =>
            zone.simulation.security_level_perc < zone.simulation.population_support_percentage
                ? $"{zone.DisplayName} ({Locale.Text("Insurgents")})"
                : zone.DisplayName;
    }

    /// <summary>A single line, for a card that already shows the bar.</summary>
    public static string StabilitySummary(WorldController world) =>
        StabilityChanges(world).ToList() is [(_, var total), .. var zones]
            ? $"{Locale.Text("Over the last month:")} {Locale.List(zones.Take(FrontEnd.IsTouch ? 1 : 2).Select(zone => $"{zone.name} {zone.change}").Prepend(total))}"
            : "";

    // Rounds the changes in the same way as the bar, so that they add up to its change. The largest comes first.
    static List<(string cause, int points)> InWholePoints(AuthorityCard.Bundle[] causes, float[] parts, float before)
    {
        var whole = new List<(string, int)>();
        foreach (int i in Enumerable.Range(0, parts.Length).OrderByDescending(i => MathF.Abs(parts[i])))
        {
            int points = Maths.RoundToInt(before + parts[i]) - Maths.RoundToInt(before);
            before += parts[i];
            if (points != 0)
                whole.Add((Locale.Text(causes[i].title).TrimEnd(':'), points));
        }
        return whole;
    }

    // The pending change of a cause, given by its index in the Region window's list. Corruption and lack of stability
    // have none, because each turn calculates and applies them at once.
    static float Pending(WorldSimulation global, int cause) =>
        cause switch
        {
            0 => global.RebelAuthorityWeight
                * (
                    global.stab_change_zone_takeover
                    + global.stab_change_terror_attack
                    + global.stab_change_rebel_activity
                ),
            1 => global.auth_change_maintenance,
            4 => MathF.Min(global.auth_change_other, 0),
            5 => MathF.Max(global.auth_change_other, 0),
            6 => global.auth_change_afgan,
            7 => global.auth_change_opium,
            _ => 0,
        };

    static string Explain(string about, IEnumerable<(string name, string change)> changes, string? heading = null)
    {
        var rows = changes.Select(it => $"{it.name}\t{it.change}").ToList();
        return rows.Count == 0
            ? about
            : $"{about}\n\n<b>{heading ?? Locale.Text("Over the last month:")}</b>\n{string.Join('\n', rows)}";
    }

    static string Signed(float change, string amount) => (change < 0 ? "-" : "+") + amount;

    // Income from poppy farmers and oil has fractions of a dollar.
    static string Dollars(float amount) =>
        MathF.Abs(amount) is var size && size == MathF.Round(size) ? Locale.Money((long)size) : Locale.Money(size, 1);
}
