/*
 * Turns the bit mask scenario_perk_list into perks that can be shown to the player. EvolvedTactics
 * goes through bits 0 to 31 and hands the value of each set bit to GetScenarioPerk, which chooses
 * the texts and images and has Tactic build a perk of type REBEL. The sequence is lazy: the mask
 * is read while the caller enumerates, and enumerating again repeats all the work, including any
 * logged errors. A caller that needs a stable list should therefore copy the result. A new tactic
 * needs an arm in the switch before its bit can appear.
 */
namespace vantor.game;

public partial class WorldController
{
    /// <summary>
    /// Returns the perk that represents a bit of <c>scenario_perk_list</c>, which is a tactic that the insurgents have
    /// developed.
    /// </summary>
    public Perk? GetScenarioPerk(int id)
    {
        // The id is the value of a bit and not its position: bit 3 arrives as 1 << 3 = 8. A
        // combination of the bits below matches no arm, so a caller with a whole mask has to split
        // it first, as EvolvedTactics does. Titles are passed untranslated because Tactic
        // translates them, while descriptions must already be translated here. The ident is
        // unrelated to the id. Five tactics have an ident of their own and the others share the
        // default 1 << 20, so the ident cannot tell those apart.
        var perk = (EvolvedTactic)id switch
        {
            EvolvedTactic.LocalAgitators => Tactic(
                "Local Agitators",
                Locale.Text("Start of the insurgency is accelerated."),
                "techicons/perk_singleRebel_small",
                overlay: "techoverlays/full_exclamationMark_small",
                ident: 1 << 21
            ),
            EvolvedTactic.InsurgentTanks => Tactic(
                "Insurgent Tanks",
                Locale.Text("Insurgents are significantly stronger."),
                "techicons/military_tankAttach_small",
                corner: "techoverlays/corner_plus",
                ident: 1 << 22
            ),
            EvolvedTactic.AntiAircraftGuns => Tactic(
                "AA Guns",
                Locale.Text("Airstrikes and Drones have increased cooldown."),
                "techicons/military_airstrikesNat_small",
                overlay: "techoverlays/full_cross_small",
                ident: 1 << 24
            ),
            EvolvedTactic.PropagandaTeam => Tactic(
                "Propaganda Team",
                Locale.Text("Catastrophically decrease Support Level."),
                "techicons/perk_govSupport_small",
                corner: "techoverlays/corner_arrowDown",
                ident: 1 << 28
            ),
            EvolvedTactic.RelentlessAssault => Tactic(
                "Relentless Assault",
                Locale.Text("Insurgents attack more frequently."),
                "techicons/perk_rebelswarm_small",
                overlay: "techoverlays/full_exclamationMark_small",
                ident: 1 << 4
            ),
            EvolvedTactic.CombatNetwork => Tactic(
                "Combat Network",
                Locale.Text("Non-fighting insurgents support insurgents in adjacent zones."),
                "techicons/perk_singlerebel_small",
                overlay: "techoverlays/full_supportArrow_small"
            ),
            EvolvedTactic.LocalRecruitment => Tactic(
                "Local Recruitment",
                Locale.Text("Insurgents increase in numbers as they gain control of zones."),
                "techicons/perk_rebelswarm_small",
                corner: "techoverlays/corner_arrowUp"
            ),
            EvolvedTactic.Blackout => Tactic(
                "Blackout",
                Locale.Text("Intel is harder to maintain.")
                    + " "
                    + Locale.Text("Insurgents launch surprise attacks when soldiers enter no-intel zones."),
                "techicons/perk_insurgentIntel_small",
                corner: "techoverlays/corner_arrowDown"
            ),
            EvolvedTactic.CombatRecruitment => Tactic(
                "Combat Recruitment",
                Locale.Text("Insurgents increase in number when soldiers flee combat"),
                "techicons/perk_rebelswarm_small",
                overlay: "techoverlays/full_fastArrow_small"
            ),
            EvolvedTactic.OverwhelmingForce => Tactic(
                "Overwhelming Force",
                Locale.Text("Insurgents can kill national soldiers, requiring more to be trained"),
                "techicons/military_afghanForces_small",
                overlay: "techoverlays/full_cross_small"
            ),
            EvolvedTactic.RadioSilence => Tactic(
                "Radio Silence",
                Locale.Text("Insurgent activity is hidden"),
                "techicons/perk_empty",
                overlay: "techoverlays/full_exclamationMark_small"
            ),
            EvolvedTactic.SplitAndRun => Tactic(
                "Split and Run",
                Locale.Text("When defeated in combat, insurgents flee to multiple zones"),
                "techicons/perk_rebelswarm_small"
            ),
            EvolvedTactic.SwimmingLessons => Tactic(
                "Swimming Lessons",
                Locale.Text("Insurgents able to flee across rivers"),
                "techicons/perk_river_small"
            ),
            EvolvedTactic.RiverFording => Tactic(
                "River Fording",
                Locale.Text("Insurgents able to attack across rivers"),
                "techicons/perk_river_small",
                overlay: "techoverlays/full_exclamationMark_small"
            ),
            EvolvedTactic.SleeperCells => Tactic(
                "Sleeper Cells",
                Locale.Text(
                    "Insurgents will occasionally launch surprise attacks when zones stabilise for the first time"
                ),
                "techicons/perk_singlerebel_small",
                overlay: "techoverlays/full_ring_small"
            ),
            EvolvedTactic.ViolentAmbushes => Tactic(
                "Violent Ambushes",
                Locale.Text("Deployment of coalition soldiers costs significantly more reputation to extend"),
                "techicons/military_USforcesNat_small"
            ),
            _ => null,
        };
        // An id without an arm is logged and not thrown. If the mask contains such a bit,
        // EvolvedTactics still returns the perks for the other bits, because OfType drops the
        // null. Bit 31 gives a negative id, which passes the test for nonzero values and is looked
        // up like the rest.
        if (perk == null)
            Log.Error(
                "WorldController.GetScenarioPerk(id): Attempted to create a generic perk, but no generic perk of that id exists."
            );
        // Null after the error above, so anyone who calls this directly has to check the result.
        // EvolvedTactics needs no check of its own.
        return perk;
    }

    /// <summary>The tactics that the insurgents have developed so far.</summary>
    public IEnumerable<Perk> EvolvedTactics() =>
        Enumerable
            .Range(0, 32)
            .Select(bit => simulation.scenario_perk_list & (1 << bit))
            .Where(id => id != 0)
            .Select(GetScenarioPerk)
            .OfType<Perk>();

    // The idents only have to differ from those of the normal perks.
    static Perk Tactic(
        string title,
        string description,
        string icon,
        string overlay = "",
        string corner = "",
        int ident = 1 << 20
    ) => Perk.CreateGenericPerk(PerkType.REBEL, Locale.Text(title), description, ident, icon, overlay, corner);
}
