/*
 * Handles what a soldier carries, either a tank or a specialist: whether it may be picked up, how
 * it is counted and what it does to a zone. AddAttachment uncounts the old attachment and plays
 * the particles, and OnAttachmentAdded counts the new one and applies its look and effects.
 * GiveUpAttachment goes the other way. The counts in global and the flags in a zone's simulation
 * are shared with other units, so each addition needs its matching removal.
 */
using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.game;

public abstract partial class Soldier
{
    /// <summary>The particles of the latest attachment, while they play.</summary>
    public EffectParticle? attachmentEffect;

    /// <summary>The particles that play where an attachment is picked up.</summary>
    public static string? RippleOf(AttachmentType attachment) =>
        attachment switch
        {
            AttachmentType.Tank => "prefabs/Particles/TankCollectRipple",
            AttachmentType.RuralSpecialist => "prefabs/Particles/SpecialistRuralRipple",
            AttachmentType.RemoteSpecialist => "prefabs/Particles/SpecialistRemoteRipple",
            AttachmentType.UrbanSpecialist => "prefabs/Particles/SpecialistUrbanRipple",
            _ => null,
        };

    /// <summary>
    /// The first reason that applies wins: a unit with a tank that is offered another one in a
    /// forest gets Duplicate, not TerrainNotSuitable. None means that the attachment fits, and
    /// NoneReplacement that it would replace a different one.
    /// </summary>
    public override AttachmentFailReason CanUseAttachment(AttachmentType candidate)
    {
        if (isWithdrawing)
            return AttachmentFailReason.Unknown;
        if (HasAttachment(candidate))
            return AttachmentFailReason.Duplicate;
        var tags = boundZone.tags;
        if (candidate == AttachmentType.Tank && (tags.Contains("forest") || tags.Contains("mountain")))
            return AttachmentFailReason.TerrainNotSuitable;
        return attachment == AttachmentType.None ? AttachmentFailReason.None : AttachmentFailReason.NoneReplacement;
    }

    public override void AddAttachment(AttachmentType attachment)
    {
        // The old attachment must be uncounted while the field still holds it. The parameter hides
        // the field, hence "this". A unit that carries nothing matches no case, so no count
        // changes.
        UpdateAttachmentTotals(this.attachment, -1);
        base.AddAttachment(attachment);
        if (RippleOf(attachment) is not { } ripple)
            return;
        attachmentEffect?.Destroy();
        attachmentEffect = world.effects.Play(ripple, position.X, position.Y, Node);
    }

    // If the unit has not started yet, OnStart applies the specialist's bonus.
    public override void OnAttachmentAdded(AttachmentType attachment)
    {
        UpdateAttachmentTotals(attachment, +1);
        if (!Enum.IsDefined(attachment))
            return;
        ApplyAttachmentStyling();
        if (hasStarted)
            UpdateLocalSepecialistBuffs(entering: true);
    }

    /// <summary>
    /// The zone effects are looked up from the unit's current attachment, not from the parameter.
    /// So this has to run before the attachment is removed, as in GiveUpAttachment.
    /// </summary>
    public override bool ResetAttachment(AttachmentType attachment)
    {
        if (hasStarted)
            UpdateLocalSepecialistBuffs(entering: false);
        return true;
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        // The effect is advanced from here while it runs. Once it has stopped, it is destroyed and
        // the reference is dropped.
        if (attachmentEffect is { running: true })
        {
            attachmentEffect.Run();
            return;
        }
        attachmentEffect?.Destroy();
        attachmentEffect = null;
    }

    /// <summary>Changes the region's count of this party's units with the attachment.</summary>
    public void UpdateAttachmentTotals(AttachmentType attachment, int dir)
    {
        switch (attachment)
        {
            case AttachmentType.Tank:
                Tally(ref global.total_int_soldier_tank, ref global.total_nat_soldier_tank);
                break;
            case AttachmentType.RuralSpecialist:
                Tally(ref global.total_int_soldier_rural, ref global.total_nat_soldier_rural);
                break;
            case AttachmentType.RemoteSpecialist:
                Tally(ref global.total_int_soldier_remote, ref global.total_nat_soldier_remote);
                break;
            case AttachmentType.UrbanSpecialist:
                Tally(ref global.total_int_soldier_urban, ref global.total_nat_soldier_urban);
                break;
        }

        // The conditional picks a reference, so the addition changes the field itself. For a
        // national unit with a tank, a dir of -1 lowers total_nat_soldier_tank by one.
        void Tally(ref int coalition, ref int national) => (nat_soldier ? ref national : ref coalition) += dir;
    }

    /// <summary>
    /// Adds or removes the effects of the unit's specialist in a zone. The default is the zone that the unit is in.
    /// </summary>
    public void UpdateLocalSepecialistBuffs(bool entering, ZoneController? zone = null)
    {
        zone ??= boundZone;
        var local = zone.simulation;
        // While a unit withdraws, another one may already be in the zone.
        bool remains = entering || zone.tokens.HasToken<Soldier>(it => it != this && it.HasAttachment(attachment));
        if (attachment == AttachmentType.RuralSpecialist)
            local.has_rural_specialist = remains;
        else if (attachment == AttachmentType.RemoteSpecialist)
            local.has_remote_specialist = remains;
        else if (attachment == AttachmentType.UrbanSpecialist)
            local.has_urban_specialist = remains;

        // The flags above apply in any type of zone, but goodwill needs a specialist that matches
        // it. An urban specialist adds 4 on entering an urban zone and takes 4 away on leaving.
        // Unlike the flags, goodwill is counted per unit, so a second specialist does not stop the
        // removal.
        if (!SpecialistSuits(zone))
            return;
        float goodwill = attachment == AttachmentType.UrbanSpecialist ? 4 : 2;
        local.gov_perception_local_mod += entering ? goodwill : -goodwill;
    }

    bool SpecialistSuits(ZoneController zone) =>
        (attachment, zone.core_zone_type)
            is
                (AttachmentType.RuralSpecialist, CoreZoneType.Rural)
                or
                (AttachmentType.RemoteSpecialist, CoreZoneType.Remote)
                or
                (AttachmentType.UrbanSpecialist, CoreZoneType.Urban);

    void GiveUpAttachment()
    {
        var carried = attachment;
        // This comes first because it reads the attachment that RemoveAttachment is about to take
        // away.
        ResetAttachment(carried);
        if (!RemoveAttachment(carried))
            return;
        // Withdraw has already done this.
        if (!isWithdrawing)
            UpdateAttachmentTotals(carried, -1);
        Log.Info("Removed {0} attachment.", carried);
    }
}
