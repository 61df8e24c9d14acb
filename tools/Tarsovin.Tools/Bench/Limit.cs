using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Tarsovin.Tools;

/// <summary>A measurement, with the highest value that it may have on an idle machine.</summary>
readonly record struct Limit(
    double Figure,
    double Most,
    [CallerArgumentExpression(nameof(Limit.Figure))] string Name = ""
)
{
    /// <summary>
    /// Prints a report as JSON, and then the values that exceed their limits. Returns whether there are none.
    /// </summary>
    public static bool Check(object report, params Limit[] limits)
    {
        Console.WriteLine(JsonSerializer.Serialize(report, JsonSerializerOptions.Web));
        var exceeded = Array.FindAll(limits, limit => limit.Figure > limit.Most);
        foreach (var limit in exceeded)
            Console.Error.WriteLine($"{limit.Name} is {limit.Figure}, and may be {limit.Most:0.###} at most.");
        return exceeded.Length == 0;
    }
}
