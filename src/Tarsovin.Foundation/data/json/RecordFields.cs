using System.Collections.Concurrent;
using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>The instance fields of a type in declaration order, starting with those of its base classes.</summary>
public static class RecordFields
{
    const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, FieldInfo[]> known = new();

    /// <summary>Includes non-public fields.</summary>
    public static IReadOnlyList<FieldInfo> Of(Type type) => known.GetOrAdd(type, Collect);

    public static IEnumerable<FieldInfo> PublicOf(Type type) => Of(type).Where(field => field.IsPublic);

    static FieldInfo[] Collect(Type type) =>
        [
            .. type.BaseType is { } parent ? Of(parent) : [],
            .. type.GetFields(Declared).OrderBy(field => field.MetadataToken),
        ];
}
