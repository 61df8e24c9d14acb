namespace com.vantorstudios.foundation;

/// <summary>Splits the text of a sheet into rows of cells. Every cell must be in double quotes.</summary>
sealed class CSVParser
{
    // Short lines are padded to the width of the first line. Without this limit, that could take gigabytes for a
    // damaged file.
    const int MaxMissingCells = 1_000_000;
    const int MaxLineLengthInLog = 1000;

    readonly string text;
    readonly int columnCount;
    readonly List<string?[]> rows = [];
    int cellIndex;
    int cellStart;
    int lineStart;
    int quotesInCell;
    bool inQuotes;

    CSVParser(string text)
    {
        this.text = text;
        columnCount = CountCSVValues(text);
    }

    /// <summary>
    /// Throws <see cref="FormatException"/> if the text is malformed. Missing cells of short lines are null.
    /// </summary>
    /// <param name="numRows">The most rows to read. If the text goes on after them, an empty row follows them.</param>
    public static List<string?[]> ParseCSVString(string csv, int beginRowIndex, int numRows = int.MaxValue)
    {
        if (csv.Length > 0)
            return new CSVParser(csv).Parse(beginRowIndex, numRows);
        Log.Warning("CSV string is empty");
        return [];
    }

    /// <summary>
    /// Whether a line ends at this position. CR LF and LF CR each count as one line end, at the second character.
    /// </summary>
    static bool CheckEOL(string csv, int position) =>
        position == csv.Length - 1
        || (csv[position] == '\r' && csv[position + 1] != '\n')
        || (csv[position] == '\n' && csv[position + 1] != '\r');

    // The first line determines the number of columns, even if it is skipped.
    static int CountCSVValues(string csv)
    {
        var (count, quoted) = (1, false);
        for (int position = 0; position < csv.Length; position++)
        {
            if (csv[position] == '"')
                quoted = !quoted;
            else if (!quoted && csv[position] == ',')
                count++;
            if (!quoted && CheckEOL(csv, position))
                break;
        }
        return count;
    }

    static void ValuesWarning(int lineIndex, int expectedResult, int actualResult) =>
        Log.Warning(
            "Issue parsing line {0}! Expected values per row is {1} but got {2}",
            lineIndex,
            expectedResult,
            actualResult
        );

    int RowIndex => rows.Count - 1;

    List<string?[]> Parse(int skippedLines, int numRows)
    {
        AddRow();
        cellStart = lineStart = SkipLines(skippedLines);
        for (int position = cellStart; position < text.Length && RowIndex < numRows; position++)
        {
            bool isLast = position == text.Length - 1;
            bool endsLine = CheckEOL(text, position);
            if (isLast || (!inQuotes && (endsLine || text[position] == ',')))
                EndCell(position);
            else if (text[position] == '"' && !IsEscapedQuote(position))
            {
                inQuotes = !inQuotes;
                quotesInCell++;
            }

            if (endsLine && !inQuotes)
                EndLine(position, isLast);
        }
        return rows;
    }

    int SkipLines(int count)
    {
        var (position, quoted) = (0, false);
        for (; count > 0 && position < text.Length; position++)
        {
            if (text[position] == '"')
                quoted = !quoted;
            if (!quoted && CheckEOL(text, position))
                count--;
        }
        return position;
    }

    // Whether the quote belongs to the cell's text, as in "a \"word\" in quotes". It does not if the text ends in a
    // backslash, as in "C:\","next". Then a comma, another quote, or the end of the line or the sheet follows.
    bool IsEscapedQuote(int position)
    {
        if (position == 0 || text[position - 1] != '\\')
            return false;
        var rest = text.AsSpan(position + 1);
        return rest[0] != ',' && rest.TrimStart("\r\n") is not ([] or ['"', ..]);
    }

    void EndCell(int position)
    {
        if (cellIndex < columnCount)
            rows[^1][cellIndex++] = Unquote(text.AsSpan(cellStart..(position + 1)));
        else
        {
            string line = text.Substring(lineStart, Math.Min(position - lineStart, MaxLineLengthInLog));
            Log.Warning(
                "Parsed {0} values on line {3}, when {1} where expected. Line: '{2}'",
                cellIndex + 1,
                columnCount,
                line,
                RowIndex
            );
            ValuesWarning(RowIndex, columnCount, cellIndex + 1);
        }
        quotesInCell = 0;
        cellStart = position;
    }

    string Unquote(ReadOnlySpan<char> cell)
    {
        var (open, close) = (cell.IndexOf('"'), cell.LastIndexOf('"'));
        if (open == close)
            throw new FormatException($"Value {cellIndex} of row {RowIndex} is not enclosed in double quotes.");
        string value = cell[(open + 1)..close].ToString();
        return quotesInCell > 2 ? value.Replace("\"\"", "\"") : value;
    }

    void EndLine(int position, bool isLast)
    {
        if (cellIndex < columnCount)
            ValuesWarning(RowIndex, columnCount, cellIndex);
        if (!isLast)
            AddRow();
        lineStart = position + 1;
    }

    void AddRow()
    {
        if ((long)rows.Count * columnCount > text.Length + MaxMissingCells)
            throw new FormatException($"The rows are far shorter than the first line's {columnCount} values.");
        rows.Add(new string?[columnCount]);
        cellIndex = 0;
    }
}
