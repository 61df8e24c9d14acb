using MoonSharp.Interpreter;

namespace vantor.game;

/// <summary>
/// Limits Lua's own functions. The budget is only checked between instructions, so a single call of the library could
/// otherwise take any amount of time or memory.
/// </summary>
sealed class LuaLibrary(Script script, LuaBudget budget)
{
    /// <summary>The maximum number of characters that a function accepts or returns in one call.</summary>
    public const int MaxTextLength = 1 << 16;

    const int MaxValues = 8_000;
    const double MaxMatchingSteps = 5e6;

    delegate DynValue Limit(DynValue[] arguments, Func<DynValue[], DynValue> call);

    public void ApplyLimits()
    {
        var (globals, strings, tables) = (script.Globals, Library("string"), Library("table"));
        globals.Remove("collectgarbage");
        strings.Remove("dump");

        Wrap(strings, Repeat, "rep");
        Wrap(strings, Substitute, "gsub");
        Wrap(strings, Match, "find", "match", "gmatch", "gsub");
        Wrap(strings, Search, "contains");
        Wrap(tables, Join, "concat");
        Wrap(tables, Sort, "sort");
        Wrap(tables, Unpack, "unpack");
        Wrap(globals, Unpack, "unpack");
        Wrap(strings, TakeShortTexts, [.. strings.Keys.Select(key => key.String).Except(["len"])]);
        Wrap(globals, TakeShortTexts, "print", "tonumber");
    }

    static void CheckLength(double length)
    {
        if (length > MaxTextLength)
            throw new ScriptRuntimeException("resulting string too large");
    }

    static void CheckSteps(double steps)
    {
        if (steps > MaxMatchingSteps)
            throw new ScriptRuntimeException("pattern too costly for a string of this length");
    }

    static DynValue At(DynValue[] arguments, int index) => arguments.ElementAtOrDefault(index) ?? DynValue.Nil;

    static string TextAt(DynValue[] arguments, int index) => At(arguments, index).CastToString() ?? "";

    static double LengthOf(IEnumerable<DynValue> values) =>
        values.Sum(value => (double)(value.CastToString()?.Length ?? 0));

    static IEnumerable<DynValue> ItemsOf(DynValue[] arguments) => At(arguments, 0).Table?.Values ?? [];

    static DynValue TakeShortTexts(DynValue[] arguments, Func<DynValue[], DynValue> call)
    {
        CheckLength(LengthOf(arguments));
        return call(arguments);
    }

    static DynValue Repeat(DynValue[] arguments, Func<DynValue[], DynValue> call)
    {
        int unit = TextAt(arguments, 0).Length + TextAt(arguments, 2).Length;
        // Repeating an empty text takes time too, so it counts as one character.
        CheckLength(Math.Max(1, unit) * (At(arguments, 1).CastToNumber() ?? 0));
        return call(arguments);
    }

    static DynValue Join(DynValue[] arguments, Func<DynValue[], DynValue> call)
    {
        var items = ItemsOf(arguments).ToList();
        CheckLength(LengthOf(items) + (double)items.Count * TextAt(arguments, 1).Length);
        return call(arguments);
    }

    static DynValue Unpack(DynValue[] arguments, Func<DynValue[], DynValue> call)
    {
        double first = At(arguments, 1).CastToNumber() ?? 1;
        double last = At(arguments, 2).CastToNumber() ?? At(arguments, 0).Table?.Length ?? 0;
        if (!(last - first < MaxValues && Math.Abs(first) < int.MaxValue && Math.Abs(last) < int.MaxValue))
            throw new ScriptRuntimeException("too many results to unpack");
        return call(arguments);
    }

    static DynValue Search(DynValue[] arguments, Func<DynValue[], DynValue> call)
    {
        CheckSteps((double)TextAt(arguments, 0).Length * TextAt(arguments, 1).Length);
        return call(arguments);
    }

    static DynValue Match(DynValue[] arguments, Func<DynValue[], DynValue> call)
    {
        CheckSteps(WorstSteps(TextAt(arguments, 0).Length, TextAt(arguments, 1)));
        return call(arguments);
    }

    // An upper bound for the steps of a backtracking match. In the worst case it tries every start and every way of
    // dividing the text between the repeated items, and goes through the pattern for each.
    static double WorstSteps(int length, string pattern)
    {
        double ways = length + 1;
        int cuts = 1;
        for (int i = 0; i < pattern.Length; i++)
        {
            bool repeats = pattern[i] is '*' or '+' or '-';
            if (pattern[i] == '?')
                ways *= 2;
            if (pattern[i] == '%' && i + 1 < pattern.Length)
            {
                i++;
                repeats = pattern[i] is 'b' or (>= '1' and <= '9');
            }
            if (repeats)
            {
                cuts++;
                ways = ways * (length + cuts) / cuts;
            }
        }
        return ways * pattern.Length;
    }

    Table Library(string name) => script.Globals.Get(name).Table;

    DynValue Sort(DynValue[] arguments, Func<DynValue[], DynValue> call)
    {
        CheckLength(LengthOf(ItemsOf(arguments)));
        return budget.Nest(() => call(arguments));
    }

    DynValue Substitute(DynValue[] arguments, Func<DynValue[], DynValue> call)
    {
        var replacement = At(arguments, 2);
        // At worst, a text is inserted at every position. That is rare, so this limit is much higher than the one for
        // the result's length.
        if (replacement.CastToString() is { } text)
            CheckSteps((TextAt(arguments, 0).Length + 1.0) * text.Length);
        else if (arguments.Length > 2)
            arguments[2] = WithLimitedLength(replacement);
        var result = budget.Nest(() => call(arguments));
        CheckLength(LengthOf([result.ToScalar()]));
        return result;
    }

    // With a table or a function, the replacements are only known one by one, so add up their lengths.
    DynValue WithLimitedLength(DynValue replacement)
    {
        double length = 0;
        return LuaObjects.Callback(
            "gsub",
            captures =>
            {
                var value = replacement.Table?.Get(captures[0]) ?? script.Call(replacement, captures.GetArray());
                CheckLength(length += LengthOf([value.ToScalar()]));
                return value;
            }
        );
    }

    void Wrap(Table functions, Limit limit, params string[] names)
    {
        foreach (string name in names)
        {
            var inner = functions.Get(name);
            var wrapped = LuaObjects.Callback(
                name,
                arguments => limit(arguments.GetArray(), values => script.Call(inner, values))
            );
            functions.Set(name, wrapped);
        }
    }
}
