/*
 * Copies the cells of one row into the fields of a record by reflection. Load goes through the
 * fields that SheetFields lists, and LoadField chooses the way by type: LoadEnum for enums except
 * Requirement, CellReader for the rest. An unsupported type or an unknown enum name becomes an
 * Error in the returned list, and the other fields still load. An unknown member in an enum array
 * throws instead, which ends the load before PostCSVLoad and leaves the record partly filled.
 */
using System.Reflection;

namespace com.vantorstudios.foundation;

public partial class CSVContainer
{
    /// <summary>
    /// Func cannot express the ref parameter. This delegate lets Parsed and Numbers take the
    /// overload of TryParse that fits T.
    /// </summary>
    delegate bool CellParser<T>(int row, string col, ref T value);

    /// <summary>
    /// Fills the object's <see cref="FromSpreadsheet"/> fields from a row. Fields without a column are left unchanged.
    /// Throws <see cref="FormatException"/> if an element of a list is malformed.
    /// </summary>
    /// <returns>The errors; empty on success.</returns>
    public List<Error> Load<T>(int row, T creatable)
        where T : IExcelCreatable
    {
        List<Error> errors = [];
        foreach (var field in SheetFields<T>.Read)
        {
            var result = LoadField(row, field, creatable);
            if (result.HasError())
                errors.Add(result);
        }
        // Must come after the loop, because the record derives values from the fields set there.
        // It also runs if some fields had errors, so it can meet fields that still hold their
        // initial values.
        creatable.PostCSVLoad(this, row);
        return errors;
    }

    Error LoadField(int row, FieldInfo field, object record)
    {
        if (!field.IsPublic || field.IsInitOnly)
            return new Error(
                $"Variable '{field.Name}' is not public but has been marked as [FromSpreadsheet]. Data is not loaded."
            );

        var type = field.FieldType;
        if (type.IsEnum && type != typeof(Requirement))
            return LoadEnum(row, field, record);
        // The type is checked before the column, so an unsupported type is reported even if the
        // sheet has no such column.
        if (CellReader(type, row, field.Name) is not { } read)
            return new Error($"Could not load '{field.Name}' with field type '{type.Name}' from spreadsheet.");

        // Reads the cell only if the column exists. A null result means that the field keeps its
        // value, and it is not an error.
        if (colMap.ContainsKey(field.Name) && read() is { } value)
            field.SetValue(record, value);
        return Error.none;
    }

    /// <summary>
    /// Returns a function that reads the cell as a value of this type; null if the type is not supported. The function
    /// returns null if the field should be left unchanged.
    /// </summary>
    Func<object?>? CellReader(Type type, int row, string col)
    {
        if (type == typeof(int))
            return () => Parsed<int>(TryParse);
        if (type == typeof(short))
            return () => Parsed<short>(TryParse);
        if (type == typeof(bool))
            return () => Parsed<bool>(TryParse);
        if (type == typeof(float))
            return () => Parsed<float>(TryParse);
        if (type == typeof(Requirement))
            return () => Parsed<Requirement>(TryParse);
        if (type == typeof(Color))
            return () => Parsed<Color>(TryParse);
        if (type == typeof(float[]))
            return () => Numbers((int r, string c, ref float[] v) => TryParse(r, c, ref v, GetArray(r, c)));
        if (type == typeof(int[]))
            return () => Numbers<int>(TryParse);
        if (type == typeof(string[]))
            return () => GetArray(row, col);
        if (type == typeof(string))
            return () => GetValue(row, col);
        // GetElementType returns null for a type that is not an array, so such a type falls
        // through to the unsupported case.
        if (type.GetElementType() is { IsEnum: true } member)
            return () => ParseMembers(member, GetArray(row, col));
        return null;

        object? Parsed<TValue>(CellParser<TValue> parse)
            where TValue : struct
        {
            TValue value = default;
            return parse(row, col, ref value) ? value : null;
        }

        object? Numbers<TValue>(CellParser<TValue[]> parse)
        {
            TValue[] values = [];
            // An empty cell keeps the field's current array and is never parsed. String and enum
            // arrays have no such check and take what GetArray returns.
            return !string.IsNullOrEmpty(GetValue(row, col)) && parse(row, col, ref values) ? values : null;
        }
    }

    Error LoadEnum(int row, FieldInfo field, object record)
    {
        // A missing column or an empty cell keeps the field's value without an error; only a text
        // that ParseMember rejects, such as "a,b", gives one.
        if (!colMap.ContainsKey(field.Name) || GetValue(row, field.Name) is not { Length: > 0 } cell)
            return Error.none;
        if (ParseMember(field.FieldType, cell) is not { } member)
            return new Error(UnknownMember(field.FieldType, cell));
        field.SetValue(record, member);
        return Error.none;
    }

    static Array ParseMembers(Type type, string[] names)
    {
        // The field needs an array of the exact enum type, which is known only at run time, so an
        // object[] could not be assigned to it.
        var members = Array.CreateInstance(type, names.Length);
        foreach (var (index, name) in names.Index())
            members.SetValue(ParseMember(type, name) ?? throw new FormatException(UnknownMember(type, name)), index);
        return members;
    }

    // Enum.TryParse would accept "a,b", and combine the bits of both members.
    static object? ParseMember(Type type, string name) =>
        !name.Contains(',') && Enum.TryParse(type, name, ignoreCase: true, out var member) ? member : null;

    static string UnknownMember(Type type, string name) => $"Couldn't parse enum '{type.Name}' from value '{name}'";
}
