/*
 * Lists the playable governors with their texts, art paths and successors. The successors form one
 * chain in the order of the declarations: leads_to_fn links Civil Servant through to Smuggler, and
 * leads_to_brutal_fn links Smuggler through to Development Director, where it ends. Static fields
 * are initialised from top to bottom, so All has to follow the governors it collects. Because the
 * position in All identifies a governor on the leaderboards, a new one belongs at the end;
 * inserting it earlier would shift the numbers after it.
 */
namespace vantor.game;

public partial class Partner
{
    const string Animators = "PC/animations/anim_governor_overrides/";
    /// <summary>
    /// Shared by the last two governors, so an edit changes both of their locked messages.
    /// </summary>
    const string BeatAllPrevious =
        "Beat the game on {emph}'Brutal'{/emph} with {emph}all previous{/emph} Governors to unlock this Governor.";

    /// <summary>
    /// The animator and polaroid values are paths, so their spelling has to match the assets;
    /// correct a name in both places or in neither.
    /// </summary>
    public static readonly Partner CivilServant = new("CIVILSERVANT", Unlockable.CivilServant, ContentTier.Standard)
    {
        title = "Civil Servant",
        description = "The default choice. A reliable pair of hands.",
        animator = Animators + "ac_govenor_civilservant",
        polaroid = "PC/polaroids/T_Polaroid_Governor_Beurocrat",
        leads_to_fn = () => Economist,
    };

    public static readonly Partner Economist = new("ECONOMIST", Unlockable.Economist, ContentTier.Standard)
    {
        title = "Economist",
        description = "A long term thinker. Works to an annual budget.",
        animator = Animators + "ac_governor_economist",
        polaroid = "PC/polaroids/T_Polaroid_Governor_Economist",
        leads_to_fn = () => General,
    };

    public static readonly Partner General = new("GENERAL", Unlockable.General, ContentTier.Standard)
    {
        title = "General",
        description = "A senior member in the National army. Strong advocate for military solutions.",
        animator = Animators + "ac_governor_general",
        polaroid = "PC/polaroids/T_Polaroid_Governor_General",
        leads_to_fn = () => Banker,
    };

    public static readonly Partner Banker = new("BANKER", Unlockable.Banker, ContentTier.Standard)
    {
        title = "Banker",
        description = "A smooth talking financier. Doesn't like spending money.",
        animator = Animators + "ac_governor_banker",
        polaroid = "PC/polaroids/T_Polaroid_Governor_Banker",
        leads_to_fn = () => Smuggler,
    };

    /// <summary>
    /// The chain changes its kind of link here: this governor sets only leads_to_brutal_fn, so code
    /// that follows leads_to_fn alone stops at Smuggler.
    /// </summary>
    public static readonly Partner Smuggler = new("SMUGGLER", Unlockable.Smuggler, ContentTier.Standard)
    {
        title = "Smuggler",
        description = "A 'retired' black market operator. Comfortable with chaos.",
        animator = Animators + "ac_governor_smuggler",
        polaroid = "PC/polaroids/T_Polaroid_Governor_Smuggler",
        leads_to_brutal_fn = () => Warlord,
    };

    /// <summary>
    /// The first governor of the Special tier, and the first with texts for a locked pop-up. Its
    /// condition is about maps, so it has its own message and does not use BeatAllPrevious.
    /// </summary>
    public static readonly Partner Warlord = new("WARLORD", Unlockable.Warlord, ContentTier.Special)
    {
        title = "Warlord",
        description = "Controversial and ruthless. Can call on large personal militia.",
        animator = Animators + "ac_governor_warlord",
        polaroid = "PC/polaroids/T_Polaroid_Governor_Ex WarLord",
        leads_to_brutal_fn = () => TankCommander,
        unlock_popup_title = "Warlord Locked",
        unlock_popup_message =
            "You need to beat <b>each map</b> on <b>'Brutal'</b> difficulty to unlock this governor.",
    };

    public static readonly Partner TankCommander = new("TANKCOMMANDER", Unlockable.TankCommander, ContentTier.Special)
    {
        title = "Tank Commander",
        description = "A big believer in tanks. Likes to crush enemies with heavy armour.",
        animator = Animators + "ac_governor_tankcommander",
        polaroid = "PC/polaroids/T_Polaroid_Governor_TankCommander",
        leads_to_brutal_fn = () => DevelopmentDirector,
        unlock_popup_title = "Tank Commander Locked",
        unlock_popup_message = BeatAllPrevious,
    };

    /// <summary>
    /// The text argument and the Unlockable say project manager, while the field, title and art say
    /// Development Director, so a search for one name misses the other. It sets no successor, and
    /// its index in All is 7; a governor added after it needs a link from here to continue the
    /// chain.
    /// </summary>
    public static readonly Partner DevelopmentDirector = new(
        "PROJECTMANAGER",
        Unlockable.ProjectManager,
        ContentTier.Special
    )
    {
        title = "Development Director",
        description = "A skilled micromanager. Prioritises zones for development.",
        animator = Animators + "ac_governor_developmentdirector",
        polaroid = "PC/polaroids/T_Polaroid_Governor_DevelopmentDirector",
        unlock_popup_title = "Development Director Locked",
        unlock_popup_message = BeatAllPrevious,
    };

    /// <summary>The leaderboards identify a governor by the index in this array.</summary>
    public static readonly Partner[] All =
    [
        CivilServant,
        Economist,
        General,
        Banker,
        Smuggler,
        Warlord,
        TankCommander,
        DevelopmentDirector,
    ];
}
