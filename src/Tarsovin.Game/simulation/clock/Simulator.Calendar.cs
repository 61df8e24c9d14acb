namespace vantor.game;

// In these names, "week" means one turn.
public partial class Simulator
{
    /// <summary>The days by which each turn advances the date.</summary>
    public const int visualInterval = 5;

    public const int daysPerWeek = 5;
    public const int daysPerMonth = 30;
    public const int monthsPerYear = 12;
    public const int weeksPerMonth = 6;
    public const int weeksPerYear = 72;
    internal const int TurnsPerMonth = weeksPerMonth;
    internal const int TurnsPerYear = weeksPerYear;

    /// <summary>By default, the first of April, because months and days start at 0.</summary>
    public DovrexDate visualStartDate = new(2002, 3, 0);

    public int weekOfMonth => gameturn % weeksPerMonth;
    public float monthProgress => weekOfMonth / (weeksPerMonth - 1f);
    public int weekOfYear => gameturn % weeksPerYear;
    public float yearProgress => weekOfYear / (weeksPerYear - 1f);

    public override int GetDaysPerMonth() => daysPerMonth;

    public override int GetDaysPerWeek() => daysPerWeek;

    public DovrexDate GetDate() => GetDate(gameturn);

    public DovrexDate GetDate(int turn) =>
        DovrexDate.FromDays(visualStartDate.TotalDays(this) + turn * visualInterval, this);

    public DovrexDate GetDateFromNow(int turns) => GetDate(gameturn + turns);
}
