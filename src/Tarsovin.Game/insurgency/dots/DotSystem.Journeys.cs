namespace vantor.game;

public partial class DotSystem
{
    public Journey Retreat(ZoneController from, ZoneController to, int amount, int poptype) =>
        Move(from, to, amount, poptype, Journey.Intent.Retreat, considerHexesOutsideZone: false);

    public Journey Advance(ZoneController from, ZoneController to, int amount, int poptype) =>
        Move(from, to, amount, poptype, Journey.Intent.Advance, considerHexesOutsideZone: false);

    /// <summary>
    /// Sends people who are present in a zone to another one. For an amount below 1, returns an empty journey that
    /// never runs.
    /// </summary>
    /// <param name="considerHexesOutsideZone">Whether the route may leave the zones and cross water.</param>
    public Journey Move(
        ZoneController from,
        ZoneController to,
        int amount,
        int poptype,
        Journey.Intent intent,
        bool considerHexesOutsideZone
    )
    {
        if (amount < 1)
        {
            LogEmptyMove(from, to, amount);
            return new Journey(this, poptype, Journey.Intent.Unknown, [], from, to, considerHexesOutsideZone);
        }
        if (Get(from, poptype) < amount)
        {
            Log.Debug("Taking more than there are. Clamping take.");
            amount = Get(from, poptype);
        }

        var dots = TakePopulation(from, perzone[from.index], amount, poptype);
        var journey = new Journey(this, poptype, intent, dots, from, to, considerHexesOutsideZone);
        journeys.AddLast(journey);
        return journey;
    }

    /// <summary>Changes the number of people who travel through a zone. Returns false if it becomes negative.</summary>
    public bool ChangeTraveling(ZoneController zone, int num_persons, int poptype, string debugstr)
    {
        int traveling = perzone[zone.index].traveling[poptype] += num_persons;
        if (traveling < 0)
            Log.Error(
                "Traveling population in '{0}' dropped to {1} when {2}. It is NOT reset to 0.",
                zone,
                traveling,
                debugstr
            );
        return traveling >= 0;
    }

    /// <summary>
    /// Stores the zone from which an advancing or retreating group has entered another one. <see cref="FleeMission"/>
    /// uses this to choose a destination.
    /// </summary>
    public void SetJourneyOrigin(ZoneController zone, ZoneController origin, Journey.Intent intent, int poptype)
    {
        var record = perzone[zone.index];
        if (intent == Journey.Intent.Advance)
        {
            record.lastAdvanceOrigin[poptype] = origin;
            record.lastAdvanceGameTurn[poptype] = Simulator.gameturn;
        }
        else if (intent == Journey.Intent.Retreat)
        {
            record.lastRetreatOrigin[poptype] = origin;
            record.lastRetreatGameTurn[poptype] = Simulator.gameturn;
        }
    }

    static void LogEmptyMove(ZoneController from, ZoneController to, int amount)
    {
        if (amount < 0)
            Log.Error(
                "Moving negative amount of person-dots ({0}) from {1} to {2} this isn't supported. Created a dummy journey",
                amount,
                from,
                to
            );
        else
            Log.Warning(
                "Moving zero person-dots from {1} to {2} this isn't well supported. Created a dummy journey",
                amount,
                from,
                to
            );
    }

    void StepJourneys(WorldSimulation global, WorldController world)
    {
        for (var entry = journeys.First; entry != null; )
        {
            var next = entry.Next;
            if (!entry.Value.ShouldBeDeleted())
                entry.Value.SimulateQ0(global, world);
            if (entry.Value.ShouldBeDeleted())
                journeys.Remove(entry);
            entry = next;
        }
    }
}
