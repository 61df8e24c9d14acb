using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

public partial class ZoneController
{
    bool IsGovernmentBase => local.has_fort || local.has_militairy_hq || local.has_vip || local.has_expert;
    bool HasSoldiers => local.num_soldiers > 0;

    /// <summary>Whether soldiers are here or on their way here. Those that are going home do not count.</summary>
    internal bool IsTaken => tokens.HasToken<Soldier>(soldier => !soldier.isWithdrawing);

    public Neighbour? FindNeighbour(ZoneController? zone) =>
        Array.Find(neighbours, neighbour => neighbour.zone == zone);

    /// <summary>The neighbours that can be reached over land or a bridge.</summary>
    public IEnumerable<ZoneController> ConnectedZones =>
        neighbours.Where(link => link.IsConnected).Select(link => link.zone);

    /// <summary>Whether the test holds for any of the <see cref="ConnectedZones"/>.</summary>
    public bool AnyConnected(Func<ZoneController, bool> test)
    {
        foreach (var neighbour in neighbours)
            if (neighbour.IsConnected && test(neighbour.zone))
                return true;
        return false;
    }

    /// <summary>The steps over land and bridges to another zone; 255 when there is no way.</summary>
    public int StepsTo(ZoneController other) => steps[ZoneSteps.Mode.standard, other.index];

    /// <summary>
    /// Whether a unit that set out from <paramref name="origin"/> may enter from <paramref name="stepOrigin"/>.
    /// </summary>
    public bool CanSoldierStepThroughHere(
        Partisan party,
        AttachmentType[] attachments,
        ZoneController? origin,
        ZoneController? stepOrigin
    )
    {
        var global = world.simulation;
        if (global.unit_limited_movement && !IsWithinSupply(origin))
            return false;

        bool crossesWater = stepOrigin != null && stepOrigin != this && FindNeighbour(stepOrigin)?.weight <= 0f;
        if (crossesWater && (party == Partisan.Expert || !global.soldiers_traverse_water))
            return false;
        if (IsTooRough(attachments))
            return false;

        return Admits(party) && (!local.IsErupting || global.eruption_fire_prox_suit);
    }

    /// <summary>Whether a unit may end its move here.</summary>
    public bool CanSoldierMoveHere(Partisan party, AttachmentType[] attachments, ZoneController? origin)
    {
        if (party != Partisan.Expert && TutorialDestination() is { } destination)
            return ident == destination;
        if (
            party == Partisan.Expert
            && (HasSoldiers || local.has_expert || !local.full_intel || local.rebel_rebel != 0)
        )
            return false;
        // This is IsTaken, but GetToken also draws a random number, without which every game would go differently.
        if (tokens.GetToken<Soldier>(soldier => !soldier.isWithdrawing) != null || local.IsErupting)
            return false;
        return CanSoldierStepThroughHere(party, attachments, origin, null);
    }

    /// <summary>Tells the player why a unit may not end its move here.</summary>
    public string DescribeRefusal(Partisan party, AttachmentType[] attachments)
    {
        if (IsTaken || party == Partisan.Expert && local.has_expert)
            return Locale.Text("{0} is taken: a zone has room for one unit", DisplayName);
        if (party == Partisan.Expert && (!local.full_intel || local.rebel_rebel != 0))
            return Locale.Text("Experts only go where there is Intel and no Insurgents");
        return IsTooRough(attachments)
            ? Locale.Text("Tanks need good roads in mountains and forests")
            : Locale.Text("Invalid destination");
    }

    bool IsTooRough(AttachmentType[] attachments) =>
        attachments.Contains(AttachmentType.Tank) && local.KeepsTanksOnRoads && local.road_assessment < 0.3f;

    string? TutorialDestination()
    {
        if (Lessons.IsModule(Tutorial.Module.MILITARY_START) || Lessons.IsModule(Tutorial.Module.COMBAT_101))
            return "Charlie";
        if (
            Lessons.IsModule(Tutorial.Module.MILITARY_INIT_AND_TRAINING_1)
            || Lessons.IsModule(Tutorial.Module.MILITARY_INIT_AND_TRAINING_2)
        )
            return "Beta";
        return Lessons.IsModule(Tutorial.Module.COMBAT_103) ? "Delta" : null;
    }

    // Both ends of a move must be near a base or other troops. The moving unit itself does not count.
    bool IsWithinSupply(ZoneController? origin)
    {
        bool isCovered =
            HasSoldiers
            || IsGovernmentBase
            || AnyConnected(other => other.IsGovernmentBase || (other != origin && other.HasSoldiers));
        return isCovered
            && (
                origin == null
                || origin.IsGovernmentBase
                || origin.AnyConnected(other => other.IsGovernmentBase || other.HasSoldiers)
            );
    }

    bool Admits(Partisan party) =>
        party switch
        {
            Partisan.Expert => !local.zone_rebel_control,
            Partisan.International => !(local.zone_gov_control && world.simulation.coalition_prevent_move_gov_control)
                && !(local.zone_rebel_control && world.simulation.coalition_prevent_move_rebel_control),
            _ => true,
        };

    public PathRoute<Hex> PathTo(ZoneController to)
    {
        var end = to.CentreHex();
        if (end.zone != to)
            Log.Warning("The hex in the PathTo() '{0}' to does not lie in the desired zone '{1}'.", end.zone, to);
        return lattice.Path(CentreHex(), end, PathHelper.ZoneNeighbourCost);
    }

    public PathRoute<Hex> PathFrom(Vector3 from)
    {
        var start = lattice.GetHexAt(from.XY());
        if (start == null)
            Log.Warning("Could not locate a Hex at position {0}, Hex position may not sit within a zone.", from);
        return lattice.Path(start ?? CentreHex(), CentreHex(), PathHelper.ZoneNeighbourCost);
    }

    Hex CentreHex() => lattice.GetHexAt(position) ?? hexes[0];
}
