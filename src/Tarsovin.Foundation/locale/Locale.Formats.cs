using System.Globalization;

namespace com.vantorstudios.foundation;

public static partial class Locale
{
    const int MaxPercentDecimals = 10;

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

    public static string List(IEnumerable<string> items) =>
        string.Join(CurrentLanguage.rightToLeft ? "، " : ", ", items);

    public static string DoubleQuoteStart() => CurrentLanguage.doubleQuoteStart.ToString();

    public static string DoubleQuoteEnd() => CurrentLanguage.doubleQuoteEnd.ToString();

    public static string SingleQuoteStart() => CurrentLanguage.singleQuoteStart.ToString();

    public static string SingleQuoteEnd() => CurrentLanguage.singleQuoteEnd.ToString();

    /// <summary>Formats a number such as 1,234.5, in the same way in every language. Zero has no sign.</summary>
    public static string Number(float num, int decimals, bool alwaysShowSign = false) =>
        (alwaysShowSign && num > 0 ? "+" : "") + Decimal(num, "N" + decimals, NumberFormatInfo.InvariantInfo);

    /// <summary>Formats a number such as 1,234, or with a sign, +1234. Zero then has a plus sign.</summary>
    public static string Number(long num, bool alwaysShowSign = false) =>
        num.ToString(alwaysShowSign ? "+0;-#" : "N0", CultureInfo.InvariantCulture);

    public static string Money(float num, int decimals) => InCurrency(Number(num, decimals));

    public static string Money(long num) => InCurrency(Number(num));

    /// <param name="num">A fraction: 1 is shown as 100%.</param>
    public static string Percent(float num, int decimals = 0, bool alwaysShowSign = false) =>
        (alwaysShowSign && num >= 0 ? "+" : "")
        + Decimal(num, "P" + Maths.Clamp(decimals, 0, MaxPercentDecimals), percentageFormatInfo);

    public static string Month(DovrexDate date) =>
        date.month >= 0 && date.month < MonthNames.Length ? Text(MonthNames[date.month]) : "Unk";

    public static string Date(DovrexDate date) =>
        CurrentLanguage.ident switch
        {
            "ja" or "zh-Hans" or "zh-Hant" => $"{date.year}{Text("Year")}{Month(date)}",
            "ko" => $"{date.year}{Text("Year")} {Month(date)}",
            _ => $"{Month(date)} {date.year}",
        };

    static string InCurrency(string number) => string.Format(CurrentLanguage.currencyFormat, number);

    // Converts to decimal, so that a float is shown without false digits, and a tiny negative number as 0, not as -0.
    static string Decimal(float num, string format, NumberFormatInfo style) =>
        MathF.Abs(num) < 1e20f ? ((decimal)num).ToString(format, style) : num.ToString(format, style);
}
