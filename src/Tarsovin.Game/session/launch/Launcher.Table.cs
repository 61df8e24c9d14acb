/*
 * Defines the maps as static objects and links them into a chain of unlocks, from FloodPlains to
 * BlackGold. Each link is a lambda, because static fields are initialised in textual order and the
 * next map is still null while the current one is built. The two arrays must stay below the maps
 * for the same reason, or they would hold nulls. A saved game stores the ident of its map and
 * looks it up in Everything, so a changed ident makes older saves of that map fail to load.
 */
namespace vantor.game;

public partial class Launcher
{
    /// <summary>
    /// Shared by the maps below Asadabad. It gives no number of maps, so it stays true when one is
    /// inserted before them, unlike Asadabad's own text.
    /// </summary>
    const string BeatPreviousMaps =
        "Beat all {emph}previous maps{/emph} on {emph}‘Brutal’{/emph} difficulty to unlock this region.";

    /// <summary>
    /// The start of the chain: no other map leads here, and no partner is required. A launch record
    /// also has this map until another is chosen. As with the other maps, region_name is passed to
    /// Locale.Text, so a new name also needs its translations.
    /// </summary>
    public static readonly Launcher FloodPlains = new("FLOODPLAINS", ContentTier.Standard, "scores_floodplains")
    {
        region_name = "Saffron Fields",
        description = "An Insurgent threat from the mountains in the north east threatens these sleepy rural plains.",
        visual_population = "300k",
        zone_count = 25,
        preview_image = "floodplains_preview",
        level_scene2d = LevelScene.FloodPlains2d,
        level_scene3d = LevelScene.FloodPlains3d,
        unlockable_ident = Unlockable.FloodPlains,
        leads_to_fn = () => Khost,
        campaign_left_name = ["Saffron", "Amber", "Ivory", "Violet", "Lilac"],
        campaign_right_name = ["Garden", "Grassland", "Pasture", "Meadow", "Mead"],
    };

    /// <summary>
    /// The required partner is given as a lambda too, so building this table does not read
    /// Partner.Economist. It is read only when the lambda is called.
    /// </summary>
    public static readonly Launcher Khost = new("KHOST", ContentTier.Standard, "scores_khost")
    {
        region_name = "Mountain Pass",
        description =
            "A vast mountain range separates two major cities. The only way through is a key strategic chokepoint.",
        visual_population = "300k",
        zone_count = 27,
        nexus = "Uniform",
        preview_image = "khost_preview",
        level_scene2d = LevelScene.Khost2d,
        level_scene3d = LevelScene.Khost3d,
        unlockable_ident = Unlockable.Khost,
        requiredPartner = () => Partner.Economist,
        leads_to_fn = () => Herat,
        campaign_left_name = ["Mountain", "Ridge", "Sierra", "Hilly", "Rocky"],
        campaign_right_name = ["Valley", "Canyon", "Gorge", "Passage", "Path"],
    };

    /// <summary>
    /// A nexus is set for the four maps from Khost to Nangahar. The others leave it at its default,
    /// so code that reads it must allow for that.
    /// </summary>
    public static readonly Launcher Herat = new("HERAT", ContentTier.Standard, "scores_herat")
    {
        region_name = "Southern Desert",
        description =
            "A sprawling city built on the edge of a desert holds most of the region's population. Defending it is vital.",
        visual_population = "300k",
        zone_count = 28,
        nexus = "Foxtrot",
        preview_image = "herat_preview",
        level_scene2d = LevelScene.Herat2d,
        level_scene3d = LevelScene.Herat3d,
        unlockable_ident = Unlockable.Herat,
        requiredPartner = () => Partner.General,
        leads_to_fn = () => Badghis,
        campaign_left_name = ["Southern", "Eastern", "Western", "Northern", "Central"],
        campaign_right_name = ["Desert", "Sands", "Flats", "Badlands", "Barrens"],
    };

    /// <summary>
    /// The last map that names its successor in leads_to_fn. From Nangahar on, the link is in
    /// leads_to_brutal_fn instead, so a map inserted after this one has to take over the link to
    /// Nangahar and choose the right kind for its own.
    /// </summary>
    public static readonly Launcher Badghis = new("BADGHIS", ContentTier.Standard, "scores_badghis")
    {
        region_name = "Pistachio Forest",
        description =
            "Thick forests run through this mostly rural community. Limited roads significantly reduce mobility.",
        visual_population = "320k",
        zone_count = 27,
        nexus = "India",
        preview_image = "badghis_preview",
        level_scene2d = LevelScene.Badghis2d,
        level_scene3d = LevelScene.Badghis3d,
        unlockable_ident = Unlockable.Badghis,
        requiredPartner = () => Partner.Banker,
        leads_to_fn = () => Nangahar,
        campaign_left_name = ["Pistachio", "Cashew", "Peppertree", "Sumac", "Pomegranate"],
        campaign_right_name = ["Jungle", "Woodland", "Thicket", "Grove", "Copse"],
    };

    /// <summary>
    /// The last standard map, and the first with leads_to_brutal_fn. This agrees with the text that
    /// Asadabad shows while it is locked, which asks for wins on Brutal. Change the two together.
    /// </summary>
    public static readonly Launcher Nangahar = new("NANGAHAR", ContentTier.Standard, "scores_nangahar")
    {
        region_name = "Distant Steppe",
        description =
            "Impenetrable mountains and forests dominate the steppe and provide safe haven for the Insurgents.",
        visual_population = "430k",
        zone_count = 26,
        nexus = "Delta",
        preview_image = "nangahar_preview",
        level_scene2d = LevelScene.Nangahar2d,
        level_scene3d = LevelScene.Nangahar3d,
        unlockable_ident = Unlockable.Nangahar,
        requiredPartner = () => Partner.Smuggler,
        leads_to_brutal_fn = () => Asadabad,
        campaign_left_name = ["Desolate", "Isolated", "Secluded", "Solitary", "Remote"],
        campaign_right_name = ["Steppe", "Prairie", "Savanna", "Plains", "Shrubland"],
    };

    /// <summary>
    /// The first special map. The five standard maps in its text are FloodPlains, Khost, Herat,
    /// Badghis and Nangahar, the ones with ContentTier.Standard. A sixth one would make the number
    /// in the text wrong.
    /// </summary>
    public static readonly Launcher Asadabad = new("ASADABAD", ContentTier.Special, "scores_asadabad")
    {
        region_name = "Black Caves",
        description =
            "Underground cave networks allow Insurgents to hide and regroup, leaving towns and farms along the river under constant threat.",
        visual_population = "350k",
        zone_count = 29,
        preview_image = "asadabad_preview",
        level_scene2d = LevelScene.Asadabad2d,
        level_scene3d = LevelScene.Asadabad3d,
        unlockable_ident = Unlockable.Asadabad,
        unlock_popup_message =
            "Beat all {emph}5 standard maps{/emph} on {emph}‘Brutal’{/emph} difficulty to unlock this region.",
        requiredPartner = () => Partner.TankCommander,
        leads_to_brutal_fn = () => AzureDam,
        campaign_left_name = ["Dark", "Charcoal", "Ebony", "Onyx", "Winding"],
        campaign_right_name = ["Caves", "Range", "River", "Creek", "Caverns"],
    };

    /// <summary>
    /// The only entry that passes lip_name; the others use the parameter's default. The previous
    /// maps in its text are the six before it in All: the five standard ones and Asadabad.
    /// </summary>
    public static readonly Launcher AzureDam = new("AZUREDAM", ContentTier.Special, "scores_azuredam", lip_name: "Dam")
    {
        region_name = "Azure Dam",
        description =
            "Protect vulnerable convoys from Insurgent raids in a struggle to rebuild a vast dam before it floods the region.",
        visual_population = "290k",
        zone_count = 29,
        preview_image = "azuredam_preview",
        level_scene2d = LevelScene.AzureDam2d,
        level_scene3d = LevelScene.AzureDam3d,
        unlockable_ident = Unlockable.AzureDam,
        unlock_popup_message = BeatPreviousMaps,
        requiredPartner = () => Partner.DevelopmentDirector,
        leads_to_brutal_fn = () => OpiumTrail,
        campaign_left_name = ["Cobalt", "Cerulean", "Shimmering", "Lapis", "Sapphire"],
        campaign_right_name = ["Dam", "Reservoir", "Lake", "Gate", "Weir"],
    };

    /// <summary>
    /// This map goes by several names: OpiumTrail in code, OPIUM as the first argument and OpiumMap
    /// as the unlockable. It sets partner_required_preview_state where the maps from Khost to
    /// AzureDam have a requiredPartner, and so do the two entries below.
    /// </summary>
    public static readonly Launcher OpiumTrail = new("OPIUM", ContentTier.Special, "scores_opium")
    {
        region_name = "Opium Trail",
        description =
            "Locals in this secluded river valley depend upon opium farming to survive, but so do the insurgents...",
        visual_population = "250k",
        zone_count = 29,
        preview_image = "opiummap_preview",
        level_scene2d = LevelScene.Opium2d,
        level_scene3d = LevelScene.Opium3d,
        unlockable_ident = Unlockable.OpiumMap,
        unlock_popup_message = BeatPreviousMaps,
        partner_required_preview_state = "poppypod",
        leads_to_brutal_fn = () => BlackGold,
        campaign_left_name = ["Poppy", "Silk", "Papave", "Opiate", "Crimson"],
        campaign_right_name = ["Delta", "Road", "Highway", "Field", "Corridor"],
    };

    /// <summary>
    /// The end of the chain, with neither kind of link set. A map added after it needs a link from
    /// here as well as a place at the end of All.
    /// </summary>
    public static readonly Launcher BlackGold = new("BLACKGOLD", ContentTier.Special, "scores_blackgold")
    {
        region_name = "Golden Sands",
        description = "Vast riches are buried deep below the dunes. Control the oil. Control the Region.",
        visual_population = "290k",
        zone_count = 29,
        preview_image = "blackgold_preview",
        level_scene2d = LevelScene.BlackGold2d,
        level_scene3d = LevelScene.BlackGold3d,
        unlockable_ident = Unlockable.BlackGoldMap,
        unlock_popup_message = BeatPreviousMaps,
        partner_required_preview_state = "oilderrick",
        campaign_left_name = ["Bejeweled", "Tepid", "Forbidden", "Silver", "Golden"],
        campaign_right_name = ["Oasis", "Valley", "Dunes", "Rocks", "Strand"],
    };

    /// <summary>
    /// No map leads here and All leaves it out, but Everything has it, so that saved games on it
    /// can be loaded. It shares its unlockable and preview image with OpiumTrail, so a check of
    /// that unlockable gives the same answer for both maps. Its third argument is empty, where the
    /// other maps pass a name that begins with scores.
    /// </summary>
    public static readonly Launcher Eruption = new("ERUPTION", ContentTier.Special, "")
    {
        region_name = "Eruption",
        description = "Nearby Volcanic activity is causing zones to Erupt, becoming lethally dangerous.",
        visual_population = "290k",
        zone_count = 26,
        preview_image = "opiummap_preview",
        level_scene2d = LevelScene.Eruption2d,
        level_scene3d = LevelScene.Eruption3d,
        unlockable_ident = Unlockable.OpiumMap,
        unlock_popup_message = BeatPreviousMaps,
        partner_required_preview_state = "eruption",
        campaign_left_name = ["Liquid", "Mount", "Red", "Impending", "Dark"],
        campaign_right_name = ["Heat", "Fear", "Hazard", "Lava", "Ash"],
    };

    /// <summary>The maps that a player can choose, in the order in which they are unlocked.</summary>
    public static readonly Launcher[] All =
    [
        FloodPlains,
        Khost,
        Herat,
        Badghis,
        Nangahar,
        Asadabad,
        AzureDam,
        OpiumTrail,
        BlackGold,
    ];

    /// <summary><see cref="All"/> maps, and the one that players cannot choose.</summary>
    public static readonly Launcher[] Everything = [.. All, Eruption];
}
