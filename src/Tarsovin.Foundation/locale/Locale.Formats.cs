using System.Globalization;

namespace com.vantorstudios.foundation;

public static partial class Locale
{
    const int MostPercentDecimals = 10;

    static readonly NumberFormatInfo percentageFormatInfo = new()
    {
        PercentPositivePattern = 1,
        PercentNegativePattern = 1,
    };

    static readonly string[] MonthNames =
    [
        T("Jan"),
        T("Feb"),
        T("Mar"),
        T("Apr"),
        T("May"),
        T("Jun"),
        T("Jul"),
        T("Aug"),
        T("Sep"),
        T("Oct"),
        T("Nov"),
        T("Dec"),
    ];

    public static string DoubleQuoteStart() => CurrentLanguage.doubleQuoteStart.ToString();

    public static string DoubleQuoteEnd() => CurrentLanguage.doubleQuoteEnd.ToString();

    public static string SingleQuoteStart() => CurrentLanguage.singleQuoteStart.ToString();

    public static string SingleQuoteEnd() => CurrentLanguage.singleQuoteEnd.ToString();

    /// <summary>As 1,234.5 in every language. Zero gets no sign.</summary>
    public static string Number(float num, int decimals, bool alwaysShowSign = false) =>
        (alwaysShowSign && num > 0 ? "+" : "") + Decimal(num, "N" + decimals, NumberFormatInfo.InvariantInfo);

    /// <summary>As 1,234, or as +1234 with the sign, which zero gets too.</summary>
    public static string Number(long num, bool alwaysShowSign = false) =>
        num.ToString(alwaysShowSign ? "+0;-#" : "N0", CultureInfo.InvariantCulture);

    public static string Money(float num, int decimals) =>
        string.Format(CurrentLanguage.currencyFormat, Number(num, decimals));

    public static string Money(long num) => string.Format(CurrentLanguage.currencyFormat, Number(num));

    /// <param name="num">A fraction: 1 is 100%.</param>
    public static string Percent(float num, int decimals = 0, bool alwaysShowSign = false) =>
        (alwaysShowSign && num >= 0 ? "+" : "")
        + Decimal(num, "P" + Maths.Clamp(decimals, 0, MostPercentDecimals), percentageFormatInfo);

    public static string Month(DovrexDate date) =>
        date.month >= 0 && date.month < MonthNames.Length ? Text(MonthNames[date.month]) : "Unk";

    public static string Date(DovrexDate date) =>
        CurrentLanguage.ident switch
        {
            "ja" or "zh-Hans" or "zh-Hant" => $"{date.year}{Text("Year")}{Month(date)}",
            "ko" => $"{date.year}{Text("Year")} {Month(date)}",
            _ => $"{Month(date)} {date.year}",
        };

    // Through decimal, a float shows only the digits it really has, and a tiny loss reads 0 rather than -0.
    static string Decimal(float num, string format, NumberFormatInfo style) =>
        MathF.Abs(num) < 1e20f ? ((decimal)num).ToString(format, style) : num.ToString(format, style);
}
