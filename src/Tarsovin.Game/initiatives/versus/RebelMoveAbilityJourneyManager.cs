namespace vantor.game;

/// <summary>Moves the insurgents as the opponent has ordered, and reports when they have arrived or died.</summary>
public class RebelMoveAbilityJourneyManager
{
    /// <summary>Newest first.</summary>
    public readonly List<Journey> activeJourneys = [];

    public void CreateRebelAttackJourney(
        WorldController world,
        ZoneController from,
        ZoneController to,
        int numberToSend
    )
    {
        int fighters = Math.Min(numberToSend, from.local.rebel_rebel);
        activeJourneys.Insert(
            0,
            world.dotsystem.Move(
                from,
                to,
                fighters,
                DotSystem.rebel_pop,
                Journey.Intent.Advance,
                considerHexesOutsideZone: false
            )
        );
    }

    public void CheckJourneys(MultiplayerInteractor interactor) =>
        CheckJourneys(interactor.SendRebelMoveFinished, interactor.SendRebelMoveAllowed);

    /// <summary>
    /// Reports the journeys that have ended. Their origin can be used again unless a newer journey from it is running.
    /// </summary>
    internal void CheckJourneys(Action<int, int> reportFinished, Action<int> reportAllowed)
    {
        if (activeJourneys.Count == 0)
            return;

        Dictionary<int, bool> isFree = [];
        for (int i = activeJourneys.Count - 1; i >= 0; i--)
        {
            var journey = activeJourneys[i];
            var path = journey.zonesAlongJourney;
            int origin = (path.FirstOrDefault() ?? journey.from).index;
            if (journey.NumDots() > 0)
            {
                if (path.Count > 0 && isFree.ContainsKey(origin))
                    isFree[origin] = false;
                continue;
            }

            isFree.TryAdd(origin, true);
            if (path.Count > 0)
                reportFinished(origin, path[^1].index);
            else
                Log.Error("Journey had no zones on its path");
            activeJourneys.RemoveAt(i);
        }

        foreach (var (origin, free) in isFree)
            if (free)
                reportAllowed(origin);
    }
}
