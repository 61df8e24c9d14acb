/*
 * Opens a game by showing the first dialogs and putting the headquarters, the embassies and the
 * region's infrastructure project on the map. The headquarters goes to a fixed zone or a random
 * one, or the player is asked to choose. The random headquarters and the embassies are kept apart
 * by flags in zone.local, so the order of the calls decides which of them has to avoid the other.
 * The infrastructure project ignores those flags and goes by zone tags alone.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class WorldSimulation
{
    void ShowOpeningDialogs()
    {
        if (world.launchdata.scenario is { } scenario)
            ShowDialog(
                scenario.overview.first_popup_title,
                scenario.overview.first_popup_description,
                scenario.meta.preview
            );
        else
            ShowDialog(
                "Welcome to {region}",
                "The invasion is over and combat forces have been withdrawn. Despite initial hopes of change, the region is unstable and the population feels neglected.",
                WelcomePicture()
            );

        // Shown after either first dialog, so a scenario replaces only the welcome and not this
        // one.
        if (world.launchdata.isSpeedrun)
            ShowDialog(
                "Speed Run started",
                "How quickly can you stabilise the region? Try different strategies to beat the game as fast as possible. Your current record is {bestturn} turns.",
                "unflag"
            );
        else
            ShowDialog(
                "Operation {operation} must stabilise the region",
                "The local government has asked you to lead an operation to stabilise the region. You have full responsibility for all Civilian and Military matters.",
                "unflag"
            );
    }

    string WelcomePicture() =>
        IsMap(Launcher.OpiumTrail) ? "opiumfield"
        : IsMap(Launcher.AzureDam) ? "dam"
        : IsMap(Launcher.BlackGold) ? "scenario_oilrigs"
        : IsMap(Launcher.Asadabad) ? "cave"
        : "unflag";

    /// <summary>
    /// The texts are translated inside the callback, when it is run and not when the dialog is
    /// requested. Callers therefore pass the source text with its placeholders.
    /// </summary>
    void ShowDialog(string title, string text, string image) =>
        world.gameView.eventPopup.Show(
            title,
            text,
            image,
            zone: null,
            allowinteraction: false,
            extras: new(null, () => (Locale.Text(title), Locale.Text(text)))
        );

    void PlaceOrRequestHeadquarters()
    {
        string? fixedSite =
            IsScenario(OfficialScenario.SouthernTropics) ? "Alpha"
            : IsScenario(OfficialScenario.ZadurerOdorudezor) ? "Oscar"
            : null;

        // A fixed zone that is missing from the map leads to a random placement, not to a
        // question. The player is asked only if the scenario names no site and random_hq_placement
        // is off.
        if (fixedSite != null && world.FindZone(fixedSite) is { } zone)
            SpawnHeadquarters(zone);
        else if (fixedSite != null || random_hq_placement)
            PlaceRandomHQ(forceUrban: false);
        else
            AskForHeadquarters();
    }

    void AskForHeadquarters()
    {
        world.allowZoneDeselect = false;
        ShowDialog(
            "Set up your HQ",
            "This will be the central Civilian and Military headquarters for Operation {operation}. Choose a location for your HQ (transport links are helpful) then press the button to begin.",
            "hq"
        );
    }

    /// <summary>
    /// Places the headquarters in a random zone, favouring good roads. With <paramref name="forceUrban"/>, in an urban
    /// one if any is free.
    /// </summary>
    public void PlaceRandomHQ(bool forceUrban)
    {
        var free = world.zones.Filter(zone => zone.local is { initial_rebel_control: false, has_vip: false });
        var candidates = new RandomPicker<ZoneController>(rand);
        foreach (var zone in free)
            if (!forceUrban || zone.core_zone_type == CoreZoneType.Urban)
                candidates.Add(zone, zone.local.road_assessment);

        // Reached with an empty list only if the first pass added no urban zone. The other free
        // zones then get their chance, except those with an oil derrick, which the first pass does
        // not check.
        if (candidates.Count == 0 && forceUrban)
            foreach (var zone in free)
                if (!zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick))
                    candidates.Add(zone, zone.local.road_assessment);

        // With no free zone at all, the error is logged and the method returns without placing a
        // headquarters.
        if (!candidates.TryPick(out var site))
        {
            Log.Error("Tried spawning nexus in random zone, but candidates list was empty.");
            return;
        }

        Log.Info("random_hq_placement spawned nexus in {0}", site);
        SpawnHeadquarters(site);
    }

    static void SpawnHeadquarters(ZoneController zone)
    {
        zone.SpawnAt(ZonePositions.Type.Fort, Headquarter.Template);
        // IsSafeSite reads this flag, so embassies placed afterwards avoid this zone while there
        // are other candidates.
        zone.local.has_militairy_hq = true;
    }

    void PlaceEmbassies()
    {
        var candidates = new SortedPicker<ZoneController>(rand);
        // The list is built once, before any embassy stands, so flags that change during the loop
        // below do not remove a candidate. Remote zones enter with a tenth of the score of the
        // others.
        foreach (var zone in world.zones)
            if (IsSafeSite(zone) && zone.local.num_forts < 1)
                candidates.Add(zone, zone.core_zone_type == CoreZoneType.Remote ? 0.1f : 1f);

        for (int i = 0; i < num_vips_start; i++)
        {
            // Once the candidates run out, the draw is from all zones, including those IsSafeSite
            // turned down. With three candidates and five embassies, the last two are placed this
            // way, possibly in a zone that already has one.
            var site = candidates.Count > 0 ? candidates.Pop() : world.zones.Random(rand);
            site.local.intel = 1f;
            site.SpawnAt(ZonePositions.Type.Fort, VIP.Template);
            Announce(Locale.Text("Embassy located in {0}", site.DisplayName), NewsEntry.Priority.Medium);
        }
    }

    /// <summary>
    /// All five flags must be false, so a zone that merely borders a rebel base is ruled out too.
    /// Forts are not covered here, which is why PlaceEmbassies tests num_forts itself.
    /// </summary>
    static bool IsSafeSite(ZoneController zone) =>
        zone.local
            is {
                has_rebel_base: false,
                neighbour_has_rebel_base: false,
                initial_rebel_control: false,
                has_militairy_hq: false,
                has_vip: false
            };

    void PlaceInfrastructureProject()
    {
        if (!region_has_lip)
            return;
        var candidates = new RandomPicker<ZoneController>(rand, world.zones.Where(zone => zone.tags.Contains("lip")));
        string template = IsMap(Launcher.AzureDam) ? Dam.Template : GenericLIP.Template;
        // One zone is picked however many carry the tag. If none does, the map gets no project and
        // nothing is logged.
        if (candidates.Count > 0)
            candidates.Pick().SpawnAt(ZonePositions.Type.Lip, template);
    }
}
