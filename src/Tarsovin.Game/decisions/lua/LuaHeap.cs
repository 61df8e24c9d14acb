/*
 * Walks everything reachable from the globals and adds up a rough size, which the sandbox compares
 * with its limit. The stack of open values replaces recursion, so deeply nested tables cannot
 * overflow .NET's own stack.
 */
using MoonSharp.Interpreter;

namespace vantor.game;

/// <summary>Estimates the memory that the globals of scripts use.</summary>
static class LuaHeap
{
    const int BytesPerValue = 128;

    /// <summary>Returns the approximate number of bytes.</summary>
    public static long EstimateSize(Table globals)
    {
        // Compares by reference, so a shared object's contents count once and tables that contain
        // each other do not loop forever.
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        Stack<DynValue> open = new([DynValue.NewTable(globals)]);
        long bytes = 0;
        while (open.TryPop(out var value))
        {
            // Charged for each reference, even to an object already seen. A string of 1,000
            // characters costs 128 + 2,000 bytes at first and 128 for each further reference.
            bytes += BytesPerValue;
            switch (value.Type)
            {
                case DataType.String when seen.Add(value.String):
                    bytes += sizeof(char) * (long)value.String.Length;
                    break;
                case DataType.Table when seen.Add(value.Table):
                    foreach (var pair in value.Table.Pairs)
                    {
                        open.Push(pair.Key);
                        open.Push(pair.Value);
                    }
                    break;
                case DataType.Function when seen.Add(value.Function):
                    for (int i = 0; i < value.Function.GetUpvaluesCount(); i++)
                        open.Push(value.Function.GetUpvalue(i) ?? DynValue.Nil);
                    break;
                // The iterator of string.gmatch contains texts that cannot be accessed, so assume the maximum.
                case DataType.ClrFunction when value.Callback.Name == "gmatch" && seen.Add(value.Callback):
                    bytes += 2 * sizeof(char) * LuaLibrary.MaxTextLength;
                    break;
            }
        }
        return bytes;
    }
}
