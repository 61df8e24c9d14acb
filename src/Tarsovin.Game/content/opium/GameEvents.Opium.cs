/*
 * Tells the player how the opium economy is developing and in a few cases changes it. Event
 * methods answer condition_global and condition_local with a bool, act when outcome is set, and
 * return null for a phase they do not handle. Those with a trigger name are tied to that trigger,
 * while the others rest on their conditions. Some ask whether another event has fired, which puts
 * the hints about hidden fields in order and lets the two freak summers exclude each other. Much
 * of the advice depends on opium_start and opium_compensation, the flags of two initiatives that
 * the player can fund.
 */
namespace vantor.game;

// Events about the opium economy. They do not check for the opium map, because scenarios can grow poppies on any map.
public partial class GameEvents
{
    [DovrexEvent(trigger: "opium_rumours")]
    bool? opium_rumours()
    {
        if (outcome)
        {
            // Passing false for doLock opens the initiative. Later events urge the player to fund
            // opium_start, so the unlock belongs with the message that announces it.
            techs.PadlockTech("opium_start", doLock: false);
            Tell(
                "Opium farming rumoured",
                "Hidden Poppy Fields are producing opium. The drug trade will greatly increase Insurgent strength and make the region harder to stabilise. New Initiatives unlocked.",
                "opiumfield"
            );
        }
        return null;
    }

    [DovrexEvent(trigger: "opium_discovered")]
    bool? opium_discovered()
    {
        // The message gives away the zone, so it waits until the player has full intel there.
        if (condition_local)
            return local.full_intel;
        if (!outcome)
            return null;

        // Soldiers can destroy fields once opium_start is funded; until then the advice points to
        // the initiative. Its name comes from NameOfInitiative, so the sentence holds no copy of
        // it.
        string advice = global.opium_start
            ? Text("Use soldiers to destroy it.")
            : Text("Fund {0} to enable soldiers to destroy Poppy Fields.", NameOfInitiative("opium_start"));
        ShowDialog(
            EventTitle("Poppy Field discovered"),
            EventDescription("A Poppy Field in {zone} is being used to produce opium.") + " " + advice,
            "opiumfield",
            zone
        );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? opium_out_of_control()
    {
        if (condition_global)
            return global.opium_total_production >= 3 && !IsWarOver && global.insurgency_started;
        if (outcome)
            Tell(
                "{operation} losing War on Drugs",
                "Opium Production is out of control, greatly increasing Insurgent strength and threatening {operation_s} reputation. Destroy Poppy Fields to disrupt the drug trade.",
                "opiumfieldbusy"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, trigger: "opium_destroyed", tag: Tag.BasicTip)]
    bool? opium_destroyed()
    {
        if (condition_global)
            return global.opium_start && !IsWarOver;
        if (!outcome)
            return null;

        // Chosen when the event takes effect, so funding the programme changes the text from the
        // next destroyed field on. The hostility it mentions is only reported here; this method
        // does not raise it.
        string reaction = global.opium_compensation
            ? Text("Employment support programmes prevent wide scale loss of livelihoods and avoid local hostility.")
            : Text(
                "Fund {0} to prevent locals from becoming hostile when a Poppy Field is destroyed. Hostile population increased.",
                NameOfInitiative("opium_compensation")
            );
        ShowDialog(
            EventTitle("Poppy Field in {zone} destroyed"),
            reaction + " " + EventDescription("No opium will be produced here, for now..."),
            "opiumfielddestroyed",
            zone
        );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? opium_destruction_anger()
    {
        // Serves as a warning ahead of opium_uprising: three destroyed fields are enough here,
        // while the uprising needs four. Funding opium_compensation rules out both.
        if (condition_global)
            return global.opium_start && !IsWarOver && global.opium_fields_destroyed >= 3 && !global.opium_compensation;
        if (outcome)
            Tell(
                "Poppy Field destruction causing hostility",
                "When Poppy Fields are destroyed, locals blame {operation} for destroying their livelihoods. Fund {0} to keep them from turning hostile.",
                "opiumfielddestroyed",
                NameOfInitiative("opium_compensation")
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, trigger: "opium_uprising")]
    bool? opium_uprising()
    {
        if (condition_global)
            return !global.opium_compensation
                && !IsWarOver
                && global.opium_fields_destroyed >= 4
                && Utils.Chance(0.05f);
        // The zone must have lost a field of its own, and at most 5 turns ago, so fields destroyed
        // elsewhere do not make it rise. Stability is a fraction here, with the limit at a
        // quarter.
        if (condition_local)
            return local.opium_local_fields_destroyed >= 1
                && local.opium_turns_since_last_had_field <= 5
                && local.stability < 0.25f;
        if (outcome)
        {
            // Adds one more than the difficulty, so a difficulty of 0 still adds 1 and a
            // difficulty of 2 adds 3.
            local.r2rr += global.difficulty + 1;
            TellHere(
                "Local Uprising in {zone}",
                "Destruction of Poppy Fields in {zone} have left locals without income, sparking a local Insurgent uprising.",
                "opiumfielddestroyed"
            );
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? opium_undiscovered_zone()
    {
        // Waits until a discovery has been reported, so the player already knows what a Poppy
        // Field is. With three or more known fields the hint is dropped.
        if (condition_global)
            return !IsWarOver
                && global.opium_total_production > 0.4f
                && global.opium_num_fields_discovered <= 2
                && EventFired(nameof(opium_discovered));
        // The closing pattern needs a token that exists and is undiscovered; without a token it is
        // simply false. Zones with soldiers are left out, because the advice is to send some.
        if (condition_local)
            return !local.full_intel
                && local.num_soldiers <= 0
                && local.has_opium
                && local.opium_production > 0.7f
                && here.tokens.GetToken<OpiumField>() is { discovered: false };
        if (outcome)
            TellHere(
                "Suspected Poppy Field in {zone}",
                "Increased Opium Production points to the existence of an undiscovered Poppy Field. Use soldiers to discover it.",
                "opiumfield"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? opium_undiscovered_region()
    {
        // Follows opium_undiscovered_zone, which must have fired first. It can pass on turns
        // divisible by 12, such as 24 or 36, and with at least 5 hidden against at most 2 known
        // fields the hidden ones are in the majority.
        if (condition_global)
            return !IsWarOver
                && Turn % 12 == 0
                && global.opium_total_production > 2
                && global.opium_num_fields_undiscovered >= 5
                && global.opium_num_fields_discovered <= 2
                && EventFired(nameof(opium_undiscovered_zone));
        if (outcome)
            Tell(
                "Large number of undiscovered Poppy Fields",
                "Significantly increased Opium Production points to the existence of multiple undiscovered Poppy Fields. Use a soldier to discover them.",
                "opiumfieldbusy"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, tag: Tag.BasicTip)]
    bool? opium_no_remove()
    {
        // Looks at the region as a whole and so waits for a production above 1.5. Once opium_start
        // is funded, this reminder and the next one stop.
        if (condition_global)
            return !global.opium_start && global.opium_total_production > 1.5f;
        if (outcome)
            UrgeCounterNarcotics();
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, tag: Tag.BasicTip)]
    bool? opium_soldiers_no_remove()
    {
        if (condition_global)
            return !global.opium_start && global.opium_total_production > 0;
        // Finds soldiers who stand on a field with no rebels to fight and have been there for more
        // than 10 on the timer. Such a clear case justifies the reminder at any production above
        // 0.
        if (condition_local)
            return local.has_opium
                && local.num_soldiers > 0
                && local.total_rebels < 1
                && local.soldier_present_timer > 10;
        if (outcome)
            UrgeCounterNarcotics();
        return null;
    }

    /// <summary>
    /// Shared by the two reminders above, so the player reads the same advice whichever of them
    /// comes up.
    /// </summary>
    void UrgeCounterNarcotics() =>
        TellHere(
            "Fund {0} initiative",
            "This will let soldiers destroy Poppy Fields and prevent insurgents from benefiting from the Opium Trade.",
            "opiumfield",
            NameOfInitiative("opium_start")
        );

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? opium_favorable_summer()
    {
        // Refuses once the drought has fired, and the drought refuses in the same way, so after
        // one kind of summer the other stays out.
        if (condition_global)
            return RollForFreakSummer() && !EventFired(nameof(opium_bad_summer));
        if (outcome)
        {
            // Later arguments are worse for the player in both summers: here growth rises from 8%
            // to 20%, and in the drought the cut shrinks from 20% to 8%.
            global.MultiplyOpiumProduction(global.ByDifficulty(1.08f, 1.12f, 1.15f, 1.2f));
            global.gov_perception_max += 0.5f;
            Tell(
                "Farmers celebrate exceptional harvest",
                "A favorable summer for crop growing has increased region wide support, but also boosted the growth of Poppy Fields.",
                "rural"
            );
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? opium_bad_summer()
    {
        if (condition_global)
            return RollForFreakSummer() && !EventFired(nameof(opium_favorable_summer));
        if (outcome)
        {
            global.MultiplyOpiumProduction(global.ByDifficulty(0.8f, 0.85f, 0.9f, 0.92f));
            // The exact opposite of the good summer's 0.5, so each summer is a trade: this one
            // means less opium but also less support.
            global.gov_perception_max -= 0.5f;
            Tell(
                "Drought impacts harvest",
                "A poor summer for crop growing has reduced region wide support, but also reduced the growth of Poppy Fields used for Opium Production.",
                "desert"
            );
        }
        return null;
    }

    /// <summary>
    /// The two summers share these odds but roll separately. At 0.002 a roll succeeds once in 500
    /// on average, and production must be at least 1 for the harvest to matter.
    /// </summary>
    bool RollForFreakSummer() => global.opium_total_production >= 1 && Utils.Chance(0.002f) && !IsWarOver;

    [DovrexEvent(trigger: "opium_auth_loss", tag: Tag.BasicTip)]
    bool? opium_first_auth_loss()
    {
        // The trigger already marks the moment of the loss, so all that remains to check is that
        // the war is still on.
        if (condition_global)
            return !IsWarOver;
        if (outcome)
            TellHere(
                "Poppy Field in {zone} damaging Reputation",
                "If you let Poppy Fields grow without taking action, {operation}’s Reputation will suffer. Use soldiers to destroy established fields as a priority.",
                "opiumfieldbusy"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? opium_winning_drug_war()
    {
        // The message credits the player, so opium_start must be funded; low production alone is
        // not enough. A production of 0 also qualifies, and the check can pass on every twelfth
        // turn.
        if (condition_global)
            return global.opium_start
                && !IsWarOver
                && Turn % 12 == 0
                && global.stability_perc > 0.65f
                && global.opium_total_production < 0.6f;
        if (outcome)
            Tell(
                "Opium Production has collapsed region wide",
                "Thanks to the efforts of {operation}, Opium Production in this region has effectively ceased.",
                "rural"
            );
        return null;
    }
}
