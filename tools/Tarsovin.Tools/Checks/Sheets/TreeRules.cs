/*
 * Rebuilds the initiative trees that games would show and checks the layout of each. Games pairs a
 * name with a filter for every setup, Faults applies the filters to the sheet, and TreeFaults
 * examines the rows that remain. FaultsIn does the same for the maps and governors a scenario
 * allows. Reachable works out what can be unlocked, while Touch and Centre turn cell numbers into
 * positions to tell which cells are neighbours. FreeCells and Neighbours only add advice to the
 * messages.
 */
namespace Tarsovin.Tools;

/// <summary>
/// Checks every tree of initiatives that a game can load: each row must have its own cell, be reachable, and lie beside
/// the initiatives that it requires.
/// </summary>
sealed class TreeRules(RuleSheets sheets)
{
    const int Columns = 11;
    const int FullRows = 5;
    /// <summary>
    /// Five full rows of 11 make 55 cells, and the top row adds 6 for the even columns 0 to 10. The
    /// valid numbers are thus 0 to 60.
    /// </summary>
    const int Cells = 61;

    public IEnumerable<string> Faults()
    {
        var trees = Games().Select(game => (game.Name, Rows: sheets.Initiatives.FindAll(game.Loads))).ToList();
        // The same fault tends to turn up in many games. It is reported once, with the name of the
        // first game that shows it.
        var firstSeen = trees
            .SelectMany(tree => TreeFaults(tree.Rows), (tree, fault) => (fault, tree.Name))
            .DistinctBy(found => found.fault);
        // The second part finds rows that every game filters out. For a match, only rows on the
        // Multiplayer tab are held to this.
        return
        [
            .. firstSeen.Select(found => $"{found.fault} ({found.Name})"),
            .. sheets
                .Initiatives.Except(trees.SelectMany(tree => tree.Rows))
                .Where(row => sheets.Match == null || row.tab_classification == TechVariables.Tab.Multiplayer)
                .Select(row => $"initiative {row.ident}: no game loads it"),
        ];
    }

    /// <summary>The faults of a scenario's tree, on each map and with each governor that it allows.</summary>
    public IEnumerable<string> FaultsIn(Scenario scenario)
    {
        // Supplies the scenario's own map and governor where the player has no choice.
        var given = new LaunchData(scenario);
        return (
            // 0 leaves the choice to the player.
            from map in scenario.overview.scenario_map_selection == 0 ? [.. Launcher.All] : new[] { given.meta }
            from governor in scenario.overview.scenario_governor_selection == 0
                ? [.. Partner.All]
                : new[] { given.partner }
            let launch = new LaunchData(scenario) { meta = map, partner = governor }
            from fault in TreeFaults(sheets.Initiatives.FindAll(row => TechCard.IsOffered(row, launch)))
            select fault
        ).Distinct();
    }

    // Each map with each governor: as a single game, and in a campaign with up to two perks that alter the tree. If
    // these are the sheets of a match, only as a match, which has such perks in co-op.
    IEnumerable<(string Name, Predicate<Tech> Loads)> Games()
    {
        var campaign = new Campaign("", Difficulty.Normal);
        var forcing = sheets.Perks.FindAll(perk =>
            perk.force_enable_initiative.Length + perk.force_disable_initiative.Length > 0
        );
        // Pairing a perk with itself gives the choice of that perk alone, and the order of idents
        // keeps a pair from appearing twice. Perks 3 and 7 give none, 3, 3 with 7, and 7. Looking
        // at the blocks of the first is enough, because PerkRules demands that blocks be mutual.
        List<Perk>[] choices =
        [
            [],
            .. from first in forcing
            from second in forcing
            where first.ident <= second.ident && !first.perk_block.Contains($"{second.ident}")
            select new[] { first, second }.Distinct().ToList(),
        ];

        foreach (var map in Launcher.Everything)
        foreach (var governor in Partner.All)
        {
            string name = $"{map.ident}, {governor.ident}";
            if (sheets.Match is { } match)
            {
                // A versus match gets only the empty choice.
                foreach (var perks in choices.Where(perks => match.isCoop || perks.Count == 0))
                    yield return Game(
                        name,
                        new(map, null, match)
                        {
                            partner = governor,
                            perks = perks,
                            lobbyID = 1, // Makes it a match.
                        }
                    );
                // Skips the single game and the campaign, which do not use a match's sheets.
                continue;
            }
            yield return Game(name, new(map) { partner = governor });
            foreach (var perks in choices)
                yield return Game(
                    string.Join(", ", [name, "campaign", .. perks.Select(perk => $"perk {perk.ident}")]),
                    new(map, campaign) { partner = governor, perks = perks }
                );
        }

        static (string, Predicate<Tech>) Game(string name, LaunchData launch) =>
            (name, row => TechCard.IsOffered(row, launch));
    }

    IEnumerable<string> TreeFaults(List<Tech> tree)
    {
        var reached = Reachable(tree);
        // A lookup gives an empty result for a missing ident. A requirement that this game does
        // not load therefore raises no fault about its place, though it can make the row
        // unreachable.
        var byIdent = tree.ToLookup(row => row.ident);
        var byCell = tree.ToLookup(row => (row.tab_classification, row.grid_location));
        return tree.SelectMany(FaultsOf, (row, fault) => $"initiative {row.ident}: {fault}");

        IEnumerable<string> FaultsOf(Tech row)
        {
            // The Multiplayer tab is a valid place only in the sheets of a match.
            bool hasTab = sheets.Match != null || row.tab_classification != TechVariables.Tab.Multiplayer;
            if (row.grid_location is < 0 or >= Cells || !hasTab)
                yield return "lies off the grid";
            // First always finds something, since the row itself is in the tree. Of the rows in
            // one cell, the first is not reported, only those after it.
            if (byCell[(row.tab_classification, row.grid_location)].First() is var first && first != row)
                yield return $"shares its cell with {first.ident}; {FreeCells(row)}";
            if (!reached.Contains(row.ident))
                yield return "cannot be reached";
            foreach (string ident in row.required_initiatives_and.Concat(row.required_initiatives_or))
                if (byIdent[ident].Any(required => !Touch(row, required)))
                    yield return $"does not sit beside {ident}, but beside {Neighbours(row)}; {FreeCells(row)}";
        }
    }

    /// <summary>
    /// Collects the idents that can be unlocked from nothing: a row opens when all its "and"
    /// requirements are reached and, if it has "or" requirements, at least one of those. Rows that
    /// can only open through each other never get in.
    /// </summary>
    static HashSet<string> Reachable(List<Tech> tree)
    {
        HashSet<string> reached = [];
        bool IsOpen(Tech row) =>
            row.required_initiatives_and.All(reached.Contains)
            && (row.required_initiatives_or.Length == 0 || row.required_initiatives_or.Any(reached.Contains));

        // Repeats until a pass adds nothing; -1 lets the first pass run on the empty set. If B
        // requires A and C requires B, with the rows listed as C, B, A, the passes add A, then B,
        // then C, and the fourth ends the loop.
        for (int before = -1; reached.Count > before; )
        {
            before = reached.Count;
            reached.UnionWith([.. tree.Where(IsOpen).Select(row => row.ident)]);
        }
        return reached;
    }

    /// <summary>
    /// Uses the whole sheet and not just one game's tree, so a cell that is taken in another game
    /// is not suggested.
    /// </summary>
    string FreeCells(Tech row)
    {
        var tab = sheets.Initiatives.FindAll(other => other.tab_classification == row.tab_classification);
        var required = tab.FindAll(other => row.required_initiatives_and.Contains(other.ident));
        int[] free = [.. Enumerable.Range(0, Cells).Except(tab.Select(other => other.grid_location))];
        int[] beside = [.. free.Where(cell => required.All(other => Touch(cell, other.grid_location)))];
        // Without requirements on this tab every free cell would count as beside them, so the
        // plain list is given instead, as it is when no free cell touches them all.
        return beside.Length > 0 && required.Count > 0
            ? $"free beside what it requires: {string.Join(", ", beside)}"
            : $"free on its tab: {string.Join(", ", free)}";
    }

    string Neighbours(Tech tile) =>
        string.Join(", ", sheets.Initiatives.Where(other => Touch(tile, other)).Select(other => other.ident));

    static bool Touch(Tech a, Tech b) =>
        a.tab_classification == b.tab_classification && Touch(a.grid_location, b.grid_location);

    /// <summary>
    /// Neighbours are one cell apart in the same column, or half a cell in the next column. Cell 12
    /// has its centre at (1, 1.5) and touches 1, 23, 11, 13, 22 and 24. Halves are exact as floats,
    /// so the pattern can compare them directly.
    /// </summary>
    static bool Touch(int cell, int other) =>
        Vector2.Abs(Centre(cell) - Centre(other)) is { X: 0, Y: 1 } or { X: 1, Y: 0.5f };

    // Odd columns stand half a cell higher, so the top row has the even ones only.
    static Vector2 Centre(int cell)
    {
        // Cell 57 gives row 5 and remainder 2. In the top row the remainder counts even columns
        // only, so the centre is (4, 5), right above cell 48 at (4, 4).
        var (row, column) = Math.DivRem(cell, Columns);
        return row == FullRows ? new(2 * column, row) : new(column, row + column % 2 / 2f);
    }
}
