/*
 * Removes travellers by death: a number from the whole group, some from one dot, or everyone. Each
 * way must lower the travelling count of the zone where the dot is counted, through Deduct or
 * Uncount, along with the loss of people. Kill(int) and KillAll report the losses to the dot
 * system themselves.
 */
namespace vantor.game;

public partial class Journey
{
    /// <summary>
    /// Kills people, starting with the last dot. Returns false and kills nobody if nobody would be left.
    /// </summary>
    public bool Kill(int toRemove)
    {
        // Equality is refused too: of 10 people, 9 can be killed here, but killing all 10 takes
        // KillAll.
        if (toRemove >= NumPersons() || dots == null)
            return false;

        int remaining = toRemove;
        // Going backwards lets RemoveAt drop a dot without shifting those still to be visited.
        // With dots of 5, 4 and 3, killing 5 removes the last dot and takes 2 from the middle one.
        for (int i = dots.Count - 1; i >= 0 && remaining > 0; i--)
        {
            var dot = dots[i];
            int victims = Math.Min(dot.num_persons, remaining);
            if (victims == dot.num_persons)
            {
                dot.DissipateAndDestroyAnimated();
                dot.newjourney = null;
                dots.RemoveAt(i);
            }
            dot.num_persons -= victims;
            Utils.EnsureIsPositive(ref dot.num_persons, "dot.num_persons");
            // The number is passed explicitly because num_persons has already been lowered.
            Deduct(dot, victims, $"Killing {toRemove} dots");
            remaining -= victims;
        }

        dotsystem.PersonsGotKilled(toRemove - remaining, poptype);
        if (remaining > 0)
            Log.Warning(
                "Tried to remove {0} persons from a journey, but failed. {1} persons were not removed. The journey has {2} persons left.",
                toRemove,
                remaining,
                NumPersons()
            );
        return true;
    }

    /// <summary>Kills people of one dot. The caller must record the losses.</summary>
    public void Kill(Dot dot, int toKill)
    {
        if (toKill > dot.num_persons)
            Log.Warning(
                "Tried to kill {0} persons in dot, when the dot only has {1} persons.",
                toKill,
                dot.num_persons
            );
        if (toKill >= dot.num_persons)
        {
            Log.Info(
                "Releasing a dot with {0} persons in {1}, with intent to remove all persons from the dot.",
                dot.num_persons,
                dot.zone
            );
            // Release takes the whole dot off the travelling count without admitting it to a zone,
            // and ends an unclaimed journey if this was its last dot.
            Release(dot, forKilling: true);
            dot.DissipateAndDestroyAnimated();
            return;
        }

        Log.Info("Removing {0} persons from a dot in {1}", toKill, dot.zone);
        dot.num_persons -= toKill;
        if (claimed)
            Log.Warning("Trying to remove persons from a dot that's claimed. This behaviour is not well tested. ");
        if (!claimed || dot.zone != to)
            Deduct(dot, toKill, claimed ? "Kill specific CLAIMED dot" : "Kill specific dot");
        Log.Debug("Change Traveling... with {0} in {1}", -toKill, dot.zone);
    }

    public void KillAll()
    {
        if (dots == null)
            return;
        foreach (var dot in dots)
        {
            dot.DissipateAndDestroyAnimated();
            dot.newjourney = null;
            Uncount(dot, "killing all dots");
        }
        // This has to come before dots is cleared, as NumPersons returns 0 for a journey that is
        // over.
        dotsystem.PersonsGotKilled(NumPersons(), poptype);
        Log.Info("{0} dots with {1} rebels got destroyed without a trace.", dots.Count, NumPersons());
        dots = null;
    }
}
