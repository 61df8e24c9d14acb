using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>
/// Uses the attributes of an object's fields to create editor rows, to set initial values, and to repair loaded values.
/// </summary>
public class AttributeBundleGenerator
{
    // Caches the attributes. Reflection creates a new instance for each request, and a dropdown attribute is slow to
    // create.
    static readonly ConcurrentDictionary<FieldInfo, InputPropertyAttribute?> inputs = new();

    public FieldInfo[] GetFields(Type type) => [.. RecordFields.PublicOf(type)];

    public List<AttributeBundle> Extract<T>() => Extract(typeof(T));

    public List<AttributeBundle> Extract(Type type) =>
        [.. GetFields(type).SelectMany(field => GetBundles(field, Attribute.GetCustomAttributes(field)))];

    /// <summary>The rows for one field: first its headings and notes, then the row that edits it.</summary>
    public List<AttributeBundle> GetBundles(FieldInfo field, Attribute[] attributes)
    {
        string? description = GetAttribute<DescriptionAttribute>(attributes)?.description;
        var level = GetAttribute<VariableLevelAttribute>(attributes)?.variableLevel ?? VariableLevel.Recommended;
        string? warning = GetAttribute<WarningAttribute>(attributes)?.message;
        return
        [
            .. attributes.OfType<NonInputPropertyAttribute>().Select(row => new AttributeBundle(row)),
            .. attributes
                .OfType<PropertyAttribute>()
                .Where(row => row is not NonInputPropertyAttribute)
                .Select(row => new AttributeBundle(row, description, level, field, warning)),
        ];
    }

    public void AssignInitialValues(object record)
    {
        foreach (var field in GetFields(record.GetType()))
            InputOf(field)?.AssignInitialValue(field, record);
    }

    public void SanitiseCurrentValues(object record)
    {
        ReplaceUnsafeValues(record);
        foreach (var field in GetFields(record.GetType()))
            InputOf(field)?.SanitiseCurrentValue(field, record);
    }

    /// <summary>
    /// Resets fields that could do harm in a downloaded scenario: an undefined enum value, which would be used as an
    /// array index, and an image name that leads out of the scenario's folder. Moves extreme numbers to their limits.
    /// </summary>
    public void ReplaceUnsafeValues(object record)
    {
        foreach (var field in GetFields(record.GetType()))
        {
            if (field.FieldType == typeof(int) || field.FieldType == typeof(float))
                LimitNumber(field, record);
            else if (!IsUnsafe(field, field.GetValue(record)))
                continue;
            else if (InputOf(field) is { } input)
                input.AssignInitialValue(field, record);
            else
                field.SetValue(record, Enum.ToObject(field.FieldType, 0));
        }
    }

    public T? GetAttribute<T>(Attribute[] attributes, int start = 0)
        where T : Attribute => attributes.Skip(start).OfType<T>().FirstOrDefault();

    public int GetAttributeIndex<T>(Attribute[] attributes, int start = 0)
        where T : Attribute =>
        start < attributes.Length ? Array.FindIndex(attributes, start, attribute => attribute is T) : -1;

    /// <summary>The non-empty texts of all fields of the scenario that have an attribute of this type.</summary>
    public Error<List<string>> GetAllStringValuesFor<T>(Scenario scenario)
        where T : Attribute
    {
        try
        {
            var texts =
                from variables in scenario.GetAllVariables(includeMetaVariables: true)
                from record in variables.GetSubVariables().Prepend(variables)
                from field in GetFields(record.GetType())
                where field.IsDefined(typeof(T))
                select Convert.ToString(field.GetValue(record), CultureInfo.InvariantCulture) ?? "";
            return texts.Where(text => text.Length > 0).ToList();
        }
        catch (Exception e)
        {
            return new Error<List<string>>(e);
        }
    }

    static InputPropertyAttribute? InputOf(FieldInfo field) =>
        inputs.GetOrAdd(field, static info => info.GetCustomAttributes<InputPropertyAttribute>().FirstOrDefault());

    static void LimitNumber(FieldInfo field, object record)
    {
        if (InputOf(field) is { } input and (FloatAttribute or IntegerAttribute))
            input.SanitiseCurrentValue(field, record);
        else
            InputPropertyAttribute.Limit(field, record);
    }

    static bool IsUnsafe(FieldInfo field, object? value) =>
        value switch
        {
            Enum member => !Enum.IsDefined(field.FieldType, member),
            string { Length: > 0 } name => field.IsDefined(typeof(ImageUploadAttribute)) && !SafePath.StaysInside(name),
            _ => false,
        };
}
