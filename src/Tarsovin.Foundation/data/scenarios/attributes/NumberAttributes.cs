using System.Globalization;
using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>Edits a decimal number. Only the hard limits bind; the suggested range is advice.</summary>
public class FloatAttribute(
    string title,
    float initial,
    float min = float.MinValue,
    float max = float.MaxValue,
    float suggestedMin = float.MinValue,
    float suggestedMax = float.MaxValue
) : InputPropertyAttribute(WidgetType.Float, title)
{
    public readonly float initial = initial;
    public readonly float min = min;
    public readonly float max = max;
    public readonly float suggestedMin = suggestedMin;
    public readonly float suggestedMax = suggestedMax;

    public override Dictionary<string, string> GetSymbols() =>
        SymbolsWith(("{initial}", initial), ("{min}", min), ("{max}", max));

    public Error Validate(float value) =>
        value < min ? Refusal("Minimum value is {min}")
        : value > max ? Refusal("Maximum value is {max}")
        : Error.none;

    public override void AssignInitialValue(FieldInfo info, object record) => StoreConverted(info, record, initial);

    public override void SanitiseCurrentValue(FieldInfo info, object record)
    {
        float value = Convert.ToSingle(info.GetValue(record), CultureInfo.InvariantCulture);
        float clamped = float.IsNaN(value) ? initial : Maths.Clamp(value, min, max);
        if (clamped != value)
            StoreConverted(info, record, clamped);
    }
}

/// <summary>Edits a whole number. Only the hard limits bind; the suggested range is advice.</summary>
public class IntegerAttribute(
    string title,
    int initial,
    int min = int.MinValue,
    int max = int.MaxValue,
    int suggestedMin = int.MinValue,
    int suggestedMax = int.MaxValue
) : InputPropertyAttribute(WidgetType.Integer, title)
{
    public readonly int initial = initial;
    public readonly int min = min;
    public readonly int max = max;
    public readonly int suggestedMin = suggestedMin;
    public readonly int suggestedMax = suggestedMax;

    public override Dictionary<string, string> GetSymbols() =>
        SymbolsWith(("{initial}", initial), ("{min}", min), ("{max}", max));

    public Error Validate(int value) =>
        value < min ? Refusal("Minimum value is {min}")
        : value > max ? Refusal("Maximum value is {max}")
        : Error.none;

    public override void AssignInitialValue(FieldInfo info, object record) => StoreConverted(info, record, initial);

    /// <summary>A float field keeps its fraction unless it has to be clamped.</summary>
    public override void SanitiseCurrentValue(FieldInfo info, object record)
    {
        int value = Convert.ToInt32(info.GetValue(record), CultureInfo.InvariantCulture);
        int clamped = Maths.Clamp(value, min, max);
        if (clamped != value)
            StoreConverted(info, record, clamped);
    }
}
