/*
 * Quoted CSV text is parsed into cells, the cells are loaded into annotated fields, and rows are
 * written back to text. CSVContainer does the parsing and its Load converts one row by column
 * name, while CSVWriter goes the other way. Row and Pair are small targets with known initial
 * values, and the game's own row types are used to check values computed after loading. Load
 * returns some failures and logs others, so tests look at both.
 */
using CsCheck;

namespace Tarsovin.Foundation.Tests;

public class SheetTests : DataTest
{
    // The sheets in these tests have apostrophes instead of double quotes.
    static CSVContainer Sheet(string text, bool parseCol = true, int skiprows = 0) =>
        new(text.Replace('\'', '"'), parseCol, skiprows);

    /// <summary>
    /// In the expected text a semicolon separates rows, a bar separates cells and ~ stands for
    /// null. Short rows are filled with null and surplus cells are dropped: '1' gives 1|~ and
    /// '2','3','4' gives 2|3. A header alone gives one row of nulls. The last case skips one
    /// record, although that record spans two lines of text.
    /// </summary>
    [Theory]
    [InlineData("'a','b'\n'1','2'", 0, "1|2")]
    [InlineData("'a','b'\r\n'1','2'\r\n\r\n'3','4'\r\n\r\n", 0, "1|2;3|4")]
    [InlineData("'a','b'\n", 0, "~|~")]
    [InlineData("'a','b'\n'1'\n'2','3','4'\n", 0, "1|~;2|3")]
    [InlineData("'a','b'\n 'x''y' ,'x\\'y'\n", 0, "x'y|x\\'y")]
    [InlineData("'a'\n'x\\'\ny'\n'z\\'\n", 0, "x\\'\ny;z\\")]
    [InlineData("'two\nlines',''\n'a','b'\n'1,\n',''", 1, "1,\n|")]
    public void A_text_is_split_into_rows_and_cells(string text, int skipped, string cells)
    {
        var sheet = Sheet(text, skiprows: skipped);
        Assert.Equal("a", sheet.colIds[0]);
        Assert.Equal(
            cells.Replace('\'', '"'),
            string.Join(';', sheet.csv.Select(row => string.Join('|', row.Select(cell => cell ?? "~"))))
        );
    }

    /// <summary>
    /// A blank line between rows is accepted in a sheet with two columns, as shown above, but in a
    /// sheet with one column it is an error.
    /// </summary>
    [Theory]
    [InlineData("'a','b'\n1,'2'")]
    [InlineData("'a','b'\n,'2'")]
    [InlineData("'a'\n'1'\n\n'2'")]
    public void A_cell_without_quotes_makes_the_sheet_invalid(string text) =>
        Assert.Throws<FormatException>(() => Sheet(text));

    /// <summary>
    /// The text has about 120,000 characters, but filling each row to the width of the header would
    /// take 20,000 × 20,000 = 400 million cells.
    /// </summary>
    [Fact]
    public void A_wide_header_with_many_short_rows_is_rejected_before_it_fills_the_memory() =>
        Assert.Throws<FormatException>(() =>
            Sheet(string.Join(',', Enumerable.Repeat("''", 20_000)) + string.Concat(Enumerable.Repeat("\n''", 20_000)))
        );

    [Fact]
    public void Any_text_can_be_written_to_a_sheet_and_read_back_unchanged()
    {
        // These characters are the ones with a meaning in CSV or in escapes. The letter n is
        // included so that a backslash followed by n can occur and must not turn into a line
        // break.
        var awkward = Gen.String[Gen.Char["\"\\,\n\r n"], 0, 6];
        Gen.Select(awkward, awkward, (first, last) => new Pair { first = first, last = last })
            .Array[1, 4]
            .Sample(
                rows =>
                {
                    var sheet = new CSVContainer(new CSVWriter<Pair>(rows).ConvertToString().GetValue());
                    Assert.Equal(rows.Select(row => new[] { row.first, row.last }), sheet.csv);
                },
                iter: 20_000
            );
    }

    [Theory]
    [InlineData("en-US")]
    [InlineData("de-DE")]
    [InlineData("tr-TR")]
    public void Cells_are_loaded_into_fields_by_column_name_in_any_language(string culture)
    {
        // Many words contain a capital I, which Turkish rules turn into a dotless letter, so
        // matching by culture would fail. The comma in '1,000' groups digits, but in '1.5, 2' it
        // separates two numbers.
        var sheet = Sheet(
            "'count','share','limit','flag','need','tint','kind','steps','words','count'\n'1,000','12.5%','INFINITY','DISABLED','OPTIONAL','Indigo','URBAN','1.5, 2','a,b c','9'"
        );
        var row = new Row();
        Assert.Empty(InCulture(culture, () => sheet.Load(0, row)));
        Assert.Equal((1000, 0.125f, float.PositiveInfinity, false), (row.count, row.share, row.limit, row.flag));
        Assert.Equal((Requirement.Optional, Color.Rgb(75, 0, 130), CoreZoneType.Urban), (row.need, row.tint, row.kind));
        Assert.Equal([1.5f, 2], row.steps);
        Assert.Equal(["a", "b", "c"], row.words);
        // The second 'count' column, at index 9, is renamed with its index at the end. The first
        // one keeps its name, which is why the field holds 1000 and not 9.
        Assert.Equal(9, sheet.GetColumnIndex("count_duplicate_column_vantor_cookies_daffodil9"));
    }

    [Fact]
    public void A_missing_column_or_an_invalid_cell_does_not_change_the_field()
    {
        var row = new Row();
        // The four bad cells are reported differently: the unknown enum name is returned as a
        // failure, while '1.5' for an int is logged. The columns that are absent leave their
        // fields alone.
        var failures = Sheet("'count','share','flag','kind'\n'1.5','','maybe','city'").Load(0, row);

        Assert.Equal(Json.ToJson(new Row()), Json.ToJson(row));
        Assert.Equal(
            "Couldn't parse enum 'CoreZoneType' from value 'city'",
            Assert.Single(failures).GetLocalisedError()
        );
        AssertLogged("Unable to parse value '1.5' at row: 0, column: count, into type int. File: unknown");
        Assert.Empty(errors);
    }

    /// <summary>
    /// Numbers in rgb() are taken as they are, so 128 is not scaled, and a missing alpha is 1.
    /// Hexadecimal pairs are divided by 255: 33 is 51 / 255 = 0.2. A single pair sets all four
    /// channels, alpha included.
    /// </summary>
    [Theory]
    [InlineData("RGBA(1, 0.5, 0, 0.25)", 1, 0.5f, 0, 0.25f)]
    [InlineData("rgb(128,0,0)", 128, 0, 0, 1)]
    [InlineData("#f00", 1, 0, 0, 1)]
    [InlineData("#00ff0033", 0, 1, 0, 0.2f)]
    [InlineData("#33", 0.2f, 0.2f, 0.2f, 0.2f)]
    [InlineData("bLUE", 0, 0, 1, 1)]
    [InlineData("transparent", 0, 0, 0, 0)]
    [InlineData("rgb(1,2)", 0, 0, 0, 0)]
    public void Colours_are_parsed_in_every_format_and_other_texts_are_transparent(
        string text,
        float r,
        float g,
        float b,
        float a
    )
    {
        // The result is expected to be false for 'transparent' as well as for invalid text, so
        // callers cannot tell the two apart.
        Assert.Equal(a > 0, ColorText.TryParse(text, out var color));
        Assert.Equal(new Color(r, g, b, a), color);
    }

    [Fact]
    public void Rows_compute_the_prerequisites_of_an_initiative_and_the_speed_of_a_project()
    {
        var (tech, action) = (new TechVariables(), new ZoneActionVariables());
        Sheet("'required_initiatives_and','required_initiatives_or'\n'a,b,c,d','e'").Load(0, tech);
        Sheet("'cost_to_build','minimum_time_to_do','core_zone_have_not'\n'10','0','urban, lake, REMOTE'")
            .Load(0, action);

        // Choices are filled from the lists in order, and a choice without an entry is an empty
        // string, not null.
        Assert.Equal(("a", "c", "e", ""), (tech.andChoice1, tech.andChoice3, tech.orChoice1, tech.orChoice2));
        Assert.Equal(4, Assert.Single(tech.required_techs).allOf.Length);
        // The name comes from the 'or' list, so removing it must work there and not just among the
        // four names that are all required.
        var other = new TechVariables { ident = "e" };
        Assert.True(tech.DependsOn(other));
        tech.RemoveDependency(other);
        Assert.False(tech.DependsOn(other));

        // A minimum time of zero must not lead to a division by zero; the whole cost of 10 can be
        // spent at once.
        Assert.Equal(10, action.max_build_points);
        // The unknown 'lake' is skipped with a log message and the names around it are kept,
        // whatever their case.
        Assert.Equal([CoreZoneType.Urban, CoreZoneType.Remote], action.core_zone_have_not);
        AssertLogged("Could not parse 'lake' into a CoreZoneType");
    }

    sealed class Pair
    {
        [FromSpreadsheet]
        public string first = "";

        [FromSpreadsheet]
        public string last = "";
    }

    /// <summary>
    /// The initial values differ from the defaults of their types, so a field that was reset can be
    /// told from one that was left alone.
    /// </summary>
    sealed class Row : IExcelCreatable
    {
        [FromSpreadsheet]
        public int count = 3;

        /// <summary>
        /// The attribute applies to both fields of this declaration.
        /// </summary>
        [FromSpreadsheet]
        public float share = 1,
            limit = 1;

        [FromSpreadsheet]
        public bool flag = true;

        [FromSpreadsheet]
        public Requirement need = Requirement.No;

        [FromSpreadsheet]
        public Color tint = Color.White;

        [FromSpreadsheet]
        public CoreZoneType kind = CoreZoneType.Remote;

        [FromSpreadsheet]
        public float[] steps = [7];

        [FromSpreadsheet]
        public string[] words = ["default"];

        /// <summary>
        /// Neither sheet has a column for this field, so it covers the case of a missing column.
        /// </summary>
        [FromSpreadsheet]
        public string family = "default";

        public void PostCSVLoad(CSVContainer csv, int row) { }
    }
}
