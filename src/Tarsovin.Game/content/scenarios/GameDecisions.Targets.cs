/*
 * Offers a bunker buster strike on a tunnel and the evacuation of an embassy, zone by zone. Since
 * several zones can have an open offer for the same missile or team, the shared global state is
 * tested when the offer is made, again in valid_check, and once more when the option is carried
 * out. Accepting one target uses up that state, which invalidates the others. Rejecting goes
 * through RejectTarget and leaves the state untouched.
 */
namespace vantor.game;

// Decisions about where to use a missile or an extraction team. Each possible target has a decision of its own, and the
// first one that the player accepts is carried out.
public partial class GameDecisions
{
    [DovrexDecision(maxfire: -1, reset_event_counter: false, deadline: DovrexDecisionAttribute.NoDeadline)]
    bool? tunnel_bunker_buster()
    {
        if (condition_global)
            return global.bunker_buster_1;
        if (condition_local)
            return here.HasTunnel && local.full_intel;
        // Once another zone has taken the missile, the flag is false and this offer is no longer
        // valid.
        if (valid_check)
            return global.bunker_buster_1;
        if (!present_decision)
            return null;

        Present(
            "Bunker Buster Available",
            "A Bunker Buster missile is ready to be fired at a Tunnel of your choice.",
            "scenario_tunnel"
        );
        AddOption(
            "strike",
            outcome =>
            {
                Describe("Select", "Target Tunnel entrance in {zone} to destroy it.");
                // Called before the return and given outcome, so that it takes part in the
                // description pass too.
                generic_local_support_level_fall(outcome, 1, support_fall_low);
                if (!outcome || !global.bunker_buster_1)
                    return;
                here.RemoveGenericBuilding(GenericBuildingToken.Type.Tunnel);
                // Clearing the flag ends the remaining tunnel offers. The loop then removes the
                // padlock from the bunker buster initiatives.
                global.bunker_buster_1 = false;
                foreach (var ident in ScenarioInitiatives.BunkerBusters)
                    techs.Find(ident, missile => missile.padlock = false);
                Good("Tunnel Destroyed", "The Bunker Buster destroyed the Tunnel in {zone}");
            }
        );
        AddOption("do_nothing", outcome => RejectTarget(outcome, "Have your team re-assess the decision"));
        return null;
    }

    bool AreExtractionTeamsReady => global.embassy_evacuation_timer >= 1;
    /// <summary>
    /// Rebel strength may be a fraction, and anything below 1 is tolerated: 0.5 still counts as
    /// safe.
    /// </summary>
    bool IsSafeForExtraction => !local.zone_rebel_control && local.rebel_rebel < 1;

    [DovrexDecision(maxfire: -1, reset_event_counter: false, deadline: DovrexDecisionAttribute.NoDeadline)]
    bool? embassy_evacuation()
    {
        if (condition_global)
            return AreExtractionTeamsReady;
        if (condition_local)
            return local.has_vip && IsSafeForExtraction;
        // Safety is tested again because rebels may move in while the offer is open. The presence
        // of the embassy is not, which is why the handler looks up the VIP token with a null
        // check.
        if (valid_check)
            return AreExtractionTeamsReady && IsSafeForExtraction;
        if (!present_decision)
            return null;

        Present(
            "Evacuation Available in {zone}",
            "Extraction teams are ready to safely remove everyone from an Embassy. Choose their target.",
            "vip"
        );
        AddOption(
            "strike",
            outcome =>
            {
                // Covers an offer that is still open after the teams were used elsewhere: the
                // option is locked with a reason, and the check below keeps it from having an
                // effect.
                if (!AreExtractionTeamsReady)
                    Lock("Extraction teams busy", "The extraction teams are not ready for another evacuation yet.");
                Describe(
                    "Select",
                    "Evacuate Embassy in {zone}. Safely remove Embassy along with confidential documents and paperwork."
                );
                if (!outcome || !AreExtractionTeamsReady)
                    return;
                // If the zone is safe, removing the embassy counts as an evacuation, which also restarts the timer.
                here.tokens.GetToken<VIP>()?.Destroy();
                Good("Embassy Evacuated", "Extraction teams successfully evacuated the Embassy in {zone}.");
            }
        );
        AddOption("do_nothing", outcome => RejectTarget(outcome, "Reject location for now"));
        return null;
    }

    /// <summary>
    /// Changes no flag or timer, so the missile or the teams stay available for another target.
    /// </summary>
    void RejectTarget(bool outcome, string flavour)
    {
        Describe("Reject location", flavour);
        if (outcome)
            Neutral("Rejected", "Target Rejected for now.");
    }
}
