using MoonSharp.Interpreter;
using MoonSharp.Interpreter.Debugging;

namespace vantor.game;

/// <summary>
/// Stops a chunk that runs too long, uses too much memory, nests too deeply or passes too many texts to the game.
/// </summary>
/// <remarks>
/// Implemented as a debugger, because the interpreter calls that before every instruction. The other way, to run the
/// chunk as a coroutine that yields, would not stop a loop in the comparer of <c>table.sort</c>.
/// </remarks>
sealed class LuaBudget : IDebugger
{
    const int Instructions = 100_000;
    const int Nestings = 8;
    const long Bytes = 32L << 20;
    const int Texts = 256;
    const int InstructionsBetweenClockReads = 16;

    // Needed in addition to the number of instructions, because comparing or hashing a long string is only one
    // instruction. Measures CPU time, so that scripts are not stopped because the computer is busy.
    static readonly TimeSpan ProcessorTime = TimeSpan.FromSeconds(1);

    int depth;
    int instructionsLeft;
    int textsLeft;
    long bytesAtStart;
    TimeSpan timeAtStart;

    /// <summary>The memory that has been allocated since the current or last chunk started.</summary>
    public long BytesSpent => GC.GetAllocatedBytesForCurrentThread() - bytesAtStart;

    /// <summary>The CPU time that the program has used since the current or last chunk started.</summary>
    public TimeSpan TimeSpent => Environment.CpuUsage.TotalTime - timeAtStart;

    public void Refill()
    {
        instructionsLeft = Instructions;
        textsLeft = Texts;
        bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        timeAtStart = Environment.CpuUsage.TotalTime;
    }

    public void Spend()
    {
        if (--instructionsLeft < 0)
            throw new ScriptRuntimeException("script exceeded its instruction budget");
        if (BytesSpent > Bytes)
            throw new ScriptRuntimeException("script exceeded its memory budget");
        if (instructionsLeft % InstructionsBetweenClockReads == 0 && TimeSpent > ProcessorTime)
            throw new ScriptRuntimeException("script exceeded its time budget");
    }

    /// <summary>Counts a text that the script passes to the game.</summary>
    public void SpendText()
    {
        if (--textsLeft < 0)
            throw new ScriptRuntimeException("script exceeded its text budget");
    }

    /// <summary>
    /// Runs a library function that can call the script again. Limits the depth, because each such call uses .NET's own
    /// stack.
    /// </summary>
    public DynValue Nest(Func<DynValue> call)
    {
        if (depth >= Nestings)
            throw new ScriptRuntimeException("script exceeded its nesting budget");
        depth++;
        try
        {
            return call();
        }
        finally
        {
            depth--;
        }
    }

    bool IDebugger.IsPauseRequested()
    {
        Spend();
        return false;
    }

    DebuggerAction IDebugger.GetAction(int ip, SourceRef sourceref) => new() { Action = DebuggerAction.ActionType.Run };

    DebuggerCaps IDebugger.GetDebuggerCaps() => 0;

    bool IDebugger.SignalRuntimeException(ScriptRuntimeException ex) => false;

    List<DynamicExpression> IDebugger.GetWatchItems() => [];

    void IDebugger.SetDebugService(DebugService debugService) { }

    void IDebugger.SetSourceCode(SourceCode sourceCode) { }

    void IDebugger.SetByteCode(string[] byteCode) { }

    void IDebugger.SignalExecutionEnded() { }

    void IDebugger.Update(WatchType watchType, IEnumerable<WatchItem> items) { }

    void IDebugger.RefreshBreakpoints(IEnumerable<SourceRef> refs) { }
}
