using System.Reflection;

namespace Tarsovin.Game.Tests;

public class LuaSandboxTests
{
    readonly Treasury treasury = new();
    readonly LuaSandbox sandbox;

    public LuaSandboxTests()
    {
        var objects = new LuaObjects(
            [typeof(Treasury)],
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
    [InlineData("io.open('stolen.txt', 'w')", "nil")]
    [InlineData("os.execute('true')", "nil")]
    [InlineData("require('anything')", "nil")]
    [InlineData("load('return 1')()", "nil")]
    [InlineData("return treasury:GetType()", "GetType")]
    [InlineData("return treasury.ledger", "ledger")]
    [InlineData("return treasury.combination", "combination")]
    [InlineData("treasury.coins = 'many'", "cannot convert")]
    [InlineData("treasury:Split(0)", "divide by zero")]
    [InlineData("return return", "")]
    public void A_bad_script_is_stopped_and_the_next_one_runs(string script, string complaint)
    {
        Assert.False(sandbox.TryRun(script, 1, out _, out var error));
        Assert.Contains(complaint, error);

        Assert.Equal(20, Run("return treasury.coins * 2"));
    }

    [Fact]
    public void A_script_reads_and_changes_what_is_exposed()
    {
        Assert.Equal(5, Run("treasury.coins = treasury.coins + treasury.debts[2] + 0.9 return treasury:Split(3)"));
        Assert.Equal(17, treasury.coins);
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
        const string draw = "return random(3, 1, 1000000)[3]";

        Assert.Equal(Run(draw, seed: 4), Run(draw, seed: 4));
        Assert.NotEqual(Run(draw, seed: 4), Run(draw, seed: 5));
    }

    double Run(string script, int seed = 1)
    {
        Assert.True(sandbox.TryRun(script, seed, out var value, out var error), error);
        return value.Number;
    }

    public sealed class Treasury
    {
        public int coins = 10;
        public int[] debts = [3, 7];
        public FileInfo ledger = new("ledger.txt");
        internal int combination = 1234;

        public int Split(int heirs) => coins / heirs;
    }
}
