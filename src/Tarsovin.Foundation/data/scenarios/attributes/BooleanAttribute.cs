/*
 * Describes a switch and supplies its initial value; loaded values get no correction of its own.
 */
using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>An editor row with a switch.</summary>
public class BooleanAttribute(string title, bool initial) : InputPropertyAttribute(WidgetType.Toggle, title)
{
    public readonly bool initial = initial;

    public override Dictionary<string, string> GetSymbols() => SymbolsWith(("{initial}", initial));

    public Error Validate(bool value) => Error.none;

    /// <summary>
    /// Converts to the field's type, so true is stored as 1 in an int field.
    /// </summary>
    public override void AssignInitialValue(FieldInfo info, object record) => StoreConverted(info, record, initial);
}
