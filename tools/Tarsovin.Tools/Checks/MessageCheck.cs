using static vantor.game.NetworkReceiver;

namespace Tarsovin.Tools;

/// <summary>
/// Checks that the members that messages between players name are marked to receive them. See <c>docs/matches.md</c>.
/// </summary>
public sealed class MessageCheck : ICheck
{
    public IEnumerable<string> Faults() => FaultsOf(TextFlow.OfTheGame);

    public static IEnumerable<string> FaultsOf(GameSource file) => FaultsOf(new TextFlow(file));

    static IEnumerable<string> FaultsOf(TextFlow flow) =>
        [.. Unmarked(flow.CalledByMessage, Reciever.METHOD), .. Unmarked(flow.SetByMessage, Reciever.PROPERTY)];

    static IEnumerable<string> Unmarked(IEnumerable<Mention> sent, Reciever kind) =>
        from name in sent.Distinct()
        where NetworkReceiver.All.GetValueOrDefault(name.Name)?.receiverType != kind
        select $"{name.File}: sends '{name.Name}', but nothing of that name is marked [NetworkReceiver({kind})].";
}
