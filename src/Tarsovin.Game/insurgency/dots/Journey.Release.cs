namespace vantor.game;

public partial class Journey
{
    /// <summary>
    /// The people of one dot, counted as present in the zone with this index while the game is saved.
    /// </summary>
    public readonly record struct ReleaseBundle(int zone, int num_persons);

    ReleaseBundle[]? releasebundles;

    /// <summary>
    /// Ends the journey. Every dot is counted in the destination zone at once, and still walks there, in a straight line.
    /// </summary>
    public void Release() => Release(to);

    public void Release(ZoneController dropzone)
    {
        if (dots == null)
        {
            Log.Verbose("Releasing an already released journey with drop zone {0}. Release ignored.", dropzone);
            return;
        }
        foreach (var dot in dots)
            Settle(dot, dropzone, $"{debugid}] Release({dropzone})");
        End();
    }

    /// <summary>
    /// Removes one dot from the journey. It is then present in its current zone, unless it is about to be killed.
    /// </summary>
    public void Release(Dot dot, bool forKilling)
    {
        if (dots == null || !dots.Remove(dot))
        {
            Log.Warning("Tried to release a dot which was not in the journey. Release cancelled.");
            return;
        }

        if (!forKilling)
            dot.zone.dotInfo.Admit(dot);
        Uncount(dot, $"Release specific dot, for killing: {forKilling}");
        if (dot.zone == to)
        {
            dots_arrived--;
            Utils.EnsureIsPositive(ref dots_arrived, "Single dot release, dots_arrived.");
        }
        dot.newjourney = null;
        dot.Route(null);
        if (!claimed && dots.Count == 0)
            Release();
    }

    public void ReleaseWhereTheyAre()
    {
        Log.Debug("ReleaseWhereTheyAre() - with {0} people", NumPersons());
        if (dots == null)
        {
            Log.Verbose("Releasing an already released journey with ReleaseWhereTheyAre. Release ignored.");
            return;
        }
        foreach (var dot in dots)
        {
            if (dot.zone.dotInfo.dots[poptype].Contains(dot))
                Log.Torwick("this is dubious. Dot is already in zone. About to add it again. Causing issues.");
            Settle(dot, dot.zone, $"{debugid}] ReleaseWhereTheyAre({dot.zone})");
        }
        End();
    }

    /// <summary>
    /// Counts the travellers as present in their current zones while the game is saved. <see cref="Unrelease"/> undoes
    /// it.
    /// </summary>
    public void ReleaseButDontDrop()
    {
        Log.Debug("ReleaseButDontDrop() - with {0} people", NumPersons());
        if (releasebundles != null)
        {
            Log.Warning(
                "ReleaseButDontDrop has been called but releasebundles already exist! This is very wrong Unrealse being called before contunuing"
            );
            Unrelease();
        }
        if (dots == null)
        {
            Log.Verbose("ReleaseButDontDrop an already released/deleted journey. ReleaseButDontDrop ignored.");
            return;
        }

        releasebundles = [.. dots.Select(dot => new ReleaseBundle(dot.zone.index, dot.num_persons))];
        foreach (var bundle in releasebundles)
            dotsystem.perzone[bundle.zone].num_rebels[poptype] += bundle.num_persons;
    }

    public void Unrelease()
    {
        if (dots == null)
        {
            Log.Verbose("Unrelease an already released/deleted  journey. Unrelease ignored.");
            return;
        }
        if (releasebundles == null)
        {
            Log.Debug(
                "Unrelease called when they're no releasebundles to be released!, ReleaseButDontDrop must be called in order for this to function as expected"
            );
            return;
        }

        Log.Debug("Unrelease() - with {0} people", NumPersons());
        if (releasebundles.Length != dots.Count)
            Log.Warning("releasebundles and dots size inconsistent, this is bad!");
        foreach (var bundle in releasebundles.Take(dots.Count))
        {
            int[] present = dotsystem.perzone[bundle.zone].num_rebels;
            present[poptype] = Math.Max(0, present[poptype] - bundle.num_persons);
        }
        releasebundles = null;
    }

    void Settle(Dot dot, ZoneController home, string reason)
    {
        Uncount(dot, reason);
        dot.newjourney = null;
        dot.MoveTo(home, moveToCenter: false);
        home.dotInfo.Admit(dot);
    }

    void End()
    {
        dots = null;
        dots_arrived = 0;
    }
}
