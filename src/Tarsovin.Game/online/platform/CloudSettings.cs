/*
 * Holds the player's lifetime values in two forms: fixed public fields, and dictionaries that
 * other classes fill under their own keys. The constructor registers this object with NativeCloud,
 * whose callbacks then pass incoming values to the Sync overloads. The get and set helpers work on
 * intDict, which also stores flags as numbers.
 */
namespace vantor.game;

/// <summary>
/// The lifetime statistics and unlocks. This part of the settings is synchronised between the player's devices.
/// </summary>
[Serializable]
public partial class CloudSettings
{
    public DynBitSet unlockables = new();
    public long uniqueid = Rand.Default.RandomLong();

    // Other classes store values here, with their own keys.
    public IntListionary intDict = new();
    public FloatListionary floatDict = new();
    public StringListionary stringDict = new();

    /// <summary>
    /// The names of the int and float fields serve as cloud keys, so renaming one cuts it off from
    /// values already uploaded.
    /// </summary>
    public int games_won;
    public int games_lost;
    public int games_started;
    public bool askedToPlayTutorialAfterLoss;
    public DynBitSet perks_played = new();
    public int campaigns_won;
    public int insurgents_run_over_by_tanks;
    /// <summary>
    /// Unlike the other counters, lower is better here, and 0 means no time yet.
    /// </summary>
    public int best_campaign_time;
    public float total_campaign_money_spent;
    public int refugee_groups_accepted;
    public int aid_programs_accepted;
    public float money_lost_to_accountants;
    public int campaign_regions_stabilised;
    public int zones_stabilised;
    public int peace_deals_total;
    public int turns_played;
    public float total_money_spent;
    public int job_initiatives_rolled_out;
    public int service_initiatives_rolled_out;
    public int roads_built;
    public int elections_held;
    public int anti_corruption_team_count;
    public int decisions_made;
    public int soldiers_deployed;
    public int garrisons_built;
    public int insurgents_killed;
    public int airstrikes_called;
    public int insurgent_camps_destroyed;
    public int challenges_won_normal;
    public int challenges_won_brutal;
    public int opium_fields_destroyed;
    public int opium_fields_destroyed_by_tank;

    /// <summary>
    /// NativeCloud holds one callback of each kind, so constructing another instance redirects
    /// incoming values to that one.
    /// </summary>
    public CloudSettings()
    {
        NativeCloud.SetCloudSyncDone(SyncDone);
        // The explicit parameter types select the matching overload of both SetCloudSync and Sync.
        NativeCloud.SetCloudSync((string key, long value) => Sync(key, value));
        NativeCloud.SetCloudSync((string key, double value) => Sync(key, value));
        NativeCloud.SetCloudSync((string key, string value) => Sync(key, value));
    }

    public int GetInt(string ident, int fallback = 0) => intDict.TryGetValue(ident, out var value) ? value : fallback;

    /// <summary>
    /// Overwrites even a higher value, but a later merge can raise it again: after setting 3, an
    /// incoming 5 gives 5.
    /// </summary>
    public void SetInt(string ident, int value) => intDict[ident] = value;

    public bool GetBool(string ident, bool fallback = false) => GetInt(ident, fallback.ToInt()) > 0;

    /// <summary>
    /// Because merges keep the higher number, a flag set to false here becomes true again if the
    /// cloud delivers a 1.
    /// </summary>
    public void SetBool(string ident, bool value) => SetInt(ident, value.ToInt());
}
