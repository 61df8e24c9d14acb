namespace com.vantorstudios.foundation;

/// <summary>Marks a field that is loaded from, and saved to, the sheet column of the same name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FromSpreadsheet : Attribute;

/// <summary>
/// Marks a field that is saved to a column, but not loaded automatically: its object reads the column in
/// <see cref="IExcelCreatable.PostCSVLoad"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ToSpreadsheet : Attribute;

/// <summary>An object that can be loaded from a row of a sheet.</summary>
public interface IExcelCreatable
{
    /// <summary>Called after the marked fields have been loaded, to set the other fields.</summary>
    void PostCSVLoad(CSVContainer csv, int row);
}
