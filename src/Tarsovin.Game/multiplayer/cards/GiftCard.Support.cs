/*
 * Defines the co-op gifts of money and of support abilities. Money goes out through the interactor
 * and is credited by CardEffects when the card is activated. A support gift instead raises a
 * counter in the simulation, and UpdateSupport derives from that counter whether the ability is
 * available and how long its cooldown is. Since HowManyAvailable also calls UpdateSupport, the
 * state follows the counter whenever the cards are counted.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

public partial class GiftCard
{
    public class DollarCard(WorldController world) : Card(world)
    {
        public const int dollars = 10;

        public override string name => Locale.T("Economic Aid - $10");
        public override string description => Locale.T("Transfer $10 to the other player.");

        /// <summary>
        /// Offers one card at a time, however much money there is: 25 dollars give 1, not 2, and 9
        /// dollars give 0.
        /// </summary>
        public override int HowManyAvailable() => global.dollar_currency >= dollars ? 1 : 0;

        public override void Send()
        {
            // dollarCost is not overridden, so this charges 0, and the amount of the gift is
            // handed to SendMoney alone.
            base.Send();
            Analytics.Kibana("coop_gift", ["Dollars"]);
            interactor.SendMoney(dollars);
        }

        /// <summary>
        /// The amount comes from the constant and not from floatMeta, so both players must use the
        /// same value.
        /// </summary>
        public override void Activate(float[]? floatMeta) => effects.GiftMoney(dollars);

        public override void ReturnGiftCard(float[]? floatMeta, int count) => interactor.ReturnMoney(count);
    }

    /// <summary>
    /// These cards are never offered. Their count is always 0, but reading it updates whether the region has the
    /// ability, and its cooldown.
    /// </summary>
    public abstract class SupportCard(WorldController world, AbilityType ability) : Card(world)
    {
        /// <summary>
        /// A factor for the cooldown, used from the second gift on.
        /// </summary>
        public readonly float cooldown_reduction_perc = 0.5f;

        protected abstract int Held { get; }

        public override int HowManyAvailable()
        {
            UpdateSupport();
            return 0;
        }

        public override void Send()
        {
            base.Send();
            interactor.SendSupport(ability, 1);
        }

        public override void Activate(float[]? floatMeta)
        {
            // The counter must rise first, because UpdateSupport reads it through Held. A first
            // gift takes it from 0 to 1 and so makes the ability available at once.
            effects.GiftSupport(ability, cooldown_reduction_perc);
            UpdateSupport();
        }

        public override void ReturnGiftCard(float[]? floatMeta, int count) => interactor.ReturnSupport(ability, count);

        protected abstract void SetAvailable(bool isAvailable);

        void UpdateSupport()
        {
            // With 0 held the ability is switched off and its cooldown left alone, with 1 the
            // factor is 1, and with 2 or more it is 0.5, so a third gift shortens nothing further.
            // SetAvailable runs first, so an airstrike is unlocked before its cooldown is looked
            // up.
            SetAvailable(Held >= 1);
            if (Held >= 1)
                world.abilities.GetAbility(ability)?.ModifyCooldown(Held >= 2 ? cooldown_reduction_perc : 1);
        }
    }

    public class AirstrikeCard(WorldController world) : SupportCard(world, AbilityType.Airstrike)
    {
        public override string name => Locale.T("<PH> Airstrike");
        public override string description =>
            Locale.T(
                "<PH> Authorise airstrikes and bombing runs against Insurgent fighters. Provides significant combat bonuses to soldiers.Warning: civilian casualties are possible."
            );
        protected override int Held => global.coop_airstrike_count;

        protected override void SetAvailable(bool isAvailable)
        {
            // Losing availability only clears this flag. The unlocking below is repeated at each
            // update while a gift is held.
            global.has_airstrike = isAvailable;
            if (isAvailable)
                world.abilities.Unlock(AbilityType.Airstrike, SubAbilityType.passive, force: false);
        }
    }

    public class DroneCard(WorldController world) : SupportCard(world, AbilityType.Drone)
    {
        public override string name => Locale.T("<PH> Drone");
        public override string description =>
            Locale.T(
                "<PH> Authorise use of Unmanned Aerial Vehicles to provide surveillance capability and track threats on the ground.\nProvides temporary Intel on a zone and identifies enemy activity."
            );
        protected override int Held => global.coop_drone_count;

        protected override void SetAvailable(bool isAvailable) => global.drone_passive = isAvailable;
    }

    public class FortCard(WorldController world) : SupportCard(world, AbilityType.Fort)
    {
        public override string name => Locale.T("<PH> Garrison");
        public override string description =>
            Locale.T(
                "<PH> Authorise construction of Garrisons in zones with intel.Suitable locations will be identified over time. Garrisons provide Intel and combat support to nearby soldiers"
            );
        protected override int Held => global.coop_fort_count;

        protected override void SetAvailable(bool isAvailable) => global.fort_passive = isAvailable;
    }
}
