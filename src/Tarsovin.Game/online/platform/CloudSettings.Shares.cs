using System.Numerics;
using System.Reflection;

namespace vantor.game;

// A player's computers can count at the same time without a connection. So every lifetime total is the sum of a share
// for each computer, and a merge keeps the higher value of each share. Nothing is then lost or counted twice, however
// often the computers synchronise.
// A share is an entry such as "games_won@1f3a", since older versions of the game keep unknown entries and pass them on.
public partial class CloudSettings : IJsonLoaded
{
    /// <summary>The share of all that was counted by versions of the game without shares.</summary>
    const string AnyComputer = "any";

    static readonly string[] countEndings = ["_started", "_won", "_lost"];

    /// <summary>Tells computers of the same name apart. Not synchronised.</summary>
    public string installation = Guid.NewGuid().ToString();

    // Changes if the data folder is copied to another computer.
    string ThisComputer => StableHash.Of(installation + Environment.MachineName + Application.DataFolder).ToString("x");

    public void AfterJsonLoaded() => UpdateShares(AnyComputer);

    /// <summary>
    /// Adds what the totals have gained since the last call to the shares of one computer, and raises each total to at
    /// least the sum of its shares.
    /// </summary>
    void UpdateShares(string computer)
    {
        UpdateShares(computer, counters, intDict);
        UpdateShares(computer, amounts, floatDict);
    }

    void UpdateShares<T>(string computer, Dictionary<string, FieldInfo> fields, Listionary<string, T> entries)
        where T : struct, INumber<T>
    {
        var shares = entries.Where(entry => entry.Key.Contains('@')).ToLookup(entry => entry.Key.Split('@')[0]);
        foreach (var (key, field) in fields.Where(field => !IsTime(field.Key)))
            field.SetValue(this, Update(key, Read<T>(field)));
        foreach (var (key, total) in entries.Where(entry => countEndings.Any(entry.Key.EndsWith)))
            entries[key] = Update(key, total);

        T Update(string key, T total)
        {
            // Added up as doubles, because the sum of floats depends on their order.
            var sum = T.CreateSaturating(shares[key].Sum(share => double.CreateSaturating(share.Value)));
            if (total > sum)
                entries[$"{key}@{computer}"] += total - sum;
            return T.Max(total, sum);
        }
    }
}
