using MoonSharp.Interpreter;

namespace vantor.game;

/// <summary>The arguments that a script passed to one of our functions. A wrong one is a script error.</summary>
public readonly struct LuaArguments
{
    const int MostFormatArguments = 100;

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

    /// <summary>The format arguments from an index on, whether they were listed or passed as one table.</summary>
    public object[] Rest(int index) =>
        [
            .. arguments
                .GetArray(index)
                .SelectMany(value => value.Type == DataType.Table ? value.Table.Values : [value])
                .Take(MostFormatArguments)
                .Select(value => value.Type == DataType.Number ? value.Number : (object)value.ToPrintString()),
        ];
}
