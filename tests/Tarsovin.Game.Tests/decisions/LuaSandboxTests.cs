/*
 * Runs Lua scripts against a small treasury object to check what the sandbox allows, what it stops
 * and what remains afterwards. The constructor exposes the treasury to a new sandbox for each test
 * case, so coins always start at 10. Tests of bad scripts call TryRun and look at the error, while
 * Run expects success and returns the number. After a script has been stopped, a harmless one
 * usually follows to show that the sandbox still works.
 */
using System.Reflection;

namespace Tarsovin.Game.Tests;

public class LuaSandboxTests
{
    readonly Treasury treasury = new();
    readonly LuaSandbox sandbox;

    public LuaSandboxTests()
    {
        // Only the listed type is exposed, and the filter lets through its public fields and its
        // methods. The internal combination is therefore out of reach of a script.
        var objects = new LuaObjects(
            [("treasury", typeof(Treasury))],
            member => member is FieldInfo { IsPublic: true } or MethodInfo
        );
        sandbox = new LuaSandbox(objects, _ => { });
        sandbox.Bind("treasury", treasury);
    }

    [Theory]
    [InlineData("while true do end", "instruction budget")]
    [InlineData("table.sort({ 2, 1 }, function() while true do end end)", "instruction budget")]
    [InlineData("local function f() return 1 + f() end return f()", "budget")]
    [InlineData("local function f() string.gsub('a', 'a', f) end f()", "nesting budget")]
    [InlineData("random(1e9, 1, 6)", "budget")]
    [InlineData("local s = 'x' while true do s = s .. s end", "memory budget")]
    [InlineData("return ('x'):rep(1e9)", "too large")]
    [InlineData("local s, t = ('x'):rep(6e4), {} for i = 1, 1000 do t[i] = s end table.concat(t)", "too large")]
    [InlineData("('x'):find('x%')", "malformed pattern")]
    [InlineData("local s = ('x'):rep(3e4) s:gsub('x', s)", "too costly")]
    [InlineData("local s = ('x'):rep(3e4) s:sub(1, 900):gsub('x', function() return s end)", "too large")]
    [InlineData("local s = ('x'):rep(3e4) s:sub(1, 900):gsub('x', { x = s })", "too large")]
    [InlineData("local s = ('x'):rep(200) s:find(('x-'):rep(9) .. 'y')", "too costly")]
    [InlineData("local s = ('x'):rep(40) s:match(('x?'):rep(40) .. s)", "too costly")]
    [InlineData("table.unpack({}, 1, 2e8)", "too many")]
    [InlineData("unpack({}, -2e8, 1)", "too many")]
    [InlineData("local s = 'x' for i = 1, 22 do s = s .. s end s:byte(1, -1)", "too large")]
    [InlineData("local s, t = 'x', {} for i = 1, 22 do s = s .. s end while true do t[s] = 1 end", "time budget")]
    [InlineData("io.open('stolen.txt', 'w')", "nil")]
    [InlineData("os.execute('true')", "nil")]
    [InlineData("require('anything')", "nil")]
    [InlineData("load('return 1')()", "nil")]
    [InlineData("return treasury:GetType()", "GetType")]
    [InlineData("return treasury.ledger", "there is no treasury.ledger")]
    [InlineData("return treasury.combination", "combination")]
    [InlineData("treasury.coins = 'many'", "cannot convert")]
    [InlineData("treasury.coins = 0 / 0", "not a number")]
    [InlineData("treasury.Split = 1", "treasury.Split cannot be changed")]
    [InlineData("treasury:Split(0)", "divide by zero")]
    [InlineData("return return", "")]
    public void A_bad_script_is_stopped_and_the_next_one_runs(string script, string complaint)
    {
        Assert.False(sandbox.TryRun(script, 1, out _, out var error));
        Assert.Contains(complaint, error);

        // The coins are still 10, so the failed script neither changed them nor left the sandbox
        // unusable.
        Assert.Equal(20, Run("return treasury.coins * 2"));
    }

    [Fact]
    public void Scripts_that_exceed_their_common_time_limit_are_disabled()
    {
        // Harmless scripts over 50 turns must not use up the common time limit.
        for (int turn = 0; turn < 50; turn++)
        {
            sandbox.BeginTurn(turn);
            Assert.Equal(10, Run("return treasury.coins"));
        }

        string? error = null;
        // Each script runs until it is stopped and adds to the time used. The bound of 5000 makes
        // the test fail instead of running forever if the limit never takes effect.
        for (int script = 0; script < 5000 && !sandbox.IsOff; script++)
            sandbox.TryRun($"while true do x = {script} end", 1, out _, out error);

        Assert.Contains("switched off", error);
        // A new turn does not switch the sandbox on again.
        sandbox.BeginTurn(51);
        Assert.True(sandbox.IsOff);
    }

    [Theory]
    [InlineData("(", ")", 20_000, "too long")]
    [InlineData("(", "", 31_000, "expected")]
    [InlineData("{", "}", 15_000, null)]
    [InlineData("1+", "", 15_000, null)]
    public void No_nesting_overflows_the_stack(string before, string after, int depth, string? complaint)
    {
        // With a depth of 2, "(" and ")" give "return ((1))", and "1+" gives "return 1+1+1".
        string script =
            "return "
            + string.Concat(Enumerable.Repeat(before, depth).Append("1").Concat(Enumerable.Repeat(after, depth)));

        // A null complaint marks the nestings that must run successfully.
        Assert.Equal(complaint == null, sandbox.TryRun(script, 1, out _, out var error));
        Assert.Contains(complaint ?? "", error ?? "");
    }

    [Theory]
    [InlineData("hoard[#hoard + 1] = s")]
    [InlineData("local before = hoard hoard = function() return before, s end")]
    [InlineData("for i = 1, 60 do hoard[#hoard + 1] = ('x'):rep(6e4):gmatch('x') end")]
    public void The_data_that_scripts_keep_between_runs_is_limited(string keep)
    {
        // Doubling 20 times makes s 2^20 = 1,048,576 characters long. The global hoard survives
        // from run to run, so each run adds to what is kept. The doubled braces stand for an empty
        // Lua table.
        string script = $"hoard = hoard or {{}} local s = 'x' for i = 1, 20 do s = s .. s end {keep}";
        string? error = null;

        // The runs are evaluated one by one until the first fails, so error then holds that run's
        // message.
        Assert.Contains(false, Enumerable.Range(0, 20).Select(_ => sandbox.TryRun(script, 1, out var _, out error)));

        Assert.Contains("kept too much", error);
        // Gives 10 only if hoard has been cleared; otherwise the expression is false and not a
        // number.
        Assert.Equal(10, Run("return hoard == nil and treasury.coins"));
    }

    [Theory]
    [InlineData("{0,999999}")]
    [InlineData("{0:F999999999}")]
    public void A_format_that_requests_a_huge_text_is_not_applied(string format)
    {
        using var game = TestGame.Boot();

        // The format comes back as it is. Applied, it would pad the number to 999,999 characters
        // or write 999,999,999 decimals.
        Assert.Equal(format, Locale.Text(format, 1.0));
    }

    [Fact]
    public void Common_text_patterns_are_within_the_limits() =>
        Assert.Equal(5, Run("return #((' '):rep(30) .. 'Khost  '):match('^%s*(.-)%s*$'):gsub('%a', { K = 'k' })"));

    [Fact]
    public void A_script_can_change_exposed_fields_within_limits_and_call_exposed_methods()
    {
        // Lua counts from 1, so debts[2] is 7. The sum 10 + 7 + 0.9 = 17.9 is stored in the int
        // field as 17, and 17 / 3 gives 5.
        Assert.Equal(5, Run("treasury.coins = treasury.coins + treasury.debts[2] + 0.9 return treasury:Split(3)"));
        Assert.Equal(17, treasury.coins);
        // A value above the limit is reduced to 1,000,000 instead of being rejected.
        Assert.Equal(1_000_000, Run("treasury.coins = 2e9 return treasury.coins"));
        // The comparison function sorts in descending order, so t[1] is 9, and the replaced text
        // has 3 characters: 9 - 3 = 6.
        Assert.Equal(
            6,
            Run(
                "local t = { 3, 9 } table.sort(t, function(a, b) return a > b end) return t[1] - #(('a'):rep(3):gsub('a', 'b'))"
            )
        );
    }

    [Fact]
    public void Random_gives_the_same_numbers_for_the_same_seed()
    {
        // Takes the third of three draws from a wide range, so two different seeds are very
        // unlikely to agree by chance.
        const string draw = "return random(3, 1, 1000000)[3]";

        Assert.Equal(Run(draw, seed: 4), Run(draw, seed: 4));
        Assert.NotEqual(Run(draw, seed: 4), Run(draw, seed: 5));
    }

    double Run(string script, int seed = 1)
    {
        // Passes the script's error as the assertion message, so a failing test shows why the
        // script was stopped.
        Assert.True(sandbox.TryRun(script, seed, out var value, out var error), error);
        return value.Number;
    }

    public sealed class Treasury
    {
        public int coins = 10;
        public int[] debts = [3, 7];
        /// <summary>
        /// Public, but its type is not among those given to LuaObjects, so a script is told that
        /// the field does not exist.
        /// </summary>
        public FileInfo ledger = new("ledger.txt");
        internal int combination = 1234;

        /// <summary>
        /// Integer division, so zero heirs throw an exception. It must reach the caller of TryRun
        /// as a script error.
        /// </summary>
        public int Split(int heirs) => coins / heirs;
    }
}
