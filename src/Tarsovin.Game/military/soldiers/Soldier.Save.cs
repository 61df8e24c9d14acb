using static com.vantorstudios.foundation.SerializationVersion;

namespace vantor.game;

public abstract partial class Soldier
{
    const string DutyChapter = "SoldierDuties";

    /// <summary>
    /// Saves or loads the values that are not part of the soldiers' records. Older saves do not have this chapter.
    /// </summary>
    public static void SerializeDuties(Context context, WorldTokens tokens)
    {
        bool isSaving = context.phase == Phase.Saving;
        var units = tokens.GetTokens<Soldier>(unit => isSaving ? unit.IsSerializable : unit.wasLoaded);
        if (!context.OptionalChapter(DutyChapter, isNeeded: units.Count > 0))
            return;
        foreach (var unit in units)
            context.Serialize(ref unit.turnsSinceDeployed).Serialize(ref unit.hasTankSquashed);
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        context.Serialize(ref withdraw_timer);
        context.Serialize(ref withdraw_extended_count);
        context.Serialize(ref isWithdrawing);
        context.Serialize(ref isBuilding);
        context.Serialize(ref isFighting);
        context.Serialize(ref isSearching);
        context.Serialize(ref isPreventing);
        context.Serialize(ref isSupporting);
        if (version >= V3)
        {
            context.Serialize(ref isCaveClearing);
            context.Serialize(ref isGatheringTankDepot);
        }
        if (version <= V3)
            SerializeTravel(context, version);
        if (version >= V13)
            context.Serialize(ref isGatheringSpecialistDepot);
        if (version >= V26)
            context.Serialize(ref isOpiumClearing);
        if (version >= V36)
            SerializeInfection(context);

        if (phase != Phase.Loading)
            return;
        lockMovement |= isWithdrawing;
        // A guess for older saves: the tanks of a unit that has arrived have already caused their casualties. In newer
        // saves, SerializeDuties loads the value afterwards.
        hasTankSquashed = has_arrived;
        UpdateFill();
        ApplyAttachmentStyling();
    }

    void SerializeInfection(Context context)
    {
        context.Serialize(ref scenario_southern_has_malaria);
        context.Serialize(ref scenario_southern_infection_timer);
        context.Serialize(ref scenario_southern_malaria_combat_mod);
        context.Serialize(ref scenario_southern_malaria_notification);
        context.Serialize(ref scenario_southern_malaria_timer);
    }
}
