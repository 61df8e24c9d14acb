namespace Tarsovin.Playing;

/// <summary>A name in the game's code, and the file that spells it out.</summary>
public readonly record struct Mention(string Name, string File)
{
    public string AsUnknown(string kind) => $"{File}: names the unknown {kind} '{Name}'";
}

/// <summary>The searches of <see cref="GameSource"/>, over many files.</summary>
public static class Mentions
{
    extension(IEnumerable<GameSource> sources)
    {
        public IEnumerable<Mention> Strings() => sources.Search(file => file.Literals());

        public IEnumerable<Mention> PassedTo(string calls, int? index = null) =>
            sources.Search(file => file.NamesPassedTo(calls, index));

        public IEnumerable<Mention> HeldBy(string constants) => sources.Search(file => file.NamesHeldBy(constants));

        public IEnumerable<Mention> ComparedWith(string member) =>
            sources.Search(file => file.NamesComparedWith(member));

        IEnumerable<Mention> Search(Func<GameSource, IEnumerable<string>> find) =>
            sources.SelectMany(find, (file, name) => new Mention(name, file.Name));
    }
}
