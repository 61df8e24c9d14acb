/*
 * Checks the model behind the scenario editor without any user interface. Attributes on fields are
 * turned into rows, and the tests compare the rows' order, texts and widget types. Further tests
 * call the attributes directly to validate values, to list the options of drop-downs and to sort
 * scenarios, and one converts zone outlines to meshes. Each test builds its own objects; logged
 * lines arrive in the list errors of the base class.
 */
using Sources = com.vantorstudios.foundation.sources;

namespace Tarsovin.Foundation.Tests;

/// <summary>
/// The model of the scenario editor: its rows, the validation of their values, and the lists of options.
/// </summary>
public class EditorModelTests : HostedTest
{
    /// <summary>
    /// One field carries many attributes, whose order decides the order of the rows. Description
    /// and Advanced give no row of their own but set properties of the Integer row.
    /// </summary>
    class Shown
    {
        [Divider, Spinner, Grid, HexGrid, Video("Film", "", "https://example.org"), Button("Go", null)]
        [Integer("Years", 3), Description("How long"), Advanced]
        [CreatorVariable("Years", CreatorVariable.Category.Cat2, "How long", true)]
        public int years = 7;
    }

    [Fact]
    public void Editor_rows_are_in_the_order_of_the_fields_and_of_their_attributes()
    {
        var rows = new AttributeBundleGenerator().Extract<OverviewVariables>();
        Assert.Equal(
            [WidgetType.SecondarySection, WidgetType.TextInput, WidgetType.DropDown],
            rows[..3].Select(row => row.meta.widgetType)
        );
        Assert.Equal([WidgetType.Copy, WidgetType.Header], rows[^2..].Select(row => row.meta.widgetType));
        Assert.True(rows.Single(row => row.meta is MapSelectAttribute).warning.HasValue());

        var name = Assert.IsType<StringAttribute>(rows[1].meta);
        // The limit is exclusive: 24 characters pass and 25 are refused. Success is the shared
        // instance Error.none, hence the comparison by reference.
        Assert.Same(Error.none, name.Validate(new string('x', 24)));
        Assert.Equal("Max String length reached (25)", name.Validate(new string('x', 25)).GetLocalisedError());
    }

    [Fact]
    public void A_zones_stored_outline_is_converted_to_triangles_that_start_at_every_second_point()
    {
        // X equals the index of the point, so the X of a vertex tells which point it came from,
        // even if the mesh orders its vertices differently.
        Vector3[] points = [.. Enumerable.Range(0, 6).Select(i => new Vector3(i, i % 2, 0))];
        var mesh = new MapScenarioData.Zone().ConvertToMesh(points, new Vector2[6], new Vector2[6]);
        // Triangles start at points 0 and 2. A third one at point 4 would need point 6, which does
        // not exist, so point 5 remains unused.
        Assert.Equal([0, 1, 2, 2, 3, 4], mesh.Triangles.Select(index => mesh.Vertices[index].X));

        var zone = new MapScenarioData.Zone
        {
            fillMesh = points,
            fillMeshUV1 = new Vector2[6],
            fillMeshUV2 = new Vector2[6],
            fillTriangles = [0, 1, 2, 2, 1, 3],
        };
        // Here the stored triangles decide, not the order of the points.
        var fill = zone.ConvertFillToMesh();
        Assert.Equal([0, 1, 2, 2, 1, 3], fill.Triangles.Select(index => fill.Vertices[index].X));
    }

    [Fact]
    public void Editor_rows_that_only_show_something_come_before_the_row_that_edits()
    {
        var context = Assert.Single(AttributesContext.CreateTrivialWithTrivialUseCase(new Shown()));
        // The copy must have its own list of rows. Otherwise the rows added to it would also
        // appear in context, whose last row is expected to be the Integer row further down.
        var copy = new AttributesContext(context);
        copy.attributes.AddRange(AttributeBundle.CreateSubHeader("More"), AttributeBundle.CreateHelpBox("Help"));
        copy.attributes.Add(new(new MinimapAttribute(new(), Scenario.CreateNew("a", "").zone, null, null)));

        Assert.Equal(
            "Divider Spinner Grid HexGrid Video Button Integer SubHeader Contextual Minimap",
            string.Join(' ', copy.attributes.Select(row => row.meta.widgetType))
        );
        var edits = context.attributes[^1];
        Assert.Equal(
            ("years", "How long", VariableLevel.Advanced),
            (edits.info?.Name, edits.description, edits.variableLevel)
        );
    }

    [Fact]
    public void A_field_for_script_authors_is_logged_with_its_value()
    {
        CreatorVariable.GetAttributes(new Shown());
        // Splitting into at most three parts removes the first two words of each logged line and
        // leaves the message whole, including its spaces.
        Assert.Equal(
            ["Years", "Cat2", "How long", "years has the value: 7"],
            errors.Select(line => line.Split(' ', 3)[2])
        );
    }

    [Fact]
    public void An_invalid_value_is_rejected_with_a_message()
    {
        var (count, strength) = (new IntegerAttribute("Camps", 2, 1, 5), new FloatAttribute("Strength", 2, 1, 5));
        var (month, icon) = (new DropdownAttribute("Start", typeof(Month)), new ImageUploadAttribute("Icon", []));
        // The symbols let messages show the limits. The texts are only built in the final
        // assertion, so the set has to stay registered until the method ends.
        using var limits = Locale.AddSymbolSet(count.GetSymbols());
        (Error verdict, string? refusal)[] cases =
        [
            (count.Validate(0), "Minimum value is 1"),
            (count.Validate(5), null),
            (strength.Validate(5.1f), "Maximum value is 5"),
            (month.Validate(Month.Type.April), null),
            (month.Validate(3), "Nonexistent option"),
            (month.GetDataOptionAtIndex(12).Demote(), "Index out-of-bounds"),
            (icon.Validate(""), "Empty string supplied"),
        ];

        Assert.All(cases, it => Assert.Equal(it.refusal, it.verdict.GetLocalisedError()));
    }

    [Fact]
    public void No_list_of_options_contains_an_option_twice()
    {
        // Reflection finds the data sources, so a new one in that assembly is checked without a
        // change here.
        var tables = typeof(IDataSource)
            .Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IDataSource)))
            .Select(type => new DropdownAttribute(type.Name, type).GetDataOptions());
        Assert.All(tables, options => Assert.Distinct(options.Select(option => option.GetIdent())));

        // These outcomes are known to have no option. An additional outcome without one fails the
        // test until it gets an option or is listed here, in the order of the enum's values.
        Assert.Equal(
            [
                SpecialOutcome.Type.InsuructorSmugglerConditionRemove,
                SpecialOutcome.Type.ADCostIncrease,
                SpecialOutcome.Type.Placeholder,
            ],
            Enum.GetValues<SpecialOutcome.Type>().Where(outcome => new SpecialOutcome().GetOption(outcome) == null)
        );
        Assert.Equal(["Monday", "Tuesday"], new Sources.DayOfWeek().options.Select(option => option.name));

        // The options are added so that they stand as Bb, Aa, null before sorting; an option
        // without a title sorts first.
        var names = new DynamicData();
        names.AddOption("2", null, "");
        names.AddOptionFirst("1", "Aa", "");
        names.AddOptionFirst("0", "Bb", "");
        names.SortByTitle();
        Assert.Equal([null, "Aa", "Bb"], names.options.Select(option => option.GetUiOption().text));
    }

    [Fact]
    public void A_list_of_scenarios_is_sorted_by_their_current_values()
    {
        var own = new MetaVariables("own")
        {
            title = "A",
            ticksCreated = 1,
            ticksLastSaved = 2,
        };
        List<AttributeBundle> rows =
        [
            new(new ScenarioAttribute(own)),
            AttributeBundle.CreateHeader("Scenarios"),
            new(new ScenarioAttribute("B", "", "", 5, 5, "42")),
        ];
        (own.title, own.ticksLastSaved) = ("C", 9);

        // By name, the header stays on top; by date, the newest comes first and the header last.
        Assert.Equal([1, 2, 0], ScenarioAttribute.SortByName(rows).Select(row => rows.IndexOf(row)));
        Assert.Equal([2, 0, 1], ScenarioAttribute.SortByCreationDate(rows).Select(row => rows.IndexOf(row)));
        Assert.Equal([0, 2, 1], ScenarioAttribute.SortByDateLastSaved(rows).Select(row => rows.IndexOf(row)));
    }
}
