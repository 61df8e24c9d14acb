using System.CommandLine;
using Tarsovin.Tools;

if (args is [Seat.Verb, .. var words])
    return Seat.Take(words);

var tools = new RootCommand("The developers' commands for Tarsovin.")
{
    BakeVerb.Create(),
    CheckVerb.Create(),
    TextsVerb.Create(),
    GalleryVerb.Create(),
    TourVerb.Create(),
    AutoplayVerb.Create(),
    MonkeyVerb.Create(),
    BenchVerb.Create(),
    StoreVerbs.Register(),
    StoreVerbs.Publish(),
    StoreVerbs.Unpublish(),
};
return tools.Parse(args).Invoke();
