/*
 * Turns remarks about an initiative's special rules into options whose titles are whole sentences.
 * The constructor passes each remark through the private Add method, which localises it under a
 * tag of its own and gives it the shared picture. These options only describe the rules; nothing
 * here applies them.
 */
namespace com.vantorstudios.foundation;

/// <summary>Remarks about special rules for an initiative.</summary>
public class SpecialOutcome : DropdownDataSource<SpecialOutcome.Type>
{
    /// <summary>
    /// InsuructorSmugglerConditionRemove, ADCostIncrease and Placeholder have no option, so
    /// GetOption returns null for them. Code that looks up a remark has to allow for this.
    /// </summary>
    public enum Type
    {
        TCTank = 0,
        DDEvolve = 1,
        DDCostReduce = 2,
        DDCostIncrease = 3,
        TCCostSet6 = 4,
        TCCostIncrease = 5,
        TCCostReduce = 6,
        WLEvolve = 7,
        WLCostIncrease = 8,
        WLCostSet0 = 9,
        SMCostIncrease = 10,
        InsuructorSmugglerConditionRemove = 11,
        GECostIncrease = 12,
        InsurgentUnlock = 13,
        ADCostIncrease = 14,
        CheatEvolve = 15,
        DamCostDynamic = 16,
        InstructorConditionRemove = 17,
        ZoneAction = 18,
        Placeholder = 19,
    }

    public SpecialOutcome()
    {
        // The whole sentence is what Locale.Text receives, so a change of wording also changes the
        // text that is looked up for translation.
        Add(Type.TCTank, "Special Mechanic: This initiative is changed to a Tank, when playing as the Tank Commander.");
        Add(
            Type.DDEvolve,
            "Special Mechanic: Funded at the start of the game, when playing as the Development Director."
        );
        Add(Type.DDCostReduce, "Special Mechanic: Reduced cost when playing as the Development Director.");
        Add(Type.DDCostIncrease, "Special Mechanic: Increased cost when playing as the Development Director.");
        // The amount is part of the sentence and is not read from any cost field. If the rule's
        // amount changes, this text has to change with it; the same holds for WLCostSet0.
        Add(Type.TCCostSet6, "Special Mechanic: Cost set to $6 when playing as the Tank Commander.");
        Add(Type.TCCostIncrease, "Special Mechanic: Increased cost when playing as the Tank Commander.");
        Add(Type.TCCostReduce, "Special Mechanic: Reduce cost when playing as the Tank Commander.");
        Add(Type.WLEvolve, "Special Mechanic: Funded at the start of the game, when playing as the Warlord.");
        Add(Type.WLCostIncrease, "Special Mechanic: Increased cost when playing as Warlord.");
        Add(Type.WLCostSet0, "Special Mechanic: Cost set to $0 when playing as Warlord");
        Add(Type.SMCostIncrease, "Special Mechanic: Increased cost when playing as the Smuggler.");
        Add(
            Type.InstructorConditionRemove,
            "Special Mechanic: Removes unlock dependency on Coalition Unit 1 when using Instructor advisor."
        );
        Add(Type.GECostIncrease, "Special Mechanic: Increased cost when playing as the General.");
        Add(
            Type.InsurgentUnlock,
            "Special Mechanic: Unlocked when Insurgency starts by default. Unlocked when the game starts when playing as General."
        );
        Add(Type.CheatEvolve, "Special Mechanic: Unlocked for free when using 'Shock & Awe' Cheat.");
        Add(Type.DamCostDynamic, "Special Mechanic: Cost changes over time.");
        Add(
            Type.ZoneAction,
            "Special Mechanic: Initiative rollout is linked to this Initiative, will always rollout to Zones."
        );
    }

    /// <summary>
    /// Uses Tags.SpecialOutcome where the one-argument-list AddLocalised would use Tags.Dropdown,
    /// which keeps these remarks apart from ordinary dropdown titles.
    /// </summary>
    void Add(Type outcome, string note) => AddLocalised<Tags.SpecialOutcome>(outcome, note, "icons/bullet");
}
