/*
 * Shows keys and values in rows that are pooled between refreshes. A refresh calls Reset, which
 * hides the rows and empties lookup, and then Log for each value, which takes the next row from
 * the pool or adds one. The first lookup.Count entries of rows are the ones in use. Highlighted
 * names are kept in selectedLookup, outside the rows, because a row can show another name after a
 * refresh.
 */
namespace vantor.game;

/// <summary>
/// A page of named values. A click highlights a row, and the highlight stays with that name when the page is refreshed.
/// </summary>
public class DebugTable : Component, Log.IVisitor
{
    readonly ScrollView content;
    readonly List<ValueRow> rows = [];
    readonly Dictionary<string, ValueRow> lookup = [];
    readonly HashSet<string> selectedLookup = [];

    public DebugTable() => content = Theme.Scroll().Gap(2).With(this);

    public void Log(string key, string? value)
    {
        if (!lookup.TryGetValue(key, out var row))
        {
            if (lookup.Count == rows.Count)
                rows.Add(content.Add(new ValueRow(ToggleMark)));
            // The index is read before the key is added: with three names in use, the fourth gets
            // rows[3]. A repeated key skips this block and overwrites its row.
            lookup[key] = row = rows[lookup.Count];
        }
        (row.Key.Text, row.Value.Text, row.Selected, row.Active) = (
            key,
            value ?? "",
            selectedLookup.Contains(key),
            true
        );
    }

    /// <summary>
    /// A positive value that would round to 0.000 is shown in scientific form: 0.0004 becomes
    /// 4.0E-4, while an exact 0 stays 0.000.
    /// </summary>
    public void Log(string key, double value) =>
        Log(key, value != 0 && $"{value:0.000}" == "0.000" ? $"{value:0.0E0}" : $"{value:0.000}");

    public void Log(string key, long value) => Log(key, $"{value:n0}");

    public void Log(string key, bool value) => Log(key, value ? "true" : "false");

    public void Log(string key, object? value) => Log(key, value?.ToString() ?? "null");

    /// <summary>Hides the rows. The next refresh reuses them.</summary>
    public void Reset()
    {
        foreach (var row in lookup.Values)
            row.Active = false;
        lookup.Clear();
    }

    void ToggleMark(ValueRow row)
    {
        row.Selected = !row.Selected;
        if (row.Selected)
            selectedLookup.Add(row.Key.Text);
        else
            selectedLookup.Remove(row.Key.Text);
    }

    sealed class ValueRow : Button
    {
        public readonly Label Key = Theme.Caption().Grow();
        public readonly Label Value = Theme.Text().FontSize(Theme.Small);

        public ValueRow(Action<ValueRow> onClick) =>
            Theme.ListRow(this).Containing(Key, Value).Height(28).MinHeight(28).Pad(8, 0).OnClick(() => onClick(this));
    }
}
