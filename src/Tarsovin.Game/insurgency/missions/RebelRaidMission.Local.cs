/*
 * Runs one raid: the constructor draws the size of the group and queues the phases, and PickTarget
 * chooses a destination by convoy traffic and other prizes. Simulate checks before each step
 * whether the raiders do better to stay where they are, and if so ends the raid early. Traffic is
 * the measure that the target choice and that check share.
 */
namespace vantor.game;

public partial class RebelRaidMission
{
    public class LocalRebelRaidMission : LocalMission
    {
        /// <summary>A zone with a higher convoy_route_expected_count than this is part of a supply route.</summary>
        const float SupplyRoute = 0.1f;

        public LocalRebelRaidMission(MissionController controller, Mission mission, ZoneController zone)
            : base(controller, mission, zone)
        {
            var origin = zone.simulation;
            int needed = Rand1.Int(1, 2);
            // Outside insurgent territory this can hold one insurgent back: with 2 present, at
            // most 1 is sent. The chance reaches 1 at an attack_priority of 0.25.
            if (!origin.zone_rebel_control && Utils.Chance(4 * origin.attack_priority))
                needed = Math.Min(needed, origin.rebel_rebel - 1);

            Prepare(1);
            AddPhase("PickTarget", PickTarget);
            MoveToDestination(needed, Journey.Intent.Advance, considerHexesOutsideZone: false);
            AwaitArrival();
            MissionCompleted();
        }

        public override bool Simulate(MissionController controller, WorldSimulation global, WorldController world)
        {
            // Checked ahead of the base call, so that a raid that should stay is aborted before
            // its phases advance.
            if (ShouldStopHere())
            {
                // The raiders stay here, for example to ambush a convoy, instead of going on to their target.
                DropAllDots(zone);
                Abort(AbortReason.ManuallyDestroyed);
            }
            return base.Simulate(controller, global, world);
        }

        static float Traffic(ZoneController zone) => zone.simulation.convoy_route_expected_count;

        /// <summary>
        /// A convoy in the zone settles the matter at once. Otherwise the raid goes on if more than
        /// one insurgent is present or there is no next zone, and only then do the traffic and the
        /// guards on the way count.
        /// </summary>
        bool ShouldStopHere()
        {
            if (HasConvoy(zone))
                return true;
            int present = zone.simulation.rebel_rebel;
            if (present > 1 || ComputeNextZone() is not { } next)
                return false;

            bool isOnRoute = Traffic(zone) > SupplyRoute;
            bool nextIsOnRoute = Traffic(next) > SupplyRoute;
            bool nextIsGuarded = next.simulation.num_soldiers > 0;
            // Any one reason is enough. For example, a next zone with soldiers and a traffic of
            // 0.05 stops the raid by the last rule, while the same guards at a traffic of 0.5 stop
            // it only if this zone is on a route or another rule applies.
            return (isOnRoute && nextIsGuarded && nextIsOnRoute)
                || (isOnRoute && present == 0)
                || (HasConvoy(next) && Traffic(zone) > Traffic(next))
                || (destination != null && Traffic(zone) > Traffic(destination) && !HasConvoy(destination))
                || (!nextIsOnRoute && nextIsGuarded);
        }

        Outcome PickTarget()
        {
            RandomPicker<ZoneController> targets = new();
            foreach (var candidate in TargetCandidates())
                if (!IsRuledOut(candidate))
                    targets.Add(candidate, RollWeight(candidate));
            if (targets.Count == 0)
            {
                GiveUp(AbortReason.FailedToStart);
                return Outcome.Next;
            }

            // Also read by ShouldStopHere, which compares the traffic here with that of the
            // destination.
            var target = destination = targets.Pick();
            PostEither(
                NewsEntry.Priority.High,
                Locale.News("Raid launched in {0}", zone.DisplayName),
                Locale.News("Raid targeting {0}", target.DisplayName)
            );
            return Outcome.Next;
        }

        /// <summary>
        /// Any one rule excludes the candidate. By the second one, a group of fewer than 3 in a
        /// zone with traffic must move to a busier zone: from 0.5, a candidate with 0.5 is out and
        /// one with 0.6 may stay.
        /// </summary>
        bool IsRuledOut(ZoneController candidate)
        {
            var global = world.simulation;
            bool huntsOnlyConvoys = world.launchdata.meta == Launcher.AzureDam && !global.disable_map_features;
            return (candidate.simulation.zone_rebel_control && Traffic(candidate) <= 0)
                || (Traffic(zone) > 0 && Traffic(zone) >= Traffic(candidate) && zone.simulation.rebel_rebel < 3)
                || candidate.simulation.rebel_rebel > 1
                || (huntsOnlyConvoys && Traffic(candidate) <= SupplyRoute && !HasConvoy(zone))
                || candidate == zone
                || zone.StepsTo(candidate) > global.rebel_raid_max_steps;
        }

        float RollWeight(ZoneController candidate)
        {
            var target = candidate.simulation;
            // From a controlled zone, one roll in ten treats the candidate as adjacent, which
            // gives distant targets an occasional chance.
            int steps = zone.simulation.zone_rebel_control && Utils.Chance(0.1f) ? 1 : zone.StepsTo(candidate);
            float prize = Traffic(candidate);
            if (HasOilDerrick(candidate))
                prize += 1;
            if (target.has_vip)
                prize += 1;
            if (HasConvoy(zone))
                prize += 0.8f;
            if (target.num_support == 0)
                prize *= 2;
            // Each soldier costs more than a step. A traffic of 0.5 plus a derrick gives 1.5,
            // doubled to 3 without support; one soldier at 2 steps then makes it 3 / (3 + 4) =
            // 0.43.
            return prize / (3 * target.num_soldiers + 2 * steps);
        }
    }
}
