/*
 * Turns funded initiatives into proposals to build something in a zone, which the player can
 * approve, oversee or reject. Each decision method is one script that is run with different flags:
 * condition_global asks whether the proposal may come up now, condition_local whether the zone
 * fits, and present_decision builds the text and the options. The global test goes through
 * RollForProposal. The presentation hands its texts to OfferRegionalProject, with prices already
 * drawn, or to OfferLocalProject, which draws prices itself. Costs are therefore settled before
 * the player chooses.
 */
namespace vantor.game;

// Proposals to build something. They come from secure zones, after the matching initiative has been funded. The maximum
// of Rand.Int is exclusive, so some of the draws always give the same price. They must stay, because later random
// numbers depend on them.
public partial class GameDecisions
{
    /// <summary>
    /// A return of true or false answers the flag that is set, and null means that there is nothing
    /// to answer. The conditions are tested first and return, so no price is drawn and no option is
    /// added while only a condition is being asked.
    /// </summary>
    [NarrativeDecision]
    bool? build_power_station()
    {
        if (condition_global)
            return RollForProposal("electricity_1", 0.007f);
        // The other regional projects insist on IsUrban, but a power station may also go to a
        // rural zone. The brackets matter: without them, && would bind first and an urban zone
        // would pass without being secure.
        if (condition_local)
            return IsSecure && (IsRural || IsUrban);
        if (!present_decision)
            return null;

        Present(
            "New power station proposed",
            "Authorities in {zone} want to build a power station that would improve the provision of electricity across the whole region. How should we proceed?",
            "city"
        );
        // Arguments are evaluated as written, so the plain price is drawn before the overseen one.
        // The draws give 9 to 11 and 15 to 19, so oversight costs at least 4 more and is paired
        // with corruption_low instead of corruption_vhigh.
        OfferRegionalProject(
            "build power station",
            "Power station built",
            support_high,
            plain: (Rand.Int(9, 12), corruption_vhigh),
            overseen: (Rand.Int(15, 20), corruption_low)
        );
        return null;
    }

    [NarrativeDecision]
    bool? build_hospital()
    {
        if (condition_global)
            return RollForProposal("core_health_care", 0.003f);
        if (condition_local)
            return IsSecure && IsUrban;
        if (!present_decision)
            return null;

        Present(
            "New hospital proposed",
            "Authorities in {zone} want to build a hospital that would improve the provision of healthcare across the whole region. How should we proceed?",
            "city"
        );
        // The plain price comes out as 4 and the overseen one as 6 or 7, so oversight costs 2 or 3
        // more here.
        OfferRegionalProject(
            "build hospital",
            "Hospital built",
            support_medium,
            plain: (Rand.Int(4, 5), corruption_high),
            overseen: (Rand.Int(6, 8), corruption_medium)
        );
        return null;
    }

    [NarrativeDecision]
    bool? build_university()
    {
        if (condition_global)
            return RollForProposal("school_regeneration", 0.002f);
        if (condition_local)
            return IsSecure && IsUrban;
        if (!present_decision)
            return null;

        Present(
            "New university proposed",
            "Authorities in {zone} want to build a university that would improve the provision of post-school education across the whole region. How should we proceed?",
            "city"
        );
        OfferRegionalProject(
            "build university",
            "University built",
            support_medium,
            plain: (Rand.Int(3, 5), corruption_medium),
            overseen: (Rand.Int(6, 8), corruption_low)
        );
        return null;
    }

    [NarrativeDecision]
    bool? build_museum()
    {
        if (condition_global)
            return RollForProposal("development_bank", 0.003f);
        if (condition_local)
            return IsSecure && IsUrban;
        if (!present_decision)
            return null;

        Present(
            "New museum proposed",
            "Authorities in {zone} want to build a museum to celebrate the historical and cultural importance of the region. How should we proceed?",
            "city"
        );
        // The plain price comes out as 2 and the overseen one as 4 or 5.
        OfferRegionalProject(
            "build museum",
            "Museum built",
            support_low,
            plain: (Rand.Int(2, 3), corruption_medium),
            overseen: (Rand.Int(4, 6), corruption_low)
        );
        return null;
    }

    [NarrativeDecision]
    bool? build_park()
    {
        if (condition_global)
            return RollForProposal("urban_outreach_1", 0.008f);
        // Stricter than the museum, which has the same prices: a secure urban zone with a
        // stability of 0.99 can get a museum but not a park.
        if (condition_local)
            return IsSecure && IsUrban && local.stability >= 1;
        if (!present_decision)
            return null;

        Present(
            "New park proposed",
            "Authorities in {zone} want to build a vast, new park, with gardens, public gathering places and a play area for families. This would be seen as a tangible sign of progress in the region. How should we proceed?",
            "city"
        );
        OfferRegionalProject(
            "build park",
            "Park built",
            support_low,
            plain: (Rand.Int(2, 3), corruption_medium),
            overseen: (Rand.Int(4, 6), corruption_low)
        );
        return null;
    }

    [NarrativeDecision]
    bool? build_juice_factory()
    {
        if (condition_global)
            return RollForProposal("crop_development", 0.008f);
        if (condition_local)
            return IsSecure && IsRural && here.tags.Contains("grassland");
        if (!present_decision)
            return null;

        Present(
            "Pomegranate juice factory proposed",
            "Authorities in {zone} want to build a pomegranate juicing factory which will create a large number of jobs in the zone. From this location the produce can be shipped across the region and to export markets. How should we proceed?",
            "city"
        );
        OfferLocalProject("build factory", "Factory built", Achievement.juice_factory);
        return null;
    }

    [NarrativeDecision]
    bool? build_pistachio_production()
    {
        if (condition_global)
            return RollForProposal("crop_development", 0.026f);
        // Asks for the forest tag but neither for a rural nor an urban zone. The juice factory
        // depends on the same initiative, but needs rural grassland and has less than a third of
        // this chance per check (0.008 against 0.026).
        if (condition_local)
            return IsSecure && here.tags.Contains("forest");
        if (!present_decision)
            return null;

        Present(
            "Pistachio cultivation centre proposed",
            "Local people have been picking pistachios here for many years. {operation} could build a pistachio cultivation centre which will generate a large number of jobs in {zone} and help improve yields. How should we proceed?",
            "river"
        );
        OfferLocalProject("build centre", "Centre built", Achievement.pistachio_factory);
        return null;
    }

    /// <summary>
    /// The chain stops at the first failure. No random number is drawn before the initiative is
    /// applied and Turn has reached 11, and RollForStory is only called after the draw for chance
    /// has succeeded, which at 0.008 is about once in 125 draws. Another order would change how
    /// many random numbers are used.
    /// </summary>
    bool RollForProposal(string initiative, float chance) =>
        techs.IsApplied(initiative) && Turn > 10 && Utils.Chance(chance) && RollForStory();

    /// <summary>
    /// Draws nothing itself, so the order of the arguments at the call fixes the random sequence.
    /// Each tuple keeps a price together with the corruption that belongs to it, while texts,
    /// support and a riskFactor of 1 are the same for both ways of building.
    /// </summary>
    void OfferRegionalProject(
        string thing,
        string done,
        NamedFloat support,
        (int Cost, NamedFloat Corruption) plain,
        (int Cost, NamedFloat Corruption) overseen
    )
    {
        AddOption(
            "approve_regional_project",
            approve_regional_project(
                Text(thing),
                Text(done),
                plain.Cost,
                plain.Corruption,
                support,
                Text("Approve project"),
                riskFactor: 1
            )
        );
        AddOption(
            "oversight_regional_project",
            oversight_regional_project(
                Text(thing),
                Text(done),
                overseen.Cost,
                overseen.Corruption,
                support,
                riskFactor: 1
            )
        );
        AddOption("reject_civil_project", reject_civil_project(Text(thing)));
    }

    /// <summary>
    /// Draws in the order price, risk, price, risk, because the arguments are evaluated before each
    /// option is added. Swapping the two building options would change which random number each of
    /// them gets. The achievement is passed with both of them, but not with the rejection.
    /// </summary>
    void OfferLocalProject(string thing, string done, Achievement achievement)
    {
        // The price is 3 or 4 here and 5 to 7 with oversight, so the two never cost the same.
        AddOption(
            achievement,
            "approve_local_project",
            approve_local_project(
                "Approve project",
                Text(thing),
                Text(done),
                Rand.Int(3, 5),
                corruption_medium,
                loc_support_high,
                DrawLocalProjectRisk()
            )
        );
        AddOption(
            achievement,
            "oversight_local_project",
            oversight_local_project(
                Text(thing),
                Text(done),
                Rand.Int(5, 8),
                corruption_medium,
                loc_support_high,
                DrawLocalProjectRisk()
            )
        );
        AddOption("reject_civil_project", reject_civil_project(Text(thing)));
    }

    /// <summary>
    /// Called once for each way of building, so the two can carry different risks around the fixed
    /// 1 of regional projects.
    /// </summary>
    static float DrawLocalProjectRisk() => Rand.Float(0.75f, 1.25f);
}
