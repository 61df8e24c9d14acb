namespace vantor.game;

public partial class WorldController
{
    /// <summary>
    /// A perk to show for one bit of <c>scenario_perk_list</c>: a tactic that the insurgents have evolved.
    /// </summary>
    public Perk? GetScenarioPerk(int id)
    {
        var perk = id switch
        {
            1 << 0 => Tactic(
                "Local Agitators",
                Locale.Text("Start of the insurgency is accelerated."),
                "techicons/perk_singleRebel_small",
                overlay: "techoverlays/full_exclamationMark_small",
                ident: 1 << 21
            ),
            1 << 1 => Tactic(
                "Insurgent Tanks",
                Locale.Text("Insurgents are significantly stronger."),
                "techicons/military_tankAttach_small",
                corner: "techoverlays/corner_plus",
                ident: 1 << 22
            ),
            1 << 2 => Tactic(
                "AA Guns",
                Locale.Text("Airstrikes and Drones have increased cooldown."),
                "techicons/military_airstrikesNat_small",
                overlay: "techoverlays/full_cross_small",
                ident: 1 << 24
            ),
            1 << 3 => Tactic(
                "Propaganda Team",
                Locale.Text("Catastrophically decrease Support Level."),
                "techicons/perk_govSupport_small",
                corner: "techoverlays/corner_arrowDown",
                ident: 1 << 28
            ),
            1 << 4 => Tactic(
                "Relentless Assault",
                Locale.Text("Insurgents attack more frequently."),
                "techicons/perk_rebelswarm_small",
                overlay: "techoverlays/full_exclamationMark_small",
                ident: 1 << 4
            ),
            1 << 5 => Tactic(
                "Combat Network",
                Locale.Text("Non-fighting insurgents support insurgents in adjacent zones."),
                "techicons/perk_singlerebel_small",
                overlay: "techoverlays/full_supportArrow_small"
            ),
            1 << 6 => Tactic(
                "Local Recruitment",
                Locale.Text("Insurgents increase in numbers as they gain control of zones."),
                "techicons/perk_rebelswarm_small",
                corner: "techoverlays/corner_arrowUp"
            ),
            1 << 7 => Tactic(
                "Blackout",
                Locale.Text("Intel is harder to maintain.")
                    + " "
                    + Locale.Text("Insurgents launch surprise attacks when soldiers enter no-intel zones."),
                "techicons/perk_insurgentIntel_small",
                corner: "techoverlays/corner_arrowDown"
            ),
            1 << 8 => Tactic(
                "Combat Recruitment",
                Locale.Text("Insurgents increase in number when soldiers flee combat"),
                "techicons/perk_rebelswarm_small",
                overlay: "techoverlays/full_fastArrow_small"
            ),
            1 << 9 => Tactic(
                "Overwhelming Force",
                Locale.Text("Insurgents can kill national soldiers, requiring more to be trained"),
                "techicons/military_afghanForces_small",
                overlay: "techoverlays/full_cross_small"
            ),
            1 << 10 => Tactic(
                "Radio Silence",
                Locale.Text("Insurgent activity is hidden"),
                "techicons/perk_empty",
                overlay: "techoverlays/full_exclamationMark_small"
            ),
            1 << 11 => Tactic(
                "Split and Run",
                Locale.Text("When defeated in combat, insurgents flee to multiple zones"),
                "techicons/perk_rebelswarm_small"
            ),
            1 << 12 => Tactic(
                "Swimming Lessons",
                Locale.Text("Insurgents able to flee across rivers"),
                "techicons/perk_river_small"
            ),
            1 << 13 => Tactic(
                "River Fording",
                Locale.Text("Insurgents able to attack across rivers"),
                "techicons/perk_river_small",
                overlay: "techoverlays/full_exclamationMark_small"
            ),
            1 << 14 => Tactic(
                "Sleeper Cells",
                Locale.Text(
                    "Insurgents will occasionally launch surprise attacks when zones stabilise for the first time"
                ),
                "techicons/perk_singlerebel_small",
                overlay: "techoverlays/full_ring_small"
            ),
            1 << 15 => Tactic(
                "Violent Ambushes",
                Locale.Text("Deployment of coalition soldiers costs significantly more reputation to extend"),
                "techicons/military_USforcesNat_small"
            ),
            _ => null,
        };
        if (perk == null)
            Log.Error(
                "WorldController.GetScenarioPerk(id): Attempted to create a generic perk, but no generic perk of that id exists."
            );
        return perk;
    }

    /// <summary>The tactics that the insurgents have evolved so far.</summary>
    public IEnumerable<Perk> EvolvedTactics() =>
        Enumerable
            .Range(0, 32)
            .Select(bit => simulation.scenario_perk_list & (1 << bit))
            .Where(id => id != 0)
            .Select(GetScenarioPerk)
            .OfType<Perk>();

    static Perk Tactic(
        string title,
        string description,
        string icon,
        string overlay = "",
        string corner = "",
        int ident = 1 << 20
    ) => Perk.CreateGenericPerk(PerkType.REBEL, Locale.Text(title), description, ident, icon, overlay, corner);
}
