/*
 * Places and removes tokens such as bubbles, buildings and arrows, and answers questions about
 * what stands in the zone. A spawn may yield null, which the methods that return a token pass on
 * to their callers. Generic buildings are looked up in two places: HasGenericBuilding reads the
 * simulation's list, while HasBuildingOfFaction and RemoveGenericBuilding search the tokens.
 * ConsiderDrone scores the zone from simulation values and uses IsCloseToDiscovery to put nearly
 * found bases and opium fields far ahead.
 */
namespace vantor.game;

public partial class ZoneController
{
    /// <summary>Spawns a token on one of the zone's placement points.</summary>
    public Token? SpawnAt(ZonePositions.Type point, string templatePath) =>
        world.tokens.SpawnToken(this, positions.GetPosition(point), templatePath, optimalPosition: true);

    public CaveToken? SpawnCave() => world.tokens.SpawnToken<CaveToken>(this, CaveToken.Template);

    public void SpawnGenericBuilding(GenericBuildingToken.Type type) =>
        GenericBuildingToken.SpawnGenericBuilding(type, world, this);

    /// <summary>
    /// The 8 keeps the bubble off the top eight rows of hexes where possible, because the HUD
    /// covers them.
    /// </summary>
    public Bubble? SpawnBubble(Bubble.Type type) => SpawnBubble(type, RandomPosition(8));

    public Bubble? SpawnBubble(Bubble.Type type, Vector2 worldposition)
    {
        var bubble = world.tokens.SpawnToken<Bubble>(this, worldposition, Bubble.Template, optimalPosition: true);
        bubble?.InitWithType(type);
        return bubble;
    }

    /// <summary>Shows people crossing the border to a neighbour; the more of them, the larger the arrow.</summary>
    public virtual ArrowToken? ShowArrow(ZoneController target, int numPeople)
    {
        if (FindNeighbour(target) is not { } link)
        {
            Log.Error("Could not show arrow between {0} and {1}. There is no neighbour connection.", this, target);
            return null;
        }

        var arrow = world.tokens.SpawnToken<ArrowToken>(
            this,
            link.ComputeMidPoint(this),
            ArrowToken.Template,
            optimalPosition: false
        );
        if (arrow == null)
            return null;
        var back = position - target.position;
        arrow.sprite.Angle = Utils.SetFacing(back, 90f);
        // One person gives a scale of 0.6 * 1.2 = 0.72; ten or more give 1.2 * 1.2 = 1.44, since
        // the count is capped at 10.
        arrow.SetScale(Utils.Remap(1f, 10f, 0.6f, 1.2f, Math.Min(10, numPeople)) * 1.2f);
        return arrow;
    }

    public bool HasGenericBuilding(GenericBuildingToken.Type type) =>
        simulation.genericBuildingsPresent.Contains((int)type);

    public bool HasTunnel => HasGenericBuilding(GenericBuildingToken.Type.Tunnel);

    public void RemoveGenericBuilding(GenericBuildingToken.Type type)
    {
        // Destroys only the first match, so a zone with two buildings of this type keeps one.
        // Without a match nothing happens.
        if (tokens.GetTokens<GenericBuildingToken>(building => building.info.buildingType == type) is [var first, ..])
            world.tokens.DestroyToken(first);
    }

    /// <summary>Only plain generic buildings count, not the kinds derived from them.</summary>
    public bool HasBuildingOfFaction(GenericBuildingToken.Faction faction, bool mustBeDiscovered) =>
        tokens.HasToken<GenericBuildingToken>(building =>
            building.GetType() == typeof(GenericBuildingToken)
            && building.info.faction == faction
            && (building.discovered || !mustBeDiscovered)
        );

    /// <summary>How useful a drone would be in this zone.</summary>
    public float ConsiderDrone()
    {
        var zone = simulation;
        float interest = IsCloseToDiscovery() ? 1000f : 0f;

        // The first case that fits wins, so with full Intel a fight does not add its 10. For 20
        // insurgents, full Intel gives 0.02, while a zone without Intel, fight or soldiers gives
        // 0.22.
        if (zone.full_intel)
            interest += 0.001f * zone.rebel_rebel;
        else if (zone.fight_active)
            interest += 10f;
        else if (zone.num_soldiers >= 1)
            interest += zone.neighbours_with_rebels + 0.5f;
        else if (zone.rebel_rebel < 1)
            interest += Utils.Chance(0.05f) ? 0.01f : 0f;
        else
            interest += 0.011f * zone.rebel_rebel;

        if (zone.potential_rebel_base > 0f)
            interest += zone.potential_rebel_base + 1f + 0.011f * zone.rebel_rebel;
        // Soldiers of strength 10 against insurgents of strength 10 qualify, as 10 < 13; at a
        // progress of 0.25 this adds 1.5.
        if (
            world.simulation.advanced_drone_aa
            && zone.fight_active
            && zone.total_soldier_strength < 1.3f * zone.rebel_strength
        )
            interest += 2f * (1f - zone.fight_progress);
        // Surveillance zeroes the score only at the end. Returning early would skip the random
        // draws above and shift later ones.
        return zone.has_surveillance ? 0f : interest;
    }

    bool IsCloseToDiscovery()
    {
        // Both lookups run even if the first already answers, because GetToken draws a random
        // number and stopping early would change the game's later ones.
        bool isClose = false;
        if (simulation.has_rebel_base)
        {
            if (tokens.GetToken<RebelBase>() is { } camp)
                isClose |= !camp.discovered && camp.DiscoveredProgression() > 0.3f;
            else
                Log.Once("Zone has has_rebel_base == true, but no base token was found.");
        }
        if (simulation.has_opium)
        {
            if (tokens.GetToken<OpiumField>() is { } poppies)
                isClose |= !poppies.discovered && poppies.DiscoveredProgression() > 0.3f;
            else
                Log.Once("Zone has has_opium == true, but no token was found.");
        }
        return isClose;
    }
}
