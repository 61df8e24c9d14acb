using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>
/// Edits a decimal number. The suggested range is advice. A value beyond <c>min</c> or <c>max</c> is moved there on
/// loading, since a number of a downloaded scenario could otherwise stop the game.
/// </summary>
public class FloatAttribute(
    string title,
    float initial,
    float min = -InputPropertyAttribute.LargestNumber,
    float max = InputPropertyAttribute.LargestNumber,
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

    public override void SanitiseCurrentValue(FieldInfo info, object record) => Limit(info, record, initial, min, max);
}

/// <summary>Edits a whole number, with the same limits.</summary>
public class IntegerAttribute(
    string title,
    int initial,
    int min = -InputPropertyAttribute.LargestNumber,
    int max = InputPropertyAttribute.LargestNumber,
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

    public override void SanitiseCurrentValue(FieldInfo info, object record) => Limit(info, record, initial, min, max);
}
