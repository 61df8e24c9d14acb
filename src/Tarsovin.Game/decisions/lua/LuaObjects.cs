/*
 * Carries values between the game and scripts, and decides which members of the game's objects a
 * script can reach. ToLua copies plain values and lists, and wraps any other object as userdata
 * with the Descriptor of its exposed type. The interpreter calls that descriptor for reads and
 * writes. It finds the member by name, converts incoming values with FromLua and passes results
 * through ToLua, so a returned object is restricted in the same way. Guard surrounds these steps
 * and turns their exceptions into script errors.
 */
using System.Collections;
using System.Reflection;
using MoonSharp.Interpreter;
using MoonSharp.Interpreter.Interop;

namespace vantor.game;

/// <summary>Defines what scripts can access: plain values, the exposed types, and lists of those.</summary>
/// <remarks>
/// Members with any other type do not exist for scripts, and neither do members that are inherited from the engine or
/// from .NET. This prevents access to files, the network and reflection.
/// </remarks>
/// <param name="exposed">The types, and how a script gets an object of each, such as "zone.simulation".</param>
/// <param name="isVisible">An additional filter for members that only use allowed types.</param>
public sealed class LuaObjects((string Name, Type Type)[] exposed, Func<MemberInfo, bool> isVisible)
{
    const int MaxGameTextLength = 10_000;

    /// <summary>
    /// Filled on first use and keyed by the exposed type, not the object's own type, so reflection
    /// over the members runs once per exposed type.
    /// </summary>
    readonly Dictionary<Type, Descriptor> descriptors = [];

    public (string Name, Type Type)[] Exposed => exposed;

    /// <summary>
    /// Creates a function for scripts. If it throws, this becomes a script error, so that the interpreter can handle
    /// it.
    /// </summary>
    public static DynValue Callback(string name, Func<CallbackArguments, DynValue> body) =>
        DynValue.NewCallback((_, arguments) => Guard(() => body(arguments)), name);

    /// <summary>Returns the text, or throws if it is too long for the game to display or store.</summary>
    public static string TextForTheGame(string text) =>
        text.Length <= MaxGameTextLength ? text : throw new ScriptRuntimeException("string too large for the game");

    /// <summary>
    /// A list becomes a new table, so a script that changes the table does not change the game's
    /// list. Enums arrive as their numbers. Anything that is not a plain value or a list must match
    /// an exposed type, or DescriptorOf throws.
    /// </summary>
    public DynValue ToLua(Script script, object? value) =>
        value switch
        {
            null => DynValue.Nil,
            bool flag => DynValue.NewBoolean(flag),
            string text => DynValue.NewString(text),
            Enum or int or float or double or long or short or byte => DynValue.NewNumber(Convert.ToDouble(value)),
            IList list => DynValue.NewTable(script, [.. list.Cast<object?>().Select(item => ToLua(script, item))]),
            _ => UserData.Create(value, DescriptorOf(value)),
        };

    Descriptor DescriptorOf(object value)
    {
        // The first match in the order of the exposed types wins, so a derived type must be listed
        // before its base type for its own members to be found. Without a match, Find returns a
        // default tuple, whose type is null.
        var (name, type) = Array.Find(exposed, it => it.Type.IsInstanceOfType(value));
        if (type == null)
            throw new ScriptRuntimeException("scripts cannot use a {0}", value.GetType().Name);
        if (!descriptors.TryGetValue(type, out var descriptor))
            descriptors[type] = descriptor = new Descriptor(
                this,
                name,
                type,
                MembersOf(type).ToLookup(member => member.Name)
            );
        return descriptor;
    }

    /// <summary>The members of an exposed type that scripts can access.</summary>
    public IEnumerable<MemberInfo> MembersOf(Type type) =>
        type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(member => member.Module == type.Module && UsesOnlyScriptValues(member) && isVisible(member));

    /// <summary>
    /// Property accessors are special names and are left out, because the property itself
    /// represents them. Constructors, events and nested types end in the last case. One parameter
    /// of a type that cannot be passed hides the whole method.
    /// </summary>
    bool UsesOnlyScriptValues(MemberInfo member) =>
        member switch
        {
            FieldInfo field => CanRead(field.FieldType),
            PropertyInfo property => property.CanRead
                && property.GetIndexParameters().Length == 0
                && CanRead(property.PropertyType),
            MethodInfo method => !method.IsSpecialName
                && !method.IsGenericMethod
                && (method.ReturnType == typeof(void) || CanRead(method.ReturnType))
                && method.GetParameters().All(parameter => CanPass(parameter.ParameterType)),
            _ => false,
        };

    /// <summary>
    /// Exposed types must match exactly here: a member declared with an unlisted subclass of an
    /// exposed type stays hidden. The numeric types are those that ToLua can convert, so both must
    /// be changed together.
    /// </summary>
    bool CanPass(Type type) =>
        type.IsEnum
        || exposed.Any(it => it.Type == type)
        || Type.GetTypeCode(type)
            is TypeCode.Boolean
                or TypeCode.String
                or TypeCode.Byte
                or TypeCode.Int16
                or TypeCode.Int32
                or TypeCode.Int64
                or TypeCode.Single
                or TypeCode.Double;

    /// <summary>
    /// Wider than CanPass, since arrays and lists can be read but not passed: FromLua has no case
    /// for a table. A List&lt;int&gt; field is therefore readable, while assigning a table to it is
    /// a script error.
    /// </summary>
    bool CanRead(Type type) =>
        CanPass(type)
        || (type.IsSZArray && type.GetElementType() is { } element && CanPass(element))
        || (
            type.IsGenericType
            && type.GetGenericTypeDefinition() == typeof(List<>)
            && CanPass(type.GenericTypeArguments[0])
        );

    /// <summary>
    /// Whole numbers are truncated first because Convert.ChangeType would round: 2.9 becomes 2, not
    /// 3. A number outside the target's range, such as 300 for a byte, makes the conversion throw,
    /// which Guard reports to the script. Nil matches no case, so a script cannot pass or assign
    /// null.
    /// </summary>
    static object FromLua(DynValue value, Type type) =>
        value.Type switch
        {
            DataType.Boolean when type == typeof(bool) => value.Boolean,
            DataType.String when type == typeof(string) => TextForTheGame(value.String),
            DataType.Number when type.IsEnum => Enum.ToObject(type, (int)value.Number),
            DataType.Number when type == typeof(float) || type == typeof(double) => Convert.ChangeType(
                Limit(value.Number),
                type
            ),
            DataType.Number when type.IsPrimitive && type != typeof(bool) => Convert.ChangeType(
                Math.Truncate(Limit(value.Number)),
                type
            ),
            DataType.UserData when type.IsInstanceOfType(value.UserData.Object) => value.UserData.Object,
            _ => throw new ScriptRuntimeException(
                "cannot convert a {0} to a {1}",
                value.Type.ToErrorTypeString(),
                type.Name
            ),
        };

    // The same limits as for a scenario's settings, because larger numbers could freeze the game.
    static double Limit(double number) =>
        double.IsNaN(number)
            ? throw new ScriptRuntimeException("the result of a calculation is not a number")
            : Math.Min(Math.Max(number, -InputPropertyAttribute.MaxNumber), InputPropertyAttribute.MaxNumber);

    /// <summary>
    /// Interpreter exceptions pass through unchanged. For others the innermost message is used,
    /// because reflection wraps what a member throws in an exception of its own. The "{0}" keeps
    /// braces in that message from being read as format items.
    /// </summary>
    static T Guard<T>(Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception exception) when (exception is not InterpreterException)
        {
            throw new ScriptRuntimeException("{0}", exception.GetBaseException().Message);
        }
    }

    /// <summary>
    /// Holds no object and no script, since the interpreter hands both to each call. One instance
    /// can thus serve all objects of its type, also after the sandbox has replaced its script.
    /// </summary>
    sealed class Descriptor(LuaObjects objects, string name, Type type, ILookup<string, MemberInfo> members)
        : IUserDataDescriptor
    {
        public string Name => name;
        public Type Type => type;

        /// <summary>
        /// Reading a method only returns a callback bound to the object. The overload is chosen
        /// when the callback runs, as only then the arguments are known. SkipMethodCall drops the
        /// object that a call with a colon passes as first argument. A void method returns null,
        /// which becomes nil.
        /// </summary>
        public DynValue Index(Script script, object obj, DynValue index, bool isDirectIndexing) =>
            Guard(() =>
                Find(index) switch
                {
                    FieldInfo field => objects.ToLua(script, field.GetValue(obj)),
                    PropertyInfo property => objects.ToLua(script, property.GetValue(obj)),
                    MethodInfo method => Callback(
                        method.Name,
                        arguments => objects.ToLua(script, Call(obj, method.Name, arguments.SkipMethodCall()))
                    ),
                    _ => throw Missing(index),
                }
            );

        public bool SetIndex(Script script, object obj, DynValue index, DynValue value, bool isDirectIndexing) =>
            Guard(() =>
            {
                switch (Find(index))
                {
                    case FieldInfo { IsInitOnly: false } field:
                        field.SetValue(obj, FromLua(value, field.FieldType));
                        return true;
                    // A property whose setter is not public can still be read, but writing to it
                    // falls through to the error below.
                    case PropertyInfo { SetMethod.IsPublic: true } property:
                        property.SetValue(obj, FromLua(value, property.PropertyType));
                        return true;
                    case null:
                        throw Missing(index);
                    default:
                        throw new ScriptRuntimeException("{0}.{1} cannot be changed", name, index.ToPrintString());
                }
            });

        public string AsString(object obj) => name;

        public DynValue? MetaIndex(Script script, object obj, string metaname) => null;

        public bool IsTypeCompatible(Type type, object obj) => type.IsInstanceOfType(obj);

        ScriptRuntimeException Missing(DynValue index) => new("there is no {0}.{1}", name, index.ToPrintString());

        /// <summary>
        /// An unknown name gives an empty group and so null. For overloads the first is enough,
        /// because Call looks at the whole group again.
        /// </summary>
        MemberInfo? Find(DynValue index) =>
            index.Type == DataType.String ? members[index.String].FirstOrDefault() : null;

        /// <summary>
        /// Chooses by the number of arguments alone and takes the first overload that fits. With
        /// parameters (a, b = 0), one or two arguments fit, but none or three do not. If a value
        /// cannot be converted, the call fails without trying the next overload.
        /// </summary>
        object? Call(object target, string method, CallbackArguments arguments)
        {
            foreach (var candidate in members[method].OfType<MethodInfo>())
            {
                var parameters = candidate.GetParameters();
                if (
                    arguments.Count > parameters.Length
                    || parameters.Skip(arguments.Count).Any(left => !left.IsOptional)
                )
                    continue;

                // Type.Missing makes Invoke fill in the declared default of an optional parameter
                // that the script left out.
                var values = parameters.Select(
                    (parameter, i) =>
                        i < arguments.Count ? FromLua(arguments[i], parameter.ParameterType) : Type.Missing
                );
                return candidate.Invoke(target, [.. values]);
            }
            throw new ScriptRuntimeException("wrong number of arguments to '{0}'", method);
        }
    }
}
