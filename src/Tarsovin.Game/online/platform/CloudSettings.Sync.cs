/*
 * Exchanges this object's values with the cloud through NativeCloud's key-value calls. SaveToCloud
 * copies fields and dictionary entries out under string keys, and the three Sync overloads take
 * one incoming value each and merge it into the matching field or entry. Fields travel under their
 * own names and are found by reflection, while dictionary entries get a prefix, so both directions
 * must agree on the keys. SyncDone then saves the merged result.
 */
using System.Reflection;
using System.Runtime.InteropServices;

namespace vantor.game;

// Values from the cloud are merged so that no progress is lost. The key of a counter is the name of its field.
public partial class CloudSettings
{
    const string intDictKey = "id.";
    const string floatDictKey = "fd.";
    const string stringDictKey = "sd.";
    /// <summary>
    /// Differs from the name of the field it carries, so both directions must use this constant and
    /// not nameof.
    /// </summary>
    const string TutorialOfferedKey = "tutorial_nagged_popup";

    /// <summary>
    /// A field's exact type decides its table, so the long uniqueid and the bool for the tutorial
    /// are in neither and need their own lines below.
    /// </summary>
    static readonly Dictionary<string, FieldInfo> counters = FieldsOfType<int>();
    static readonly Dictionary<string, FieldInfo> amounts = FieldsOfType<float>();

    // Not the game's random generator, because saving the settings must not change a game with a fixed seed.
    static readonly Rand noise = new((int)Session.sid);

    public void SaveToCloud()
    {
        Log.Info("Writing data to Cloud backend");
        NativeCloud.SetCloudLongValue(nameof(uniqueid), uniqueid);
        NativeCloud.SetCloudLongValue(TutorialOfferedKey, askedToPlayTutorialAfterLoss.ToInt());
        NativeCloud.SetCloudStringValue("deviceName", Environment.MachineName);
        NativeCloud.SetCloudStringValue("deviceModel", RuntimeInformation.RuntimeIdentifier);

        // These two values make every upload different from the previous one.
        NativeCloud.SetCloudDoubleValue("floatNumber", noise.RandomFloat(0, 1));
        NativeCloud.SetCloudLongValue("intNumber", noise.RandomInt(0, 100));

        foreach (var (key, counter) in counters)
            NativeCloud.SetCloudLongValue(key, Read<int>(counter));
        foreach (var (key, amount) in amounts)
            NativeCloud.SetCloudDoubleValue(key, Read<float>(amount));
        // The prefix keeps entries apart from fields: an entry "games_won" is sent as
        // "id.games_won" and cannot overwrite the counter.
        foreach (var (key, value) in intDict)
            NativeCloud.SetCloudLongValue(intDictKey + key, value);
        foreach (var (key, value) in floatDict)
            NativeCloud.SetCloudDoubleValue(floatDictKey + key, value);
        foreach (var (key, value) in stringDict)
            NativeCloud.SetCloudStringValue(stringDictKey + key, value);
        NativeCloud.CloudSync();
    }

    /// <summary>
    /// The prefix is tested first, then the two special keys, then the counters. An unknown key
    /// changes nothing. The uniqueid is replaced, not merged, and the tutorial flag can only turn
    /// on.
    /// </summary>
    public void Sync(string key, long value)
    {
        Log.Debug("cloud key '{0}' with long '{1}'", key, value);
        if (EntryOf(intDictKey, key) is { } entry)
            intDict[entry] = intDict.TryGetValue(entry, out var own) ? Better(entry, own, (int)value) : (int)value;
        else if (key == nameof(uniqueid))
            uniqueid = value;
        else if (key == TutorialOfferedKey)
            askedToPlayTutorialAfterLoss |= value > 0;
        else if (counters.TryGetValue(key, out var counter))
            counter.SetValue(this, Better(key, Read<int>(counter), (int)value));
    }

    public void Sync(string key, double value)
    {
        Log.Debug("cloud key '{0}' with double '{1}'", key, value);
        // If the own entry is already as high, control falls through to the field lookup, which
        // finds nothing because no field name contains a dot.
        if (EntryOf(floatDictKey, key) is { } entry && (!floatDict.TryGetValue(entry, out var own) || own < value))
            floatDict[entry] = (float)value;
        else if (amounts.TryGetValue(key, out var amount))
            amount.SetValue(this, Math.Max(Read<float>(amount), (float)value));
    }

    public void Sync(string key, string value)
    {
        Log.Debug("cloud key '{0}' with string '{1}'", key, value);
        if (App.sharedSettings.sharedSets.TryGetValue(key, out var set))
            set.MergeString(value);
        else if (EntryOf(stringDictKey, key) is { } entry)
            stringDict[entry] = value;
    }

    /// <summary>
    /// The Sync overloads only change values in memory, so the merged state is saved here.
    /// </summary>
    public void SyncDone(bool initialSync)
    {
        Log.Info("Cloud syncing done. Initial sync? {0}", initialSync);
        App.sharedSettings.Save();
    }

    // Higher values are better, except for times. A time of 0 or less means that there is none yet.
    static int Better(string key, int own, int other)
    {
        // With own 500 and other 300, a time becomes 300 but a count stays 500. With own 0, the
        // time also becomes 300, since Max skips the missing one.
        bool isTime = key == nameof(best_campaign_time) || key.EndsWith("speedrun", StringComparison.Ordinal);
        return isTime && own > 0 && other > 0 ? Math.Min(own, other) : Math.Max(own, other);
    }

    T Read<T>(FieldInfo field)
        where T : struct => field.GetValue(this) as T? ?? default;

    static string? EntryOf(string prefix, string key) =>
        key.StartsWith(prefix, StringComparison.OrdinalIgnoreCase) ? key[prefix.Length..] : null;

    static Dictionary<string, FieldInfo> FieldsOfType<T>() =>
        RecordFields
            .Of(typeof(CloudSettings))
            .Where(field => field.FieldType == typeof(T))
            .ToDictionary(field => field.Name);
}
