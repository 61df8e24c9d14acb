using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace com.vantorstudios.foundation;

/// <summary>Determines which fields of a type are stored in its <see cref="Json"/>.</summary>
static class JsonContract
{
    public sealed record Member(FieldInfo Field, bool AllowsNull);

    static readonly ConcurrentDictionary<Type, OrderedDictionary<string, Member>> known = new();

    public static OrderedDictionary<string, Member> MembersOf(Type type) => known.GetOrAdd(type, Collect);

    /// <summary>The element type of an array or a list; null for other types.</summary>
    public static Type? ElementOf(Type type)
    {
        if (type.IsSZArray)
            return type.GetElementType();
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? type.GenericTypeArguments[0]
            : null;
    }

    public static object Create(Type type)
    {
        const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        return type.GetConstructor(Any, Type.EmptyTypes)?.Invoke(null) ?? RuntimeHelpers.GetUninitializedObject(type);
    }

    static OrderedDictionary<string, Member> Collect(Type type)
    {
        var nullability = new NullabilityInfoContext();
        var members = new OrderedDictionary<string, Member>();
        foreach (var field in RecordFields.Of(type).Where(IsStored))
        {
            // In files, the fields of vectors have lower-case names.
            string key = IsVector(type) ? field.Name.ToLowerInvariant() : field.Name;
            members[key] = new Member(field, nullability.Create(field).ReadState == NullabilityState.Nullable);
        }
        return members;
    }

    static bool IsStored(FieldInfo field)
    {
        bool isWanted = (field.IsPublic && !field.IsInitOnly) || field.IsDefined(typeof(SavedAttribute));
        return isWanted && !field.IsDefined(typeof(NonSerializedAttribute)) && CanStore(field.FieldType);
    }

    static bool CanStore(Type type)
    {
        if ((Nullable.GetUnderlyingType(type) ?? ElementOf(type)) is { } inner)
            return CanStore(inner);
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Color) || IsVector(type))
            return true;
        if (type.IsAbstract || type.Namespace?.StartsWith(nameof(System), StringComparison.Ordinal) == true)
            return false;
        // A class that is not marked [Serializable] is a reference to an object that is stored elsewhere.
        return type.IsValueType || type.IsDefined(typeof(SerializableAttribute), inherit: false);
    }

    static bool IsVector(Type type) =>
        type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4) || type == typeof(Quaternion);
}
