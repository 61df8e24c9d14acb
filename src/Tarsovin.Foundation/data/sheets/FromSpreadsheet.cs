namespace com.vantorstudios.foundation;

/// <summary>Marks a field that is filled from the sheet column of the same name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FromSpreadsheet : Attribute;

/// <summary>Marks a field that is written as a column, but which its record reads back itself after loading.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ToSpreadsheet : Attribute;

/// <summary>A record that can be filled from a row of a sheet.</summary>
public interface IExcelCreatable
{
    /// <summary>Called once the marked fields are filled, to derive whatever else the row gives.</summary>
    void PostCSVLoad(CSVContainer csv, int row);
}
