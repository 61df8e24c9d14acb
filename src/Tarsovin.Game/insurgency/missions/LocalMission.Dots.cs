namespace vantor.game;

public partial class LocalMission
{
    // A journey ends when its last dot arrives, but stays in the list until the mission ends.
    List<Journey> JourneysUnderWay => journeys.FindAll(journey => !journey.ShouldBeDeleted());

    public int NumPersons() => JourneysUnderWay.Sum(journey => journey.NumPersons());

    public int NumDots() => journeys.Sum(journey => journey.NumDots());

    /// <summary>The next zone on the way; null if there is none.</summary>
    public ZoneController? ComputeNextZone()
    {
        if (journeys.Count == 0)
            return null;
        var way = journeys[0].zonesAlongJourney;
        int here = way.IndexOf(zone);
        return here < 0 ? null : way.ElementAtOrDefault(here + 1);
    }

    /// <summary>
    /// Ends all journeys. Travellers are counted in the destination zone at once, and their dots still walk there.
    /// </summary>
    public void DropAllDots() => EndJourneys(journey => journey.Release());

    public void DropAllDots(ZoneController dropzone) => EndJourneys(journey => journey.Release(dropzone));

    public void DropAllDotsWhereTheyAre() => EndJourneys(journey => journey.ReleaseWhereTheyAre());

    public void KillAllDots()
    {
        Log.Debug("burn all dots in {0} journeys", journeys.Count);
        EndJourneys(journey => journey.KillAll());
    }

    /// <summary>
    /// Counts the travellers as present in their current zones while the game is saved. <see cref="UnRelease"/> undoes
    /// it.
    /// </summary>
    public void ReleaseButDontDrop() => JourneysUnderWay.ForEach(journey => journey.ReleaseButDontDrop());

    public void UnRelease() => JourneysUnderWay.ForEach(journey => journey.Unrelease());

    void EndJourneys(Action<Journey> end)
    {
        JourneysUnderWay.ForEach(end);
        journeys.Clear();
    }
}
