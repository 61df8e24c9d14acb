/*
 * Defines the co-op gifts that move one unit to the other player, with one class for each pairing
 * of side and attachment. UnitCard does the work: it counts the units that can be given, sends one
 * through the interactor, and on activation starts its training through CardEffects. A concrete
 * card adds only its pairing, an analytics label and OnTheMap, the number of such units already
 * deployed. These numbers come from counters in the simulation, so they must stay in step with the
 * units themselves.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

public partial class GiftCard
{
    /// <summary>A unit of soldiers. The other player has to train it again before using it.</summary>
    public abstract class UnitCard(
        WorldController world,
        Partisan type,
        AttachmentType attachment,
        string analyticsValue
    ) : Card(world)
    {
        public readonly Partisan type = type;
        public readonly AttachmentType attachment = attachment;

        /// <summary>
        /// Only tanks are told apart here, so the rural, remote and urban cards show the same name
        /// as the plain soldier. The four arms cover both flags completely, and no default is
        /// needed.
        /// </summary>
        public override string name =>
            (IsCoalition, attachment == AttachmentType.Tank) switch
            {
                (true, false) => Locale.T("Unit - Coalition Soldier"),
                (true, true) => Locale.T("Unit - Coalition Tank"),
                (false, false) => Locale.T("Unit - National Soldier"),
                (false, true) => Locale.T("Unit - National Tank"),
            };

        public override string description =>
            (IsCoalition, attachment == AttachmentType.Tank) switch
            {
                (true, false) => Locale.T("Send a Coalition Soldier"),
                (true, true) => Locale.T("Send a Coalition Tank"),
                (false, false) => Locale.T("Send a National Soldier"),
                (false, true) => Locale.T("Send a National Tank"),
            };

        /// <summary>
        /// Must count only deployed units with exactly this attachment, because HowManyAvailable
        /// adds the undeployed ones itself.
        /// </summary>
        protected abstract int OnTheMap { get; }

        /// <summary>
        /// Whatever is not International is handled as national, in the texts as well as in the
        /// counting and the training.
        /// </summary>
        bool IsCoalition => type == Partisan.International;

        public override int HowManyAvailable()
        {
            // Units whose withdrawal is still to be decided cannot be given away. With 5 on the
            // map, 2 ready and 1 undecided, 6 are available.
            int withOpenDecision = IsCoalition
                ? world.GetWithdrawCandidateCount<IntSoldier>(attachment)
                : world.GetWithdrawCandidateCount<NatSoldier>(attachment);
            // OnTheMap can be negative, because a new unit's attachment is counted one frame before the unit itself.
            return Math.Max(0, OnTheMap + world.deployment.NumSoldierReady(type, attachment) - withOpenDecision);
        }

        // Units that have not been deployed yet are sent first, and then those on the map.
        public override string StateOf(int index) =>
            index < world.deployment.NumSoldierReady(type, attachment) ? Locale.T("Ready") : Locale.T("Deployed");

        /// <summary>
        /// Sends one unit for each call and names only its type and attachment, so the choice of
        /// the actual unit is left to the interactor.
        /// </summary>
        public override void Send()
        {
            base.Send();
            Analytics.Kibana("coop_gift", [analyticsValue]);
            interactor.SendSoldier(type, attachment, 1);
        }

        // For a coalition unit, floatMeta holds the turns left of its tour of duty, how often that was extended, and
        // the turns of its way home, which prolong the training. For a national unit, it only holds the way home. It is
        // null for a unit that has none of these.
        public override void Activate(float[]? floatMeta)
        {
            // Null must be tested before the values are read. In this case the withdraw timer
            // keeps its default of -1, so a coalition unit starts a new tour. Otherwise a
            // coalition array needs at least three values and a national one at least one, or the
            // indexing throws.
            if (floatMeta == null)
                effects.GiftSoldier(type, attachment, (int)global.coop_train_time);
            else if (IsCoalition)
                effects.GiftSoldier(type, attachment, TrainingTime(floatMeta[2]), floatMeta[0], floatMeta[1]);
            else
                effects.GiftSoldier(type, attachment, TrainingTime(floatMeta[0]));
        }

        /// <summary>
        /// Passes floatMeta on unchanged, so the values of the unit go back with it.
        /// </summary>
        public override void ReturnGiftCard(float[]? floatMeta, int count) =>
            interactor.ReturnSoldier(type, attachment, count, floatMeta);

        /// <summary>
        /// Rounds twice, first the extra turns and then the product. With a base time of 3, a
        /// modifier of 0.8 and 2.4 extra turns, this is 0.8 * (3 + 2), which gives 4.
        /// </summary>
        int TrainingTime(float extraTurns) =>
            Maths.RoundToInt(global.coop_train_time_mod * (global.coop_train_time + Maths.RoundToInt(extraTurns)));
    }

    public class IntCard(WorldController world)
        : UnitCard(world, Partisan.International, AttachmentType.None, "Coalition")
    {
        /// <summary>
        /// No counter exists here for units without an attachment, so they are what remains of the
        /// total: 10 soldiers with 2 rural, 1 remote, 3 urban and 1 tank leave 3. A further
        /// attachment would have to be subtracted too, or its units would also be offered as plain
        /// soldiers.
        /// </summary>
        protected override int OnTheMap =>
            global.total_int_soldiers
            - global.total_int_soldier_rural
            - global.total_int_soldier_remote
            - global.total_int_soldier_urban
            - global.total_int_soldier_tank;
    }

    public class IntCardRural(WorldController world)
        : UnitCard(world, Partisan.International, AttachmentType.RuralSpecialist, "Coalition_rural")
    {
        /// <summary>
        /// Specialists have a counter of their own, which is the same one that IntCard subtracts,
        /// so no unit is offered by two cards.
        /// </summary>
        protected override int OnTheMap => global.total_int_soldier_rural;
    }

    public class IntCardRemote(WorldController world)
        : UnitCard(world, Partisan.International, AttachmentType.RemoteSpecialist, "Coalition_remote")
    {
        protected override int OnTheMap => global.total_int_soldier_remote;
    }

    public class IntCardUrban(WorldController world)
        : UnitCard(world, Partisan.International, AttachmentType.UrbanSpecialist, "Coalition_urban")
    {
        protected override int OnTheMap => global.total_int_soldier_urban;
    }

    public class IntCardTank(WorldController world)
        : UnitCard(world, Partisan.International, AttachmentType.Tank, "Coalition_tank")
    {
        protected override int OnTheMap => global.total_int_soldier_tank;
    }

    public class NatCard(WorldController world) : UnitCard(world, Partisan.National, AttachmentType.None, "National")
    {
        /// <summary>
        /// The same remainder as for IntCard, taken from the national counters. It falls to -1 for
        /// a frame if the total is 0 and a new rural unit's attachment is already counted.
        /// </summary>
        protected override int OnTheMap =>
            global.total_nat_soldiers
            - global.total_nat_soldier_rural
            - global.total_nat_soldier_remote
            - global.total_nat_soldier_urban
            - global.total_nat_soldier_tank;
    }

    public class NatCardRural(WorldController world)
        : UnitCard(world, Partisan.National, AttachmentType.RuralSpecialist, "National_rural")
    {
        protected override int OnTheMap => global.total_nat_soldier_rural;
    }

    public class NatCardRemote(WorldController world)
        : UnitCard(world, Partisan.National, AttachmentType.RemoteSpecialist, "National_remote")
    {
        protected override int OnTheMap => global.total_nat_soldier_remote;
    }

    public class NatCardUrban(WorldController world)
        : UnitCard(world, Partisan.National, AttachmentType.UrbanSpecialist, "National_urban")
    {
        protected override int OnTheMap => global.total_nat_soldier_urban;
    }

    public class NatCardTank(WorldController world)
        : UnitCard(world, Partisan.National, AttachmentType.Tank, "National_tank")
    {
        /// <summary>
        /// Tanks are included in total_nat_soldiers, which is why NatCard takes this number off.
        /// </summary>
        protected override int OnTheMap => global.total_nat_soldier_tank;
    }
}
