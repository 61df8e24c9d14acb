namespace com.vantorstudios.foundation;

// Reads sheets from the assets and from files. The name of a sheet is that of its workbook and its tab, joined by "$".
public partial class CSVContainer
{
    /// <summary>
    /// Reads a sheet such as "Book.xlsx$tab", or a plain resource path. If it does not exist, logs an error and returns
    /// null.
    /// </summary>
    public static CSVContainer? CreateFromAsset(string sheet, bool parseCol = true, int skiprows = 0) =>
        FileTabFormat(sheet) is [var book, var tab]
            ? CreateFromAsset(book, tab, parseCol, skiprows)
            : CreateFromAsset(sheet, "", parseCol, skiprows);

    public static CSVContainer? CreateFromAsset(string sheet, string tab, bool parseCol = true, int skiprows = 0)
    {
        string path = tab.Length == 0 ? sheet : BuildAssetPath(sheet, tab);
        if (Resources.Text(path) is { } text)
            // Assets can write a line break inside a cell as \n.
            return new CSVContainer(text.Replace("\\n", "\n"), $"{sheet}${tab}", parseCol, skiprows);
        Log.Error("Could not open Excel Asset '{0}' sheet, tab '{1}' with path 'resources/{2}'", sheet, tab, path);
        return null;
    }

    /// <summary>
    /// Reads a sheet such as "Book.xlsx$tab" from the data folder. If it does not exist, logs an error and returns
    /// null.
    /// </summary>
    public static CSVContainer? CreateFromFile(string sheet, bool parseCol = true, int skiprows = 0)
    {
        if (FileTabFormat(sheet) is [var book, var tab])
            return CreateFromFile(book, tab, parseCol, skiprows);
        Log.Error("Excel File sheet '{0}' contains no tab (for example: mysheet.xlsx$mytab)", sheet);
        return null;
    }

    public static CSVContainer? CreateFromFile(string sheet, string tab, bool parseCol = true, int skiprows = 0)
    {
        string text = OpenCSVFile(BuildFilePath(sheet, tab));
        if (text.Length > 0)
            return new CSVContainer(text, $"{sheet}${tab}", parseCol, skiprows);
        Log.Error("Could not open Excel Asset '{0}' sheet, tab '{1}'", sheet, tab);
        return null;
    }

    public static Error<CSVContainer> CreateFromPath(string path, bool parseCol = true, int skiprows = 0)
    {
        if (!File.Exists(path))
            return new Error<CSVContainer>(Locale.Text("CSV file does not exist"));
        string text = File.ReadAllText(path);
        if (text.Length == 0)
            return new Error<CSVContainer>(Locale.Text("CSV file is empty"));
        return new CSVContainer(text, path, parseCol, skiprows);
    }

    public static string BuildAssetPath(string sheet, string tab) =>
        $"generated/{Path.GetFileNameWithoutExtension(sheet)} - {tab}";

    public static string BuildFilePath(string sheet, string tab) =>
        $"{Application.DataFolder}/{Path.GetFileNameWithoutExtension(sheet)} - {tab}.csv";

    /// <summary>Splits the name of a sheet into its workbook and, if there is one, its tab.</summary>
    public static string[] FileTabFormat(string file) => file.Split('$', 2);

    public static string OpenCSVFile(string file)
    {
        if (!File.Exists(file))
        {
            Log.Error("File '{0}' does not exist!", file);
            return "";
        }
        string text = File.ReadAllText(file);
        if (text.Length == 0)
            Log.Warning("File '{0}' is empty!", file);
        return text;
    }
}
