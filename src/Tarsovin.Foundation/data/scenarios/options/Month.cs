/*
 * Builds the twelve months as options, in calendar order and with one shared picture. The enum
 * values count from zero, so code that exchanges them with DateTime has to shift them by one.
 */
namespace com.vantorstudios.foundation;

/// <summary>The month that a scenario starts in.</summary>
public class Month : DropdownDataSource<Month.Type>
{
    public enum Type
    {
        /// <summary>
        /// Zero, where DateTime.Month gives 1. May, for example, is 4 here and 5 there. An unset
        /// field of this type means January.
        /// </summary>
        January = 0,
        February = 1,
        March = 2,
        April = 3,
        May = 4,
        June = 5,
        July = 6,
        August = 7,
        September = 8,
        October = 9,
        November = 10,
        December = 11,
    }

    public Month()
    {
        const string Icon = "icons/calender";
        AddLocalised(Type.January, "January", Icon);
        AddLocalised(Type.February, "February", Icon);
        AddLocalised(Type.March, "March", Icon);
        AddLocalised(Type.April, "April", Icon);
        AddLocalised(Type.May, "May", Icon);
        AddLocalised(Type.June, "June", Icon);
        AddLocalised(Type.July, "July", Icon);
        AddLocalised(Type.August, "August", Icon);
        AddLocalised(Type.September, "September", Icon);
        AddLocalised(Type.October, "October", Icon);
        AddLocalised(Type.November, "November", Icon);
        AddLocalised(Type.December, "December", Icon);
    }
}
