namespace vantor.game;

/// <summary>
/// The cards with which the players affect each other's region: gifts in co-op, and sabotage in versus.
/// </summary>
public partial class GiftCard
{
    /// <summary>The names are also those of picture states. The numbers are sent to the other player.</summary>
    public enum Type
    {
        IntSoldier,
        NatSoldier,
        Expert,
        Airstrike,
        Money,
        Drone,
        Fort,
        Ping,
        NatTank,
        IntTank,
        NatUrban,
        IntUrban,
        NatRural,
        IntRural,
        NatRemote,
        IntRemote,
        RebelCamp,
        RebelFocus,
        RebelAttackMission,
        RebelSpawn,
        DestroyFort,
        BuildCave,
        Ambush,
        Minefield,
        Tunnel,
        RebelMove,
        RebelMove2,
        RebelSpawn1,
        RebelSpawn2,
        RebelSpawn3,
        RebelSpawn4,
    }

    // The uplink window lists the cards in the order in which they are added to these dictionaries.
    public static readonly Dictionary<Type, Card> coopCards = [];
    public static readonly Dictionary<Type, Card> versusCards = [];

    /// <summary>Creates all cards again for this world.</summary>
    public GiftCard(WorldController world)
    {
        ClearCards();
        coopCards.Add(Type.IntSoldier, new IntCard(world));
        coopCards.Add(Type.IntRural, new IntCardRural(world));
        coopCards.Add(Type.IntRemote, new IntCardRemote(world));
        coopCards.Add(Type.IntUrban, new IntCardUrban(world));
        coopCards.Add(Type.IntTank, new IntCardTank(world));
        coopCards.Add(Type.NatSoldier, new NatCard(world));
        coopCards.Add(Type.NatRural, new NatCardRural(world));
        coopCards.Add(Type.NatRemote, new NatCardRemote(world));
        coopCards.Add(Type.NatUrban, new NatCardUrban(world));
        coopCards.Add(Type.NatTank, new NatCardTank(world));
        coopCards.Add(Type.Airstrike, new AirstrikeCard(world));
        coopCards.Add(Type.Money, new DollarCard(world));
        coopCards.Add(Type.Drone, new DroneCard(world));
        coopCards.Add(Type.Fort, new FortCard(world));

        versusCards.Add(Type.DestroyFort, new DestroyFortCard(world));
        versusCards.Add(Type.BuildCave, new BuildCaveCard(world));
        versusCards.Add(Type.Ambush, new AmbushCard(world));
        versusCards.Add(Type.Minefield, new MinefieldCard(world));
        versusCards.Add(Type.Tunnel, new TunnelCard(world));
    }

    /// <summary>
    /// Clears the static card tables. They refer to the world, and would keep a finished game in memory.
    /// </summary>
    public static void ClearCards()
    {
        coopCards.Clear();
        versusCards.Clear();
    }

    public static Dictionary<Type, Card> GetCardsForCurrentGameMode(WorldController world) =>
        world.launchdata.multiplayerMetadata is { isCoop: true } ? coopCards : versusCards;

    /// <summary>The texts are English translation keys. Whoever shows them has to translate them.</summary>
    public abstract class Card(WorldController world)
    {
        public readonly WorldController world = world;

        public CardEffects effects => Match.giftCardEffects;
        public MultiplayerInteractor interactor => Match.interactor;

        public abstract string name { get; }
        public abstract string description { get; }
        public virtual int dollarCost => 0;

        /// <summary>The initiative that unlocks the card, or null.</summary>
        public virtual string? unlockTech => null;

        /// <summary>
        /// Whether the card is played on a zone of the other region, instead of being given to the other player.
        /// </summary>
        public virtual bool targetZone => false;
        public virtual bool isGift => true;
        public virtual bool showNotification => false;
        public virtual Color notificationColour => Color.White;
        public virtual string notificationLabel => "";
        public virtual string notificationIcon => "";

        protected WorldSimulation global => world.simulation;

        MultiplayerController Match => world.Multiplayer ?? throw Unset.Link();

        public abstract int HowManyAvailable();

        /// <summary>Returns a text that distinguishes this card from others of its kind.</summary>
        /// <param name="index">The card's index among the available cards of its kind.</param>
        public virtual string? StateOf(int index) => null;

        /// <summary>Applies a received card to the player's own region.</summary>
        /// <param name="floatMeta">The values of a <see cref="UnitCard"/>. Null if there are none.</param>
        public abstract void Activate(float[]? floatMeta);

        /// <summary>Gives an unclaimed gift back to its sender.</summary>
        public abstract void ReturnGiftCard(float[]? floatMeta, int count);

        public bool Unlocked() => unlockTech == null || !world.Exists() || world.techs.IsApplied(unlockTech);

        /// <summary>Whether the card can be played on a zone of the other region.</summary>
        public virtual bool CanZoneSend(MultiplayerZoneMetadata meta) => true;

        public void PayForCard()
        {
            global.dollar_currency -= dollarCost;
            global.ledger.Record(Locale.T("Uplink"), -dollarCost);
        }

        public virtual void Send() => PayAndPlaySound();

        public virtual void Send(int zoneIndex)
        {
            PayAndPlaySound();
            if (!showNotification)
                return;
            var color = notificationColour;
            Match.network.SendImmediateMethod(
                VantorPacket.Target.Player,
                nameof(MultiplayerInteractor.ReceiveZoneNotification),
                zoneIndex,
                notificationLabel,
                notificationIcon,
                color.R,
                color.G,
                color.B,
                color.A
            );
        }

        void PayAndPlaySound()
        {
            PayForCard();
            SoundController.Play("audio/send_gift", SoundController.Group.ui);
        }
    }
}
