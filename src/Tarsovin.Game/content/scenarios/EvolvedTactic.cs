namespace vantor.game;

/// <summary>What insurgents can learn in a scenario. The values are bits of <c>scenario_perk_list</c>.</summary>
enum EvolvedTactic
{
    LocalAgitators = 1 << 0,
    InsurgentTanks = 1 << 1,
    AntiAircraftGuns = 1 << 2,
    PropagandaTeam = 1 << 3,
    RelentlessAssault = 1 << 4,
    CombatNetwork = 1 << 5,
    LocalRecruitment = 1 << 6,
    Blackout = 1 << 7,
    CombatRecruitment = 1 << 8,
    OverwhelmingForce = 1 << 9,
    RadioSilence = 1 << 10,
    SplitAndRun = 1 << 11,
    SwimmingLessons = 1 << 12,
    RiverFording = 1 << 13,
    SleeperCells = 1 << 14,
    ViolentAmbushes = 1 << 15,
}
