using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>An editor row for a line of text. Its limits are numbers of characters.</summary>
public class StringAttribute(
    string title,
    string initial = "",
    int min = 0,
    int max = StringAttribute.defaultMaxLenth,
    WidgetType widgetType = WidgetType.TextInput,
    bool allowFormatters = false
) : InputPropertyAttribute(widgetType, title)
{
    public const int defaultMaxLenth = 25;
    public const int defaultMaxLenthLong = 999;

    public readonly string initial = initial;
    public readonly int min = min;
    public readonly int max = max;
    public readonly bool initialIfEmpty = initial.Length > 0;

    /// <summary>Whether the text can contain placeholders such as "{region}".</summary>
    public readonly bool allowFormatters = allowFormatters;

    public override Dictionary<string, string> GetSymbols() =>
        SymbolsWith(("{initial}", initial), ("{min}", min), ("{max}", max));

    /// <summary>
    /// Returns an error as soon as the text has the maximum length, to tell the user that no more characters fit.
    /// </summary>
    public Error Validate(string value) =>
        value.Length < min ? Refusal("Type at least {min} characters")
        : value.Length >= max ? new Error($"{Locale.Text<Tags.ErrorBox>("Max String length reached")} ({max})")
        : Error.none;

    public override void AssignInitialValue(FieldInfo info, object record) => info.SetValue(record, initial);

    public override void SanitiseCurrentValue(FieldInfo info, object record)
    {
        if (info.GetValue(record) is not string value)
            info.SetValue(record, initial);
        else if (value.Length > max)
            info.SetValue(record, value[..max]);
        else if (value.Length < min)
        {
            info.SetValue(record, initial);
            Log.Info(
                "String has fewer than the minimum required characters. Reverted it to initial value. This is debatable."
            );
        }
    }
}

/// <summary>An editor row for a paragraph of text.</summary>
public class LongStringAttribute(
    string title,
    string initial = "",
    int min = 0,
    int max = StringAttribute.defaultMaxLenthLong,
    bool allowFormatters = false
) : StringAttribute(title, initial, min, max, WidgetType.LongTextInput, allowFormatters);
