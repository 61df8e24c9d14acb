using System.CommandLine;
using System.Text;
using Tarsovin.Tools;

Console.OutputEncoding = Encoding.UTF8;

// Writes each line with one call, so that lines of parallel child processes are not mixed up.
Console.SetOut(new StreamWriter(Console.OpenStandardOutput(), bufferSize: 1 << 16) { AutoFlush = true });
Console.SetError(new StreamWriter(Console.OpenStandardError(), bufferSize: 1 << 16) { AutoFlush = true });

if (args is [PlayerProcess.Verb, .. var playerArguments])
    return PlayerProcess.Run(playerArguments);
if (args is [HostileClient.CrowdVerb, var root, var count])
    return HostileClient.RunCrowd(root, int.Parse(count));
if (args is [BenchVerb.StartVerb])
    return BenchVerb.PrintStart();

// A package has no source tree, so it only offers the commands for authors of scenarios.
if (AppContext.GetData("AssetFolder") == null)
{
    var forAuthors = new RootCommand("The commands for those who write scenarios for Tarsovin. See docs/scenarios.md.")
    {
        ScenarioVerb.Create(),
        AutoplayVerb.Create(),
        StoreVerbs.Register(),
        StoreVerbs.Publish(),
        StoreVerbs.Unpublish(),
    };
    return forAuthors.Parse(args).Invoke();
}

var tools = new RootCommand("The developers' commands for Tarsovin.")
{
    BakeVerb.Create(),
    CheckVerb.Create(),
    TextsVerb.Create(),
    GalleryVerb.Create(),
    SoundsVerb.Create(),
    TourVerb.Create(),
    AutoplayVerb.Create(),
    MonkeyVerb.Create(),
    BenchVerb.Create(),
    ScenarioVerb.Create(),
    StoreVerbs.Register(),
    StoreVerbs.Publish(),
    StoreVerbs.Unpublish(),
};
return tools.Parse(args).Invoke();
