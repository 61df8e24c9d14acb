namespace Tarsovin.Tools;

/// <summary>A check of the game's content, which the <c>check</c> verb runs.</summary>
public interface ICheck
{
    /// <summary>Returns a line for each fault, with the file or thing to change.</summary>
    IEnumerable<string> Faults();

    /// <summary>Returns a line for each thing that is unfinished. It is printed, but does not fail the check.</summary>
    IEnumerable<string> Pending() => [];
}
