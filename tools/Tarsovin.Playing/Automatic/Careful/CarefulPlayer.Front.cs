namespace Tarsovin.Playing;

public sealed partial class CarefulPlayer
{
    /// <summary>
    /// The war as the map shows it. Our units can be moved here to rate a position, without moving them in the game.
    /// </summary>
    sealed class Front(WorldController world)
    {
        // Weights that are multiplied by the value of the zone (see ValueOfZone).
        const float Holding = 0.6f;
        const float Assaulting = 0.7f;
        const float Reclaiming = 1.1f;
        const float Guarding = 0.28f;

        // Weights that are multiplied by the number of insurgents.
        const float Trapping = 1;
        const float Dispersing = 0.09f;
        const float Pinning = 0.15f;

        const float Resentment = 0.4f;
        const float TasksDuringBattle = 0.4f;

        readonly int[] insurgents = Array.ConvertAll(world.zones, InsurgentsSeen);
        readonly ZoneController[][] links = Array.ConvertAll(world.zones, zone => zone.ConnectedZones.ToArray());
        readonly float[] zoneValues = Array.ConvertAll(world.zones, ValueOfZone);
        readonly float[] taskValues = Array.ConvertAll(world.zones, zone => ValueOfTasks(zone, world.simulation));
        readonly Partisan?[] units = Array.ConvertAll(
            world.zones,
            zone => zone.tokens.GetToken<Soldier>(unit => !unit.isWithdrawing)?.party
        );

        /// <summary>The kind of unit that is in the zone, or on its way there.</summary>
        public Partisan? this[ZoneController zone]
        {
            get => units[zone.index];
            set => units[zone.index] = value;
        }

        public float Score() =>
            world.zones.Sum(zone =>
                this[zone] is not { } party ? 0
                : HasInsurgents(zone) ? ValueOfBattle(zone, party)
                : ValueOfHolding(zone, party)
            );

        public float ScoreWith(Partisan party, ZoneController empty)
        {
            this[empty] = party;
            float score = Score();
            this[empty] = null;
            return score;
        }

        float ValueOfHolding(ZoneController zone, Partisan party)
        {
            int threats = Math.Min(2, links[zone.index].Count(HasInsurgents));
            bool isResented =
                party == Partisan.International && !zone.local.zone_gov_control && !HasFortOrHeadquarters(zone);
            return taskValues[zone.index]
                + zoneValues[zone.index] * ((IsLost(zone) ? Reclaiming : 0) + Guarding * threats)
                - (isResented ? Resentment : 0);
        }

        float ValueOfBattle(ZoneController zone, Partisan party)
        {
            float odds = Odds(zone, party);
            int waysOut = links[zone.index].Count(next => this[next] == null && !HasFortOrHeadquarters(next));
            return zoneValues[zone.index] * (IsLost(zone) ? Assaulting * odds : Holding + odds)
                + insurgents[zone.index] * (Pinning + odds * (waysOut == 0 ? Trapping : Dispersing / waysOut))
                + taskValues[zone.index] * TasksDuringBattle * odds;
        }

        /// <summary>The chance to win, from 0 to 1. Support from other units counts most.</summary>
        float Odds(ZoneController zone, Partisan party)
        {
            var around = links[zone.index];
            int unitsNearby = 1 + around.Count(next => this[next] != null && !HasInsurgents(next));
            float ours =
                (party == Partisan.International ? 23 : 8)
                * MathF.Pow(zone.local.average_gov_terrain_mod + zone.local.road_assessment, 1.2f)
                * (unitsNearby * unitsNearby)
                * (HasFortOrHeadquarters(zone) || around.Any(HasFortOrHeadquarters) ? 1.8f : 1);
            float theirs = insurgents[zone.index] * (1 + around.Count(next => IsLost(next) && this[next] == null));
            return ours * ours / (ours * ours + theirs * theirs);
        }

        bool HasInsurgents(ZoneController zone) => insurgents[zone.index] > 0;

        static bool HasFortOrHeadquarters(ZoneController zone) => zone.local.has_fort || zone.local.has_militairy_hq;

        // Without intel, only the kind of zone is known.
        static float ValueOfZone(ZoneController zone) =>
            2.6f
            + 0.1f * zone.ConnectedZones.Count(IsLost)
            + (
                zone.local is { full_intel: true } known
                    ? 43 * known.zone_pop_perc + 1.7f * known.stability
                    : ByType(zone, rural: 1.6f, urban: 5, remote: 0.7f)
            );

        // What a unit could do in the zone besides holding it: scout, regain a derrick, and clear camps, caves and
        // poppy fields.
        static float ValueOfTasks(ZoneController zone, WorldSimulation region) =>
            (zone.local.full_intel ? 0 : 1.6f)
            + 8.6f * SignsOfACamp(zone)
            + (HasDerrick(zone) && (IsLost(zone) || InsurgentsSeen(zone) > 0) ? 1.3f : 0)
            + (zone.tokens.GetToken<CaveToken>() is { discovered: true, isOccupied: true } ? 2.3f : 0)
            + (region.opium_start && zone.tokens.GetToken<OpiumField>() is { discovered: true } ? 5.7f : 0);

        // The marker of unknown activity fades in, and cannot be made out at first.
        static float SignsOfACamp(ZoneController zone) =>
            zone.tokens.GetToken<RebelBase>()?.DiscoveredProgression() is > 0.2f and var signs ? MathF.Sqrt(signs) : 0;
    }
}
