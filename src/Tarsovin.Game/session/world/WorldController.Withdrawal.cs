namespace vantor.game;

// Chooses the unit that leaves when a decision or a gift to the other player removes one.
public partial class WorldController
{
    public T? GetForcedWithdrawableSoldier<T>()
        where T : Soldier => PickPreferringIdle(tokens.GetTokens<T>(soldier => !soldier.isWithdrawing));

    public T? GetForcedWithdrawableSoldier<T>(TechVariables.AttachmentType attachment, WorldController world)
        where T : Soldier
    {
        var candidates = tokens.GetTokens<T>(soldier => !soldier.isWithdrawing && soldier.attachment == attachment);
        if (!launchdata.isMultiplayer)
            return PickPreferringIdle(candidates);

        Prefer(candidates, soldier => !soldier.isFighting);
        Prefer(candidates, soldier => !soldier.isCaveClearing && !soldier.isOpiumClearing);
        Prefer(candidates, soldier => !soldier.boundZone.simulation.zone_rebel_control);
        candidates.RemoveAll(soldier => world.IsWithdrawalPendingIn(soldier.boundZone));
        if (nexus.Exists() && nexus.zone is { } home)
            RemoveCostlier(
                candidates,
                soldier =>
                    TravelToken
                        .ComputeTravelRoute(
                            soldier,
                            world,
                            soldier.boundZone,
                            home,
                            soldier.party,
                            [soldier.attachment]
                        )
                        .turns
            );
        RemoveCostlier(candidates, soldier => soldier.boundZone.simulation.neighbours_with_rebels);
        return PickAny(candidates);
    }

    /// <summary>Returns how many units of this kind already have an open decision about them.</summary>
    public int GetWithdrawCandidateCount<T>(TechVariables.AttachmentType attachment)
        where T : Soldier =>
        gameDecisions.engaged.Count(engaged =>
            engaged.context is T soldier && soldier.GetType() == typeof(T) && soldier.attachment == attachment
        );

    public int GetWithdrawingCount<T>(TechVariables.AttachmentType attachment)
        where T : Soldier =>
        tokens.GetTokens<T>(soldier => soldier.isWithdrawing && soldier.attachment == attachment).Count;

    bool IsWithdrawalPendingIn(ZoneController zone) =>
        gameDecisions.engaged.Any(engaged =>
            engaged.decision.ident == "int_soldier_withdraw" && engaged.zone?.ident == zone.ident
        );

    // The first soldier is always a candidate, so that there is a result even if all of them are fighting.
    static T? PickPreferringIdle<T>(List<T> soldiers)
        where T : Soldier => PickAny(soldiers.Where((soldier, index) => index == 0 || !soldier.isFighting));

    static T? PickAny<T>(IEnumerable<T> candidates)
        where T : class
    {
        var reservoir = new Reservoir<T>();
        foreach (var candidate in candidates)
            reservoir.Consider(candidate);
        return reservoir.Get();
    }

    static void Prefer<T>(List<T> candidates, Predicate<T> isBetter)
    {
        if (candidates.Exists(isBetter))
            candidates.RemoveAll(candidate => !isBetter(candidate));
    }

    /// <summary>
    /// Removes candidates in a single pass from the end of the list. Each one that costs more than the cheapest so far
    /// is removed.
    /// </summary>
    static void RemoveCostlier<T>(List<T> candidates, Func<T, int> costOf)
    {
        if (candidates.Count == 1)
            return;
        int least = int.MaxValue;
        for (int i = candidates.Count - 1; i >= 0; i--)
        {
            int cost = costOf(candidates[i]);
            if (cost > least)
                candidates.RemoveAt(i);
            else
                least = cost;
        }
    }
}
