/*
 * Lets the player answer rumours of an attack with raids by night, raids by day or nothing.
 * underground_cell tests the conditions and registers one method for each option, which describes
 * the option and, if outcome is true, also applies it. Raids that find the cell lower
 * rebel_max_strength_local; the others end in ReportFalseRumours or LetCellEscape, which both
 * kinds of raid share. Dismissing the rumours rolls against the zone's hostile support instead.
 */
namespace vantor.game;

public partial class GameDecisions
{
    const string CellEscaped = "Insurgent activity was discovered, but those planning the attack have escaped.";

    // With maxfire 0, the engine never chooses this decision. Only the debug window brings it up.
    [NarrativeDecision(maxfire: 0)]
    bool? underground_cell()
    {
        // The draw comes first, so it is made even before the insurgency has started. RollForStory
        // is reached only if both other tests pass.
        if (condition_global)
            return Utils.Chance(0.001f) && global.insurgency_started && RollForStory();
        if (condition_local)
            return !here.tags.Contains("city")
                && local.stability > 0.2f
                && !local.zone_rebel_control
                && local.full_intel;
        if (!present_decision)
            return null;

        Present(
            "Rumours of underground Insurgent cell in {zone}",
            "A civilian informant has indicated that an underground Insurgent cell may be planning a suicide bomb attack in {zone}. If these rumours are true, {operation} has an opportunity to prevent a tragedy. What action should we take?",
            "rebelsymbol"
        );
        AddOption("authorise_night_raids", RaidByNight);
        AddOption("dismiss_concerns", DismissRumoursOfCell);
        AddOption("increase_daytime_raids", RaidByDay);
        return null;
    }

    /// <summary>
    /// The loss of support comes before the search and does not depend on its result: the zone pays
    /// the 4 even if the cell is captured.
    /// </summary>
    void RaidByNight(bool outcome)
    {
        RequireSoldiers();
        Describe(
            "Authorise Night Raids",
            "Dedicate Soldiers to conduct night raids in suspected villages, increasing the likelihood of disrupting Insurgent activity.\nSignificantly decrease local Support Level.\nSignificantly increase local Hostility."
        );
        if (outcome)
        {
            Neutral(
                "Authorised Night Raids",
                "Conducted night raids in suspected villages.\nSignificantly decrease local Support Level.\nSignificantly increase local Hostility.\nAwaiting report..."
            );
            ShiftZoneSupport(-4, hostileShare: 0.5f);
        }

        // The first force that is present decides, and forces do not add up: one of
        // num_int_soldiers gives 0.6 to 0.75, whatever num_nat_soldiers is. With neither, the
        // chance is a fixed 0.1 and nothing is drawn.
        float discoveryChance =
            local.num_int_soldiers >= 1 ? Rand.Float(0.6f, 0.75f)
            : local.num_nat_soldiers >= 1 ? Rand.Float(0.4f, 0.6f)
            : 0.1f;
        // Without interpreters, the raids find out nothing.
        if (!techs.IsApplied("interpreters_&_guides"))
            return;

        // This branch applies its effects without testing outcome, so it relies on Hope being true
        // only when the option is carried out. The branches after it must test outcome, since a
        // false result can also mean that the option is just being described.
        if (Hope(outcome, discoveryChance, "{0} Insurgents discovered."))
        {
            Good(
                "Raids successful - Insurgents found",
                "{operation} night raids successfully rooted out the Insurgent cell, and its members have been captured.\nDecrease Insurgent Capability."
            );
            global.rebel_max_strength_local -= 2;
        }
        else if (outcome && local.hostile_support_perc > 0.75f)
        {
            // Which failure is reported takes no further draw: a hostile share of 0.8 ends here,
            // one of 0.75 lets the cell escape.
            ReportFalseRumours();
        }
        else if (outcome)
        {
            Bad("Raids unsuccessful - Insurgents escape", CellEscaped);
            LetCellEscape();
        }
    }

    void DismissRumoursOfCell(bool outcome)
    {
        Describe("Dismiss concerns", "Rumours alone are not enough to act upon.");
        if (outcome)
            Neutral("Dismissed concerns", "Rumours alone were not enough to act upon.");
        // Without hostile support there is no risk, so no chance is shown or rolled.
        if (local.hostile_support_perc <= 0)
            return;
        Flavour("Unknown chance rumours are true.");
        LastRowIsChance(local.hostile_support_perc);
        // The hostile share is itself the chance, so 0.3 means an attack in about three of ten
        // cases. The || stops before the roll while the option is only described.
        if (!outcome || !RecordChance(Utils.Chance(local.hostile_support_perc)))
            return;

        Bad(
            "Rumours true - Insurgent cell emerges",
            "The underground cell have carried out a devastating attack, killing civilians.\nDecrease Local Support Level."
        );
        local.rebel_visual_activity = true;
        // Adds 1 or 2, since the maximum is exclusive.
        local.local_autospawn += Rand.Int(1, 3);
        local.force_rebels_visible = true;
    }

    void RaidByDay(bool outcome)
    {
        Describe(
            "Increase daytime raids",
            "These rumours are worth investigating further, though not at risk of the significant loss of local support that night raids would likely cause.\nSlightly decrease local Support Level."
        );
        if (outcome)
        {
            Neutral(
                "Increase daytime raids",
                "Investigated rumours further without resorting to night time raids. Slightly decrease local Support Level.\nAwaiting report..."
            );
        }

        // Does not need the interpreters that raids by night depend on. A raid that fails draws
        // again: six in ten report false rumours, and in the rest the cell escapes.
        if (Hope(outcome, HasLocalSecurityForces ? 0.05f : 0.1f, "{0} Insurgents discovered."))
        {
            Good(
                "Raids successful - Insurgents found",
                "{operation} daytime raids successfully rooted out the Insurgent cell, and its members have been captured.\nDecrease Insurgent Capability."
            );
            global.rebel_max_strength_local -= 2;
            if (techs.IsApplied("local_militia"))
                local.gov_perception_local_mod -= 3;
        }
        else if (outcome && Utils.Chance(0.6f))
        {
            ReportFalseRumours();
        }
        else if (outcome)
        {
            Neutral("Raids unsuccessful - Insurgents escape", CellEscaped);
            LetCellEscape();
        }
    }

    void ReportFalseRumours() =>
        Neutral("Raids unsuccessful - false rumours", "No Insurgent activity was discovered, the rumours were untrue.");

    /// <summary>
    /// Tests nothing itself, so callers must make sure that outcome is true. The 2 added to
    /// rebel_max_strength_local equals what a capture takes away, which puts 4 between the two
    /// results.
    /// </summary>
    void LetCellEscape()
    {
        local.local_autospawn += 2;
        global.rebel_max_strength_local += 2;
    }
}
