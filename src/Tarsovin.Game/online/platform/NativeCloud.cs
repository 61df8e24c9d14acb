namespace vantor.engine;

/// <summary>
/// The values last written for the cloud, and the callbacks through which arriving ones are delivered. No platform
/// that we run on has a key-value store, so the tables travel only through <see cref="AndroidSync"/>.
/// </summary>
public static class NativeCloud
{
    public static readonly Dictionary<string, long> cloudLong = [];
    public static readonly Dictionary<string, double> cloudDouble = [];
    public static readonly Dictionary<string, string> cloudString = [];

    public static Action<string, long> OnCloudSyncSetLong = (_, _) => { };
    public static Action<string, double> OnCloudSyncSetDouble = (_, _) => { };
    public static Action<string, string> OnCloudSyncSetString = (_, _) => { };
    public static Action<bool> OnCloudSyncComplete = _ => { };

    /// <summary>Empties the tables, for a start in another data folder.</summary>
    public static void Reset()
    {
        cloudLong.Clear();
        cloudDouble.Clear();
        cloudString.Clear();
    }

    public static void SetCloudLongValue(string key, long value) => cloudLong[key] = value;

    public static void SetCloudDoubleValue(string key, double value) => cloudDouble[key] = value;

    public static void SetCloudStringValue(string key, string value) => cloudString[key] = value;

    public static void SetCloudSync(Action<string, long> callback) => OnCloudSyncSetLong = callback;

    public static void SetCloudSync(Action<string, double> callback) => OnCloudSyncSetDouble = callback;

    public static void SetCloudSync(Action<string, string> callback) => OnCloudSyncSetString = callback;

    public static void SetCloudSyncDone(Action<bool> callback) => OnCloudSyncComplete = callback;

    public static void CloudSync() { }

    public static void CloudRetrieveAllValues() { }

    public static void CloudLogAllData() { }

    public static void CloudPurgeAllData() { }

    public static int GetCloudNumEntries() => 0;

    public static string GetCloudRawData() => "N/A";
}
