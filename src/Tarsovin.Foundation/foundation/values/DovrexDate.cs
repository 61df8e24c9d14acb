namespace com.vantorstudios.foundation;

/// <summary>A date in the game's calendar, which has twelve months of equal length. Month and day start at 0.</summary>
public struct DovrexDate(int year, int month, int day) : Serializable
{
    const int MonthsPerYear = 12;

    public int year = year;
    public int month = month;
    public int day = day;

    public static DovrexDate FromDays(int days, ISimulator simulator)
    {
        var (months, day) = Math.DivRem(days, simulator.GetDaysPerMonth());
        var (year, month) = Math.DivRem(months, MonthsPerYear);
        return new DovrexDate(year, month, day);
    }

    public static DovrexDate FromGameTurn(int turn, ISimulator simulator) =>
        FromDays(turn * simulator.GetDaysPerWeek(), simulator);

    public readonly int TotalDays(ISimulator simulator) => day + TotalMonths() * simulator.GetDaysPerMonth();

    public readonly int TotalMonths() => month + year * MonthsPerYear;

    /// <summary>
    /// Call this on the field itself. If the struct is passed to the context, it is boxed, and loading changes only the
    /// copy.
    /// </summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase) =>
        context.Serialize(ref year).Serialize(ref month).Serialize(ref day);
}
