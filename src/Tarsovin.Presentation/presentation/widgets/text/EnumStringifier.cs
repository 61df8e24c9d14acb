/*
 * Maps enum values to English names. CoreZoneType has its own overloads for three members, and
 * other values go to the generic methods, which log a warning and return the value's own name.
 */
namespace vantor.game;

/// <summary>Returns the English names of enum members, which the caller must translate.</summary>
public static class EnumStringifier
{
    /// <summary>
    /// The explicit type argument in the last case selects the generic method. Without it, the call
    /// would choose this overload again and never end.
    /// </summary>
    public static string ToString(CoreZoneType type) =>
        type switch
        {
            CoreZoneType.Rural => Locale.T("Rural"),
            CoreZoneType.Urban => Locale.T("Urban"),
            CoreZoneType.Remote => Locale.T("Remote"),
            _ => ToString<CoreZoneType>(type),
        };

    public static string ToStringUpper(CoreZoneType type) =>
        type switch
        {
            CoreZoneType.Rural => Locale.T("RURAL"),
            CoreZoneType.Urban => Locale.T("URBAN"),
            CoreZoneType.Remote => Locale.T("REMOTE"),
            _ => ToStringUpper<CoreZoneType>(type),
        };

    public static string ToString<T>(T value)
        where T : struct, Enum
    {
        Log.Warning("Enum type '{0}' does not have a ToString() method implemented for value '{1}'!", typeof(T), value);
        return value.ToString();
    }

    public static string ToStringUpper<T>(T value)
        where T : struct, Enum => ToString(value);
}
