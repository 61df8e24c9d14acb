/*
 * Runs the state of a guided tutorial as a small state machine with at most one current module.
 * Enable picks a mode and switches the component on; StartModule then sets the current module, and
 * EndModule records it as completed and returns to NONE, from which CanStart lets another begin.
 * SimulateQ0 counts the turns since the last such change. Other code asks CanUse whether a part of
 * the interface is available, which depends on the current module. Progress through modules
 * belongs to the instance, while the completed modes and IsActive are static and outlast it.
 */
using static vantor.game.Tutorial.Module;

namespace vantor.game;

/// <summary>
/// Keeps track of the current and the completed modules of a tutorial. In other games, it does nothing.
/// </summary>
public partial class Tutorial : Component, ISimulateQ0
{
    public enum Mode
    {
        None,
        Civilian,
        Military,
        Advanced,
    }

    public enum Module
    {
        NONE,
        INTRODUCTION,
        GOV_SCREEN_INTRO,
        ZA_HAMMERS,
        INTEL_AND_GOV_INITIATIVES,
        CORRUPTION,
        INFLATION,
        MILITARY_INTRO,
        FIRST_GREEN_ZONE,
        ZONE_INTRO,
        CIV_END,
        MILITARY_START,
        COMBAT_101,
        MILITARY_INIT_AND_TRAINING_1,
        MILITARY_INIT_AND_TRAINING_2,
        COMBAT_102,
        TALIBAN_FLEE,
        COMBAT_103,
        MILITARY_END,
    }

    /// <summary>Parts of the interface that can be disabled during a tutorial.</summary>
    public enum UIFeature
    {
        CenterConsole,
        ZoneSelect,
        NewsButton,
        ZoneDeselect,
        NotificationBox,
        ReputationBar,
        StabilityBar,
        MilitaryTab,
        CivilianTab,
        GovernmentTab,
    }

    // The zones and initiatives that the tutorials use
    public const string RebelsZone = "Juliet";
    public const string StartZone = "Uniform";
    public const string SoldierStartZone = "Romeo";
    public const string GarrisonStartZoneOne = "Apple";
    public const string GarrisonStartZoneTwo = "Echo";
    public const string RebelStartZone = "Charlie";
    public const string SoldierSupportZone = "Beta";
    public const string RebelFleeZone = "Delta";
    public const string CivilianInitiativeStart = "services_discussions";
    public const string CivilianInitiativeContinued = "water_supplies";
    public const string GovernmentInitiativeStart = "district_representatives";
    public const string MilitaryInitiativeStart = "deploy_us_soldiers_1";
    public const string CorruptionModuleHex = "anti-corruption_1";

    static readonly Module[] mostOfCivilianMode =
    [
        INTRODUCTION,
        ZA_HAMMERS,
        CORRUPTION,
        INTEL_AND_GOV_INITIATIVES,
        INFLATION,
        ZONE_INTRO,
    ];
    /// <summary>
    /// Static fields are initialised in the order they are written, so this must stay below
    /// mostOfCivilianMode; above it, the spread would read null and throw. It holds six modules
    /// plus two, eight in all.
    /// </summary>
    static readonly Module[] civilianMode = [.. mostOfCivilianMode, FIRST_GREEN_ZONE, CIV_END];
    static readonly Module[] militaryMode =
    [
        MILITARY_START,
        COMBAT_101,
        MILITARY_INIT_AND_TRAINING_1,
        MILITARY_INIT_AND_TRAINING_2,
        COMBAT_102,
        TALIBAN_FLEE,
        COMBAT_103,
        MILITARY_END,
    ];

    // Not a mode: these modules can run in either mode.
    static readonly Module[] anytimeMode = [MILITARY_INTRO, GOV_SCREEN_INTRO];

    /// <summary>
    /// The modes that were completed since the program started. The settings contain a permanent record.
    /// </summary>
    static HashSet<Mode> completedModes => ProgramRun.Current.completedTutorials;

    /// <summary>
    /// Mirrors isEnabled for callers without an instance. Being static, it would stay true after
    /// the component is gone, so WhenDestroyed clears it.
    /// </summary>
    public static bool IsActive;

    /// <summary>The only zone that can be selected while the tutorial explains intel.</summary>
    public static string IntelZone = "";

    public readonly Cloak cloak;
    public bool isEnabled;
    public Mode mode;
    public Module module;
    public int turnsSinceModuleChange;

    readonly HashSet<Module> completedModules = [];

    public Tutorial() => Theme.Canvas(Theme.Order.Tutorial, cloak = new Cloak()).With(this);

    /// <summary>
    /// Searched for on first use and then kept; if no view exists, this throws instead of returning
    /// null.
    /// </summary>
    public GameView gameView => field ??= Scenes.Find<GameView>(includeInactive: true) ?? throw Unset.Link();

    /// <summary>
    /// Empty for None and Advanced, so in those modes CanStart refuses every module and HasFinished
    /// stays false while the tutorial is enabled.
    /// </summary>
    Module[] ModulesOfMode =>
        mode switch
        {
            Mode.Civilian => civilianMode,
            Mode.Military => militaryMode,
            _ => [],
        };

    public static bool HasCompletedMode(Mode mode) => completedModes.Contains(mode);

    public static bool HasCompletedAllModes() => completedModes.Count > 1;

    public static void ResetCompletedModes() => completedModes.Clear();

    /// <summary>
    /// Civilian comes first whatever the order of completion: if just Military is done, this still
    /// returns Civilian.
    /// </summary>
    public static Mode GetNextMode() =>
        !HasCompletedMode(Mode.Civilian) ? Mode.Civilian
        : !HasCompletedMode(Mode.Military) ? Mode.Military
        : Mode.None;

    /// <summary>Does not save the settings. The caller must do that.</summary>
    public static void CompleteMode(Mode mode)
    {
        completedModes.Add(mode);
        App.sharedSettings.progress.completedTutorialModes.Add(mode);
    }

    public void Enable(Mode mode)
    {
        // A second call is ignored, even with another mode; Disable must come first to switch.
        if (isEnabled)
            return;
        Node.Active = true;
        this.mode = mode;
        isEnabled = IsActive = true;
    }

    public void Disable()
    {
        // Mode, module and completed modules are kept, so enabling again resumes with the same
        // module.
        isEnabled = IsActive = false;
        Node.Active = false;
    }

    public bool Active() => isEnabled;

    /// <summary>Whether a module is running.</summary>
    public bool HasActive() => isEnabled && module != NONE;

    public int TurnsActive() => turnsSinceModuleChange;

    public bool IsMode(Mode mode) => this.mode == mode;

    public bool IsModule(Module module) => isEnabled && this.module == module;

    /// <summary>
    /// IsModule(NONE) demands both that the tutorial is enabled and that no module is running. In
    /// Military mode, for example, GOV_SCREEN_INTRO can start as an anytime module, but CORRUPTION
    /// cannot.
    /// </summary>
    public bool CanStart(Module module) =>
        IsModule(NONE)
        && (ModulesOfMode.Contains(module) || (ModulesOfMode.Length > 0 && anytimeMode.Contains(module)))
        && !completedModules.Contains(module);

    public bool TryStart(Module module)
    {
        if (!CanStart(module))
            return false;
        StartModule(module);
        return true;
    }

    /// <summary>
    /// Checks nothing: a module that is still running is replaced without counting as completed.
    /// TryStart is the guarded way in.
    /// </summary>
    public void StartModule(Module module) => (this.module, turnsSinceModuleChange) = (module, 0);

    public void EndModule(Module module)
    {
        // The parameter hides the field of the same name. On a mismatch nothing changes, so the
        // running module and its cloak remain.
        if (module != this.module)
        {
            Log.Error("Attempted to end module {0} whilst Tutorial was running module {1}", module, this.module);
            return;
        }
        cloak.Hide();
        completedModules.Add(module);
        // Also sets the turn count to 0, so between modules it measures the time since the last
        // one ended.
        StartModule(NONE);
    }

    /// <summary>In games without a tutorial, every module counts as completed.</summary>
    public bool HasCompleted(Module module) => !isEnabled || completedModules.Contains(module);

    public bool HasCompletedMostCivPhase() => isEnabled && completedModules.IsSupersetOf(mostOfCivilianMode);

    /// <summary>Always false during a tutorial. This keeps the normal insurgency out of it.</summary>
    public bool HasCompletedMilitaryPhase() => !isEnabled;

    /// <summary>
    /// The anytime modules are not required, since they are in neither mode's list.
    /// </summary>
    public bool HasFinished() =>
        !isEnabled || (ModulesOfMode.Length > 0 && completedModules.IsSupersetOf(ModulesOfMode));

    /// <summary>
    /// With module NONE no feature is blocked, so everything is usable between modules.
    /// </summary>
    public bool CanUse(UIFeature feature) => !isEnabled || !IsBlocked(feature);

    public void SimulateQ0(WorldSimulation global, WorldController world) => turnsSinceModuleChange++;

    protected override void WhenCreated() => (module, IsActive) = (NONE, false);

    protected override void WhenDestroyed() => IsActive = false;

    bool IsBlocked(UIFeature feature) =>
        feature switch
        {
            UIFeature.CenterConsole => module is INTRODUCTION or ZONE_INTRO,
            UIFeature.ZoneSelect => module is INTRODUCTION && gameView.world.selected?.ident == StartZone,
            UIFeature.NewsButton => module is not NONE,
            UIFeature.ZoneDeselect => module is INTEL_AND_GOV_INITIATIVES,
            UIFeature.NotificationBox or UIFeature.StabilityBar => module is INTRODUCTION,
            UIFeature.ReputationBar => module is COMBAT_103,
            UIFeature.MilitaryTab => module is INTRODUCTION || IsBlocked(UIFeature.CivilianTab),
            UIFeature.CivilianTab => module is GOV_SCREEN_INTRO or INTEL_AND_GOV_INITIATIVES or CORRUPTION or INFLATION,
            UIFeature.GovernmentTab => module is INTRODUCTION or MILITARY_INIT_AND_TRAINING_1,
            _ => false,
        };
}
