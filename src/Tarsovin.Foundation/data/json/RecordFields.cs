using System.Collections.Concurrent;
using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>The instance fields of a record in declaration order, those of its base classes first.</summary>
public static class RecordFields
{
    const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, FieldInfo[]> known = new();

    /// <summary>Public and non-public fields alike.</summary>
    public static IReadOnlyList<FieldInfo> Of(Type type) => known.GetOrAdd(type, Collect);

    public static IEnumerable<FieldInfo> PublicOf(Type type) => Of(type).Where(field => field.IsPublic);

    static FieldInfo[] Collect(Type type) =>
        [
            .. type.BaseType is { } parent ? Of(parent) : [],
            .. type.GetFields(Declared).OrderBy(field => field.MetadataToken),
        ];
}
