/*
 * Defines the versus cards that harm a zone of the opponent's region. The shared base runs each
 * play in a fixed order: payment, sound and notification, then analytics, then the card's own
 * Strike through the interactor, and last the lowering of its counter. A concrete card supplies
 * its texts, a reference to its counter in the simulation, a zone test and the Strike. The zone
 * test and HowManyAvailable only answer questions; Send does not call them, so a caller has to ask
 * first.
 */
namespace vantor.game;

public partial class GiftCard
{
    /// <summary>
    /// A card that is played on a zone of the opponent's region. Initiatives increase how many the player can use.
    /// </summary>
    public abstract class SabotageCard(WorldController world, string analyticsValue) : Card(world)
    {
        protected static readonly Color Alarm = new(1, 0, 0, 1);
        /// <summary>
        /// Components run from 0 to 1, so this is about 160, 82, 45 in bytes. The base Send passes
        /// the four components to the other player one by one.
        /// </summary>
        protected static readonly Color Earth = new(0.627f, 0.322f, 0.176f, 1);

        public override bool targetZone => true;
        public override bool isGift => false;
        public override bool showNotification => true;

        /// <summary>
        /// Returned by reference so that Send can lower the simulation's own counter: a value of 2
        /// is 1 after one play. An override must therefore refer to a variable, not to a computed
        /// value.
        /// </summary>
        protected abstract ref int Allowance { get; }

        /// <summary>
        /// A counter below zero, such as -1, is reported as 0.
        /// </summary>
        public override int HowManyAvailable() => Math.Max(0, Allowance);

        public override void Send(int zoneIndex)
        {
            // This also sends the zone notification, because showNotification is true for these
            // cards. dollarCost is not overridden, so the payment is 0.
            base.Send(zoneIndex);
            Analytics.Kibana("versus_card", [analyticsValue]);
            Strike(zoneIndex);
            Allowance--;
        }

        /// <summary>
        /// The effect is sent by Strike, so there is nothing to apply from a received card.
        /// </summary>
        public override void Activate(float[]? floatMeta) { }

        public override void ReturnGiftCard(float[]? floatMeta, int count) { }

        protected abstract void Strike(int zoneIndex);

        /// <summary>
        /// Government control rules a zone out even if it has a camp. Otherwise one sign is enough:
        /// rebel control with no rebels counted passes, and so does a single rebel without control
        /// or camp.
        /// </summary>
        protected static bool InsurgentsCanBuildIn(MultiplayerZoneMetadata zone) =>
            !zone.zone_gov_control && (zone.zone_rebel_control || zone.hasCamp || zone.total_rebels_inc_hidden > 0);
    }

    public class DestroyFortCard(WorldController world) : SabotageCard(world, "Demoralised Garrison")
    {
        public override string name => Locale.T("Garrison Sabotage");
        public override string description => Locale.T("Destroy a Garrison.\n\nCan only be used in unstable zones.");
        public override string notificationLabel => Locale.T("Sabotaged!");
        public override Color notificationColour => Alarm;
        public override string notificationIcon => "techicons/Demoralised-Garrison";
        /// <summary>
        /// The uses left of this card are held in versus_takeover_card_max.
        /// </summary>
        protected override ref int Allowance => ref global.versus_takeover_card_max;

        /// <summary>
        /// Unlike the building cards, this one needs the structure to exist already, and it does
        /// not ask for insurgents.
        /// </summary>
        public override bool CanZoneSend(MultiplayerZoneMetadata meta) => meta.hasFort && !meta.zone_gov_control;

        protected override void Strike(int zoneIndex) => interactor.DestroyFortInZone(zoneIndex);
    }

    public class BuildCaveCard(WorldController world) : SabotageCard(world, "Cave")
    {
        public override string name => Locale.T("Cave");
        public override string description =>
            Locale.T(
                "Create a Cave.\n\nInsurgents can occupy a Cave.\n\nCan only be built in zones with Insurgents present."
            );
        public override string notificationLabel => Locale.T("Cave!");
        public override Color notificationColour => Earth;
        public override string notificationIcon => "PC/BuildingIcons/token_cave3d_minimap";
        protected override ref int Allowance => ref global.versus_cave_card_max;

        /// <summary>
        /// A zone that already has a cave is refused, so a second one cannot be chosen while the
        /// metadata shows the first.
        /// </summary>
        public override bool CanZoneSend(MultiplayerZoneMetadata meta) => !meta.hasCave && InsurgentsCanBuildIn(meta);

        protected override void Strike(int zoneIndex) => interactor.SendCaveToZone(zoneIndex);
    }

    public class AmbushCard(WorldController world) : SabotageCard(world, "Ambush")
    {
        /// <summary>
        /// One play sends three insurgents but lowers the counter by only one.
        /// </summary>
        public const int InsurgentCount = 3;

        public override string name => Locale.T("Ambush");
        public override string description =>
            Locale.T("Deploy additional Insurgents.\n\nCan only be used in unstable zones.");
        public override string notificationLabel => Locale.T("Ambush!");
        public override Color notificationColour => Alarm;
        public override string notificationIcon => "techicons/Ambush";
        protected override ref int Allowance => ref global.versus_ambush_card_max;

        /// <summary>
        /// Needs no insurgents in the zone. The pattern is also met when opponentWorld is null, so
        /// missing data about the opponent does not block the card; only a completed peace does.
        /// </summary>
        public override bool CanZoneSend(MultiplayerZoneMetadata meta) =>
            !meta.zone_gov_control && !meta.hasHQ && global.opponentWorld is not { coop_opponent_peace_complete: true };

        protected override void Strike(int zoneIndex) => interactor.SendRebelToZone(zoneIndex, InsurgentCount);
    }

    public class MinefieldCard(WorldController world) : SabotageCard(world, "Minefield")
    {
        public override string name => Locale.T("Minefield");
        public override string description =>
            Locale.T(
                "Create a Minefield.\n\nSignificantly extends Soldier travel time.\n\nCan only be built in zones with Insurgents present."
            );
        public override string notificationLabel => Locale.T("Minefield!");
        public override Color notificationColour => Alarm;
        public override string notificationIcon => "PC/BuildingIcons/token_minefield3d";
        protected override ref int Allowance => ref global.versus_mine_card_max;

        public override bool CanZoneSend(MultiplayerZoneMetadata meta) =>
            !meta.hasMinefield && InsurgentsCanBuildIn(meta);

        /// <summary>
        /// Shares its call with the Tunnel card, and the type alone decides what is built.
        /// </summary>
        protected override void Strike(int zoneIndex) =>
            interactor.SendBuildingToZone(zoneIndex, GenericBuildingToken.Type.MineField);
    }

    public class TunnelCard(WorldController world) : SabotageCard(world, "Tunnel")
    {
        public override string name => Locale.T("Tunnel");
        public override string description =>
            Locale.T(
                "Create a Tunnel.\n\nInsurgents can move or flee from a Tunnel to any other Tunnel.\n\nCan only be built in zones with Insurgents present."
            );
        public override string notificationLabel => Locale.T("Tunnel!");
        public override Color notificationColour => Earth;
        public override string notificationIcon => "PC/BuildingIcons/token_tunnel3d";
        protected override ref int Allowance => ref global.versus_tunnel_card_max;

        /// <summary>
        /// Only this zone is tested, so a tunnel can be sent even if the region has no other.
        /// </summary>
        public override bool CanZoneSend(MultiplayerZoneMetadata meta) => !meta.hasTunnel && InsurgentsCanBuildIn(meta);

        protected override void Strike(int zoneIndex) =>
            interactor.SendBuildingToZone(zoneIndex, GenericBuildingToken.Type.Tunnel);
    }
}
