using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Tarsovin.Tools;

/// <summary>What a figure of the bench may be at most, on a quiet machine.</summary>
readonly record struct Limit(
    double Figure,
    double Most,
    [CallerArgumentExpression(nameof(Limit.Figure))] string Name = ""
)
{
    /// <summary>Prints a report as JSON, and then what is over its limit. Answers whether all is within.</summary>
    public static bool Check(object report, params Limit[] limits)
    {
        Console.WriteLine(JsonSerializer.Serialize(report, JsonSerializerOptions.Web));
        var passed = Array.FindAll(limits, limit => limit.Figure > limit.Most);
        foreach (var limit in passed)
            Console.Error.WriteLine($"{limit.Name} is {limit.Figure}, and may be {limit.Most:0.###} at most.");
        return passed.Length == 0;
    }
}
