using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>The fields of a type that are columns of its sheet, in declaration order.</summary>
static class SheetFields<T>
{
    public static readonly FieldInfo[] Read = Marked(typeof(FromSpreadsheet));
    public static readonly FieldInfo[] Written = Marked(typeof(FromSpreadsheet), typeof(ToSpreadsheet));

    static FieldInfo[] Marked(params Type[] marks) =>
        [.. RecordFields.Of(typeof(T)).Where(field => marks.Any(field.IsDefined))];
}
