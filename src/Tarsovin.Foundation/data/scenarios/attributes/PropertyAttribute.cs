using System.Globalization;
using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>
/// Describes a scenario's setting as a row of an editor. The game has no such editor, but when it loads a scenario, it
/// uses the initial values and the limits. The texts appear in docs/scenario-settings.md.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class PropertyAttribute(WidgetType widgetType, string title, bool doLocalise = true) : Attribute
{
    public readonly WidgetType widgetType = widgetType;
    public string title { get; protected set; } = title;
    public readonly bool doLocalise = doLocalise;

    /// <summary>The values of placeholders such as "{max}" in this row's messages.</summary>
    public virtual Dictionary<string, string> GetSymbols() =>
        new() { ["{title}"] = doLocalise ? Locale.Text(title) : title };

    public abstract void AssignInitialValue(FieldInfo info, object record);

    public abstract void SanitiseCurrentValue(FieldInfo info, object record);
}

/// <summary>An editor row that edits a field. It defines the field's initial value and limits.</summary>
public abstract class InputPropertyAttribute(WidgetType widgetType, string title) : PropertyAttribute(widgetType, title)
{
    /// <summary>The largest absolute value of a number that has no limits of its own.</summary>
    public const int MaxNumber = 1_000_000;

    public override void SanitiseCurrentValue(FieldInfo info, object record) { }

    protected static Error Refusal(string message) => new(Locale.Text<Tags.ErrorBox>(message));

    protected Dictionary<string, string> SymbolsWith(params (string symbol, object value)[] values)
    {
        var symbols = base.GetSymbols();
        foreach (var (symbol, value) in values)
            symbols[symbol] = $"{value}";
        return symbols;
    }

    /// <summary>Clamps a number to its limits, or replaces NaN with the initial value, and logs that.</summary>
    public static void Limit(
        FieldInfo info,
        object record,
        float initial = 0,
        float min = -MaxNumber,
        float max = MaxNumber
    )
    {
        float value = Convert.ToSingle(info.GetValue(record), CultureInfo.InvariantCulture);
        float limited = float.IsNaN(value) ? initial : Maths.Clamp(value, min, max);
        if (limited == value)
            return;
        Log.Warning("'{0}' cannot be {1}; the game takes {2}.", info.Name, value, limited);
        StoreConverted(info, record, limited);
    }

    // The row's type can differ from the field's: a toggle can edit an int, and a row for whole numbers a float.
    protected static void StoreConverted(FieldInfo info, object record, object value)
    {
        try
        {
            info.SetValue(record, Convert.ChangeType(value, info.FieldType, CultureInfo.InvariantCulture));
        }
        catch (Exception e) when (e is InvalidCastException or OverflowException or FormatException)
        {
            Log.Error("Failed to convert initial value to variable type. Exception: {0}", e);
        }
    }
}

/// <summary>An editor row that does not edit a field, such as a heading or a button.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public abstract class NonInputPropertyAttribute(
    WidgetType widgetType,
    VariableLevel variableLevel,
    string title = "",
    string description = "",
    bool doLocalise = true
) : PropertyAttribute(widgetType, title, doLocalise)
{
    public readonly string description = description;
    public readonly VariableLevel variableLevel = variableLevel;

    public override void AssignInitialValue(FieldInfo info, object record) => WarnOfNoValue();

    public override void SanitiseCurrentValue(FieldInfo info, object record) => WarnOfNoValue();

    static void WarnOfNoValue() => Log.Warning("It's a bit weird that this is invoked.");
}
