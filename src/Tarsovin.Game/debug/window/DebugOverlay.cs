/*
 * Uses reflection to find members of ZoneSimulate and WorldSimulation and to read their values.
 * Typing runs Find, which fills matches and the dropdown; Add then turns the chosen match into an
 * entry of fields with its own text row. Each SimulateQ0 call refreshes the output: world values
 * go into their rows, and zone values are drawn on the map at every zone. The dropdown's index
 * points into matches, so the two must change together.
 */
using System.Reflection;

namespace vantor.game;

/// <summary>
/// Finds a variable of the zones ("local") or of the world ("global") by its name, and shows its value every turn.
/// </summary>
public class DebugOverlay : Card<DebugWindow>
{
    /// <summary>
    /// Groups this overlay's drawings, so that clearing them names only this key.
    /// </summary>
    const string LinesKey = "debugoverlay";
    const int MaxMatches = 25;

    /// <summary>
    /// Must stand above sources, because static fields are initialised in the order of the text. It
    /// has its own field so that UpdateOverlay can tell zone variables from world variables.
    /// </summary>
    static readonly Bundle local = new("local", typeof(ZoneSimulate));
    static readonly Bundle[] sources = [local, new("global", typeof(WorldSimulation))];

    readonly List<(FieldOption option, Label row)> fields = [];
    readonly TextField inputField;
    readonly Dropdown dropdown;
    readonly ScrollView content;
    List<FieldOption> matches = [];

    public DebugOverlay()
    {
        Column(
                inputField = Theme.Field("Search variables", _ => OnInputValueChanged()),
                Row(dropdown = Theme.Dropdown().Grow(), Theme.QuietButton("Add", OnAddClicked)).Gap(8),
                content = Theme.Scroll().Grow()
            )
            .Gap(8)
            .With(this);
        dropdown.TranslatesOptions = false;
    }

    /// <summary>
    /// Floats get two decimals, so 1.5 is shown as 1.50. A null value, or a member that is neither
    /// a field nor a property, gives an empty text.
    /// </summary>
    public static string Format(MemberInfo member, object state)
    {
        var value = member is FieldInfo field ? field.GetValue(state) : (member as PropertyInfo)?.GetValue(state);
        return value is float number ? number.ToString("F2") : value?.ToString() ?? "";
    }

    /// <summary>
    /// Finds the variables whose names contain at least the beginning of the text. Those that contain most of it come
    /// first, then those that contain it earliest, and then the shortest names.
    /// </summary>
    public List<FieldOption> Find(string text, int limit)
    {
        // A prefix such as "local." is cut off for its own source only; the other source searches
        // for the whole text. Matched is the length of the longest beginning found in the name,
        // with case respected: "opiumx" matches "has_opium" with 5, at index 4, so
        // "opium_production", at index 0, comes before it. An empty text matches nothing.
        var ranked =
            from source in sources
            let wanted = text.StartsWith(source.ident + ".", StringComparison.Ordinal)
                ? text[(source.ident.Length + 1)..]
                : text
            from option in source.Options
            where !fields.Exists(shown => shown.option == option)
            let matched = Enumerable
                .Range(1, wanted.Length)
                .LastOrDefault(length => option.field.Name.Contains(wanted[..length]))
            where matched > 0
            orderby matched descending, option.field.Name.IndexOf(wanted[..matched], StringComparison.Ordinal), option
                .field
                .Name
                .Length
            select option;
        return [.. ranked.Take(limit)];
    }

    public void OnInputValueChanged()
    {
        matches = Find(inputField.Text, MaxMatches);
        // Built from matches in the same order, so that OnAddClicked can use the dropdown's value
        // as an index.
        dropdown.Options = [.. matches.Select(match => match.ToString())];
    }

    public void OnAddClicked()
    {
        // The list may be empty, or the index may lie outside it; both give null and the click is
        // ignored.
        if (matches.ElementAtOrDefault(dropdown.Value) is not { } option)
            return;
        fields.Add((option, content.Add(Theme.Text(option.ToString()).Verbatim().Color(Colors.Cornflowerblue))));
        // Searches again so that the variable just added leaves the dropdown, as Find omits those
        // already shown.
        OnInputValueChanged();
    }

    public void SimulateQ0(WorldSimulation global, WorldController world) => UpdateOverlay(global, world);

    public void UpdateOverlay(WorldSimulation global, WorldController world)
    {
        // Without a drawing surface the rows of world variables are not refreshed either.
        if (fields.Count == 0 || DebugLines.sharedInstance is not { } surface)
            return;
        // Clears once before the loop, because all variables draw under the same key and a later
        // clear would erase earlier ones.
        DebugLines.Clear(LinesKey, textOnly: true);
        int line = 0;
        foreach (var (option, row) in fields)
        {
            if (option.bundle != local)
            {
                row.Text = $"{option.field.Name}\n{Format(option.field, global)}";
                continue;
            }
            // Spreads the lines around the zone: four zone variables get the factors -2, -1, 0 and
            // 1. Only zone variables reach line++, so world variables take up no line.
            var drop = new Vector2(0, surface.fontScale * 20 * DebugLines.scale * (line++ - fields.Count * 0.5f));
            foreach (var zone in world.zones)
            {
                string text = Format(option.field, zone.simulation);
                // Drawn first and slightly shifted, this black copy serves as a shadow that keeps
                // the cyan text readable.
                DebugLines.DrawText(
                    LinesKey,
                    text,
                    zone.position - drop + new Vector2(1, -1) * DebugLines.scale,
                    Color.Black
                );
                DebugLines.DrawText(LinesKey, text, zone.position - drop, Color.Cyan);
            }
        }
    }

    /// <summary>
    /// As records compare by value, Find recognises a shown option although Options creates new
    /// objects each time.
    /// </summary>
    public sealed record FieldOption(MemberInfo field, Bundle bundle)
    {
        public override string ToString() => $"{field.Name} ({bundle.ident})";
    }

    /// <summary>A kind of state, with its public writable fields and all its properties.</summary>
    public sealed record Bundle(string ident, Type state)
    {
        /// <summary>
        /// The exact comparison with Public drops fields that carry further flags, such as static,
        /// const or readonly ones. Properties are taken whether public or not, but only those of
        /// instances.
        /// </summary>
        public IEnumerable<FieldOption> Options =>
            state
                .GetFields()
                .Where(member => member.Attributes == FieldAttributes.Public)
                .Concat<MemberInfo>(
                    state.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                )
                .Select(member => new FieldOption(member, this));
    }
}
