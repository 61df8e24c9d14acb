using System.Text;

namespace com.vantorstudios.foundation;

public static partial class Utils
{
    const string UrlReserved = "@&;:<>=?\"'/\\!#%+$,{}|^[]`";

    const string FillerWords =
        " Phasellus et libero orci Cras blandit libero a porta maximus Integer vulputate iaculis neque Fusce eget rutrum ligula Donec sodales mi dolor quis suscipit urna lobortis vel Etiam ac tincidunt sem Curabitur quis purus pellentesque elementum felis sit amet sollicitudin libero Mauris in ligula mattis cursus tellus at aliquet turpis Maecenas vel consequat odio Nunc commodo diam pharetra nisl tincidunt viverra";

    const string FamilyNames =
        "Arvandi, Bel Tashir, Darvesh, Ezhani, Farukel, Ghorvan, Hadrami Kel, Iskavar, Jandari, Karsheni, "
        + "Lorvaz, Mehrak, Nur Tavan, Orzani, Pashkur, Qalvani, Rostemir, Sarvat Dun, Torvani, Zerkash";

    [return: NotNullIfNotNull(nameof(parameters))]
    public static string? EscapeUrlParameters(string? parameters)
    {
        if (parameters == null)
            return null;
        var escaped = new StringBuilder();
        foreach (byte b in Encoding.UTF8.GetBytes(parameters))
        {
            if (b is <= 0x20 or > 0x7E || UrlReserved.Contains((char)b))
                escaped.Append($"%{b:x2}");
            else
                escaped.Append((char)b);
        }
        return escaped.ToString();
    }

    /// <summary>
    /// The checksum of analytics requests: FNV-1a of the first UTF-8 bytes, as many as the text has characters.
    /// </summary>
    public static uint QuickChecksum(string str) =>
        Encoding.UTF8.GetBytes(str).Take(str.Length).Aggregate(2166136261u, (sum, b) => (sum ^ b) * 16777619u);

    public static string ShortTimePretty(TimeSpan span) =>
        span switch
        {
            { Ticks: 0 } => "now",
            { TotalDays: 1 } => "1 day",
            { TotalDays: > 1 } => $"{(int)span.TotalDays} days",
            { TotalHours: 1 } => "1 hour",
            { TotalHours: > 1 } => $"{(int)span.TotalHours} hours",
            { TotalMinutes: < 1 } => $"{(int)span.TotalSeconds}s",
            { TotalMinutes: 1 } => "1 min",
            _ => $"{(int)span.TotalMinutes} mins",
        };

    public static string GetHexState(string style, string state) =>
        style switch
        {
            "BlueHex" => state + "Blue",
            "HalfHex" => state + "Half",
            "governor_hex" => state + "Gov",
            "governor_hex_blue" => state + "BlueGov",
            "governor_hex_blue_half" => state + "HalfGov",
            _ => state,
        };

    /// <summary>
    /// How different two texts are, ignoring case; negative if they are very similar. Letters that only have another
    /// position count little.
    /// </summary>
    public static int TorwickDistance(string a, string b)
    {
        a = a.ToLowerInvariant();
        b = b.ToLowerInvariant();
        int sum = 0;
        for (int i = 0; i < Math.Min(a.Length, b.Length); i++)
        {
            int ahead = b.IndexOf(a[i], i);
            int behind = b.LastIndexOf(a[i], i);
            sum += (ahead, behind) switch
            {
                _ when a[i] == b[i] => -1,
                (>= 0, > 0) => Math.Min(ahead - i, i - behind),
                (>= 0, _) => ahead - i,
                (_, > 0) => i - behind,
                _ => a.Length * b.Length,
            };
        }
        return sum;
    }

    public static int LevenshteinDistance(string s, string t)
    {
        int[] row = [.. Enumerable.Range(0, t.Length + 1)];
        foreach (char letter in s)
        {
            int diagonal = row[0]++;
            for (int j = 1; j <= t.Length; j++)
            {
                int substituted = diagonal + (letter != t[j - 1]).ToInt();
                diagonal = row[j];
                row[j] = Math.Min(substituted, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[t.Length];
    }

    public static string LorumIpsumName(int words)
    {
        var pieces = FillerWords.Split(' ');
        var name = new StringBuilder();
        for (int i = 0; i < words; i++)
        {
            string word;
            do word = pieces.Random();
            while (word.Length < 3);
            name.Append(char.ToUpperInvariant(word[0])).Append(word[1..]).Append(' ');
        }
        return name.ToString();
    }

    public static string RandomNativeName(int words)
    {
        var names = FamilyNames.Split(',', StringSplitOptions.TrimEntries);
        return string.Join(' ', Enumerable.Range(0, Math.Max(1, words)).Select(_ => names.Random()));
    }
}
