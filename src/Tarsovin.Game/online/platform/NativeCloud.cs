namespace vantor.engine;

/// <summary>
/// The values that are to be written to the cloud, and the callbacks that receive values from it. None of our platforms
/// has a key-value store, so the methods for one are empty, and <see cref="AndroidSync"/> transfers these values.
/// </summary>
public static class NativeCloud
{
    public static Dictionary<string, long> cloudLong => ProgramRun.Current.cloudLong;
    public static Dictionary<string, double> cloudDouble => ProgramRun.Current.cloudDouble;
    public static Dictionary<string, string> cloudString => ProgramRun.Current.cloudString;

    public static Action<string, long> OnCloudSyncSetLong = (_, _) => { };
    public static Action<string, double> OnCloudSyncSetDouble = (_, _) => { };
    public static Action<string, string> OnCloudSyncSetString = (_, _) => { };
    public static Action<bool> OnCloudSyncComplete = _ => { };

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
