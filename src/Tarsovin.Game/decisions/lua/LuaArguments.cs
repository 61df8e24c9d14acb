using MoonSharp.Interpreter;

namespace vantor.game;

/// <summary>
/// The arguments that a script has passed to one of the game's functions. A missing text is a script error; the other
/// arguments are optional.
/// </summary>
public readonly struct LuaArguments
{
    const int MaxFormatArguments = 100;

    readonly string function;
    readonly CallbackArguments arguments;
    readonly LuaBudget budget;

    internal LuaArguments(string function, CallbackArguments arguments, LuaBudget budget) =>
        (this.function, this.arguments, this.budget) = (function, arguments, budget);

    public string Text(int index)
    {
        budget.SpendText();
        return LuaObjects.TextForTheGame(arguments.AsType(index, function, DataType.String).String);
    }

    public bool Flag(int index, bool otherwise) => arguments[index].IsNil() ? otherwise : arguments[index].CastToBool();

    public T? Object<T>(int index)
        where T : class => arguments[index].UserData?.Object as T;

    /// <summary>The format arguments from an index on, which can be listed or passed as a table.</summary>
    public object[] Rest(int index) =>
        [
            .. arguments
                .GetArray(index)
                .SelectMany(value => value.Type == DataType.Table ? value.Table.Values : [value])
                .Take(MaxFormatArguments)
                .Select(value => value.Type == DataType.Number ? value.Number : (object)value.ToPrintString()),
        ];
}
