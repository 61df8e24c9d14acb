/*
 * Describes a row whose value is the ident of one option in a data source. Lookups by index,
 * lookups by ident and the initial value all go through GetDataOptions, so an override of it
 * changes them together. Loading does not check the stored ident against the options, because
 * SanitiseCurrentValue is not overridden.
 */
using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>An editor row with a list of options from a data source.</summary>
public class DropdownAttribute(
    string title,
    IDataSource source,
    Action? onChange = null,
    string? iconColorHex = null,
    bool changeBaseIconColor = true,
    WidgetType widgetType = WidgetType.DropDown,
    bool ignoreIdentNotFoundError = false
) : InputPropertyAttribute(widgetType, title)
{
    const string NoSuchOption = "Nonexistent option";

    public readonly IDataSource source = source;
    public Action? onChange = onChange;
    public string? iconColorHex = iconColorHex;
    public Color iconColor = Color.Black;
    public bool changeBaseIconColor = changeBaseIconColor;
    /// <summary>
    /// Stays 0 when the row is built directly from an IDataSource.
    /// </summary>
    public readonly int initialIndex;
    /// <summary>
    /// Starts outside the list, so GetDataOptionAtIndex gives an error for it.
    /// </summary>
    public int currentIndex = -1;
    public readonly bool ignoreIdentNotFoundError = ignoreIdentNotFoundError;

    /// <summary>
    /// Takes only constants and a Type, so this form can be written on a field.
    /// </summary>
    public DropdownAttribute(
        string title,
        Type sourceType,
        string? iconColorHex = null,
        bool changeBaseIconColor = true,
        WidgetType widgetType = WidgetType.DropDown,
        int initialIndex = 0,
        bool ignoreIdentNotFoundError = false
    )
        : this(
            title,
            sourceType,
            onChange: null,
            iconColorHex,
            changeBaseIconColor,
            widgetType,
            initialIndex,
            ignoreIdentNotFoundError
        ) { }

    public DropdownAttribute(
        string title,
        Type sourceType,
        Action? onChange,
        string? iconColorHex,
        bool changeBaseIconColor,
        WidgetType widgetType,
        int initialIndex,
        bool ignoreIdentNotFoundError
    )
        : this(
            title,
            CreateSource(title, sourceType),
            onChange,
            iconColorHex,
            changeBaseIconColor,
            widgetType,
            ignoreIdentNotFoundError
        ) => this.initialIndex = initialIndex;

    public virtual List<DataOption> GetDataOptions() => source.GetDataOptions();

    /// <summary>
    /// With three options, 0 to 2 succeed, while -1 and 3 give the error instead of an exception.
    /// </summary>
    public Error<DataOption> GetDataOptionAtIndex(int index) =>
        GetDataOptions().ElementAtOrDefault(index) is { } option
            ? option
            : new Error<DataOption>("Index out-of-bounds");

    /// <summary>
    /// Takes the first match. Equals also compares types, so a long 2 does not find an int 2.
    /// </summary>
    public Error<int> FindIndexForIdent(object? ident) =>
        GetDataOptions().FindIndex(option => option.GetIdent().Equals(ident)) is var index and >= 0
            ? index
            : new Error<int>(NoSuchOption);

    public Error Validate(object? ident) => FindIndexForIdent(ident).Demote();

    public override void AssignInitialValue(FieldInfo info, object record)
    {
        // Without options, the field keeps its value.
        var options = GetDataOptions();
        if (options.Count == 0)
            return;
        // An initialIndex of 5 with three options gives null, so the first option is used. The
        // flag silences only the warning.
        var initial = options.ElementAtOrDefault(initialIndex);
        if (initial == null && !ignoreIdentNotFoundError)
            Log.Warning("Default initial index for '{0}' is out of bounds at index {1}", title, initialIndex);
        // Stored without conversion, so the ident's type must fit the field or SetValue throws.
        info.SetValue(record, (initial ?? options[0]).GetIdent());
    }

    /// <summary>
    /// Static because it runs before the base constructor call. The type needs a public
    /// parameterless constructor.
    /// </summary>
    static IDataSource CreateSource(string title, Type type)
    {
        try
        {
            return Activator.CreateInstance(type) as IDataSource
                ?? throw new InvalidCastException($"{type} is not a data source.");
        }
        catch
        {
            // Logged before rethrowing, because the exception itself does not tell which row
            // failed.
            Log.Error("Exception in attribute with title '{0}'.", title);
            throw;
        }
    }
}

/// <summary>An editor row that shows the regions as pictures. The first one is selected initially.</summary>
public class MapSelectAttribute(string title, Type sourceType)
    : DropdownAttribute(title, sourceType, widgetType: WidgetType.MapSelect);
