/*
 * Keeps the prerequisites of an initiative in step between two forms: arrays, as stored in a
 * sheet, and six single choices. PostCSVLoad fills the choices from the arrays, DependsOn and
 * RemoveDependency work on the choices alone, and StoreChoices writes them back, so it has to run
 * after an edit and before the arrays are read.
 */
namespace com.vantorstudios.foundation;

public partial class TechVariables
{
    /// <summary>
    /// Has to be declared, because the copy constructor below stops C# from supplying one.
    /// </summary>
    public TechVariables() { }

    /// <summary>Makes a shallow copy: arrays and lists are shared with the original.</summary>
    public TechVariables(TechVariables other) => Utils.CopyFields(other, this);

    public virtual void PostCSVLoad(CSVContainer csv, int row)
    {
        // Takes the complete arrays, including entries beyond the third. A second call on the same
        // row would add a second entry.
        if (required_initiatives_and.Length > 0 || required_initiatives_or.Length > 0)
            required_techs.Add((this, required_initiatives_and, required_initiatives_or));

        // A missing entry leaves the choice as it was: with the array [a, b], the first two
        // choices become a and b, and andChoice3 keeps its value.
        andChoice1 = required_initiatives_and.ElementAtOrDefault(0) ?? andChoice1;
        andChoice2 = required_initiatives_and.ElementAtOrDefault(1) ?? andChoice2;
        andChoice3 = required_initiatives_and.ElementAtOrDefault(2) ?? andChoice3;
        orChoice1 = required_initiatives_or.ElementAtOrDefault(0) ?? orChoice1;
        orChoice2 = required_initiatives_or.ElementAtOrDefault(1) ?? orChoice2;
        orChoice3 = required_initiatives_or.ElementAtOrDefault(2) ?? orChoice3;
    }

    /// <summary>
    /// Compares only the six choices. Unused ones are empty strings, so the other row needs an
    /// ident that is not empty for the answer to mean anything.
    /// </summary>
    public bool DependsOn(TechVariables other) =>
        new[] { andChoice1, andChoice2, andChoice3, orChoice1, orChoice2, orChoice3 }.Contains(other.ident);

    public void RemoveDependency(TechVariables? other)
    {
        // With nothing to remove, the choices stay as they are.
        if (other == null)
            return;
        (andChoice1, andChoice2, andChoice3) = (Unless(andChoice1), Unless(andChoice2), Unless(andChoice3));
        (orChoice1, orChoice2, orChoice3) = (Unless(orChoice1), Unless(orChoice2), Unless(orChoice3));

        // Clears a match in place. The later choices do not move up, so a gap can remain between
        // two of them.
        string Unless(string choice) => choice == other.ident ? "" : choice;
    }

    /// <summary>Copies the six choices to the two fields that are stored in a sheet.</summary>
    internal void StoreChoices()
    {
        // Each array gets exactly three entries, with an empty string for an unused choice.
        required_initiatives_and = [andChoice1, andChoice2, andChoice3];
        required_initiatives_or = [orChoice1, orChoice2, orChoice3];
    }
}
