using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>
/// Checks that every template and model that the code names exists and can be built, and that every state that it
/// switches to exists.
/// </summary>
public sealed partial class TemplateCheck : ICheck
{
    public IEnumerable<string> Faults()
    {
        App.RegisterContent();
        return [.. MissingTemplates(), .. MissingModels(), .. Broken(), .. MissingStates(GameSource.All)];
    }

    /// <summary>
    /// Which sprite or animator a call reaches is known only in a run, where a missing state is logged. This finds
    /// the states that none of them can have, because the word is written nowhere but in the calls that ask for it.
    /// </summary>
    public static IEnumerable<string> MissingStates(IReadOnlyList<GameSource> sources)
    {
        var written = sources.SelectMany(source => source.Literals()).CountBy(word => word).ToDictionary();
        return from source in sources
            from state in source.Arguments("(SwitchState|Play)", 0).Concat(source.Arguments("GiveButton", 2))
            where !state.Contains('/')
            group source.Name by state into askers
            where askers.Count() >= written.GetValueOrDefault(askers.Key)
            select $"{askers.First()}: nothing has the state '{askers.Key}'.";
    }

    static IEnumerable<string> MissingTemplates() =>
        from source in GameSource.All
        from path in source
            .Literals()
            .Where(literal => TemplatePath().IsMatch(literal))
            .Union(source.Arguments(@"Templates\.(Create|Build)(<\w+>)?", 0))
        where !Templates.Has(path)
        select $"{source.Name}: there is no template '{path}'.";

    static IEnumerable<string> MissingModels() =>
        from source in GameSource.All
        from path in source.Literals().Distinct()
        where ModelPath().IsMatch(path) && !Resources.Has<Model>(path)
        select $"{source.Name}: there is no model '{path}'.";

    static IEnumerable<string> Broken() =>
        [
            .. Resources.List("models").SelectMany(path => Complaints(path, () => Resources.Find<Model>(path))),
            .. Templates.Paths.SelectMany(path => Complaints(path, () => Templates.Build(path))),
        ];

    static IEnumerable<string> Complaints(string path, Action make)
    {
        using var log = new LogWatch();
        try
        {
            make();
        }
        catch (Exception fault)
        {
            log.Errors.Add(fault.Message);
        }
        return [.. log.Errors.Concat(log.Warnings).Select(line => $"{path}: {line}")];
    }

    [GeneratedRegex(@"^(PC/)?prefabs/[\w/ ]*\w$", RegexOptions.IgnoreCase)]
    private static partial Regex TemplatePath();

    [GeneratedRegex(@"^models/[\w/-]*[^\W_]$")]
    private static partial Regex ModelPath();
}
