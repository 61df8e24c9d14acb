namespace vantor.game;

public partial class Ability
{
    public partial class SubAbility
    {
        public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
        {
            if (version < SerializationVersion.V13)
            {
                ReadOldRecord(context);
                return;
            }
            context.Serialize(ref last_use).Serialize(ref allow_rebel_controlled).Serialize(ref needs_intel);
            SerializeButton(context);
        }

        void SerializeButton(Context context) =>
            context
                .Serialize(ref slot_index)
                .Serialize(ref token_image)
                .Serialize(ref button_state)
                .Serialize(ref authority_cost);

        // In old saves, the active and the passive part of an ability each have a countdown and a party. Today only the
        // ability itself has them. It gets the countdown of its passive part and the party of its active one.
        void ReadOldRecord(Context context)
        {
            var dropped = new Ability(parent.abilitySystem, parent.type);
            var (timed, sided) = type == SubAbilityType.passive ? (parent, dropped) : (dropped, parent);

            context.Serialize(ref timed.dollar_cost).Serialize(ref timed.turns_left).Serialize(ref last_use);
            timed.SerializeModifier(context);
            context.Serialize(ref timed.extra_delay_between_uses);
            context.Serialize(ref allow_rebel_controlled).Serialize(ref needs_intel);
            context.Serialize(ref timed.base_delay_between_uses);
            SerializeButton(context);
            context.Serialize(ref sided.party);
        }
    }
}
