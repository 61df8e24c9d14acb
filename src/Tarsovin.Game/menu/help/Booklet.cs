namespace vantor.menu;

/// <summary>
/// Reads a text file with sections. A line that starts with "# " is a heading, and blank lines separate paragraphs.
/// </summary>
public static class Booklet
{
    public static IEnumerable<(string title, string[] paragraphs)> Read(string path) =>
        Parse(Resources.Text(path, ".txt") ?? "");

    public static IEnumerable<(string title, string[] paragraphs)> Parse(string text) =>
        ("\n" + text)
            .ReplaceLineEndings("\n")
            .Split("\n# ", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(section =>
                section.Split("\n\n", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            )
            .Select(blocks => (blocks[0], blocks[1..]));

    public static Widget Section(string title, string[] paragraphs) =>
        Column(Theme.Heading(title), Theme.Divider()).Containing(paragraphs.Select(Theme.Paragraph)).Gap(16);
}
