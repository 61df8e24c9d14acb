using System.Collections;
using System.Runtime.InteropServices;

namespace vantor.engine;

/// <summary>
/// Sends events to the telemetry server and ignores its replies. If its address is not set, this does nothing.
/// </summary>
public class Analytics : Singleton<Analytics>
{
    public static void Kibana(string ident) => Send("hit", "&d1=" + ident);

    public static void Kibana(string ident, string[] texts) => Send(ident, Fields("d", texts));

    public static void Kibana(string ident, int[] numbers) => Send(ident, Fields("d", numbers));

    public static void Kibana(string ident, string[] texts, int[] numbers) =>
        Send(ident, Fields("d", texts) + Fields("f", numbers));

    public static void KibanaString(string ident, string[] texts) => Send(ident, Fields("fs", texts));

    public static IEnumerator SendHit(string ident, string payload)
    {
        string query =
            $"e={Utils.EscapeUrlParameters(ident)}&ed={Session.elapsed}&uid={App.sharedSettings.cloud.uniqueid}&sid={Session.sid}"
            + $"&v={NativeTools.GetBuild()}&d={Utils.EscapeUrlParameters(RuntimeInformation.RuntimeIdentifier)}&p={Utils.GetPlatform()}"
            + $"&pp={Utils.EscapeUrlParameters(DovrexUtils.GetOsVersion())}{payload}";
        return new WebRequest($"{Addresses.TelemetryRootURL}/1/peace?{query}&cs={Utils.QuickChecksum(query)}").Send();
    }

    // Runs later on the main thread, because a message may be logged on any thread, or while the settings are being
    // loaded.
    static void Send(string ident, string payload)
    {
        if (Addresses.TelemetryRootURL != "")
            MainThread.Post(() => sharedInstance.StartRoutine(SendHit(ident, payload)));
    }

    static string Fields<T>(string prefix, T[] values) =>
        string.Concat(values.Select((value, i) => $"&{prefix}{i + 1}={Utils.EscapeUrlParameters($"{value}")}"));

    /// <summary>Sends warnings, errors and messages from Log.Once to the telemetry server.</summary>
    public class AnalyticsLogger : ILog
    {
        protected override void LogFormatted(
            string color,
            string ident,
            Action<string> channel,
            string format,
            object?[] args
        )
        {
            if (ident is not ("Warning" or "Error") && (ident != "Once" || oncemessages.ContainsKey(format)))
                return;
            try
            {
                Kibana("log", [ident, Message(format, args)]);
            }
            catch (FormatException exception)
            {
                ReportFormatFailure(PlainChannel, format, exception);
            }
        }
    }
}
