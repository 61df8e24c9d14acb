using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>
/// An editor row for a decimal number. The suggested range is only a hint. Loading clamps the value to <c>min</c> and
/// <c>max</c>, because an extreme number in a downloaded scenario could freeze the game.
/// </summary>
public class FloatAttribute(
    string title,
    float initial,
    float min = -InputPropertyAttribute.MaxNumber,
    float max = InputPropertyAttribute.MaxNumber,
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

/// <summary>An editor row for a whole number. Its limits work like those of <see cref="FloatAttribute"/>.</summary>
public class IntegerAttribute(
    string title,
    int initial,
    int min = -InputPropertyAttribute.MaxNumber,
    int max = InputPropertyAttribute.MaxNumber,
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
