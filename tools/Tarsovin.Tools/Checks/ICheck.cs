namespace Tarsovin.Tools;

/// <summary>One pass of the <c>check</c> verb over the game's content.</summary>
public interface ICheck
{
    /// <summary>A line for each fault, naming the file or thing to mend.</summary>
    IEnumerable<string> Faults();

    /// <summary>Work that is still owed, though the game runs without it. It is listed, but is no fault.</summary>
    IEnumerable<string> Pending() => [];
}
