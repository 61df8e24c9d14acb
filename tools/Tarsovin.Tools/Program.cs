using System.CommandLine;

var tools = new RootCommand("The developers' commands for Tarsovin.");
return tools.Parse(args).Invoke();
