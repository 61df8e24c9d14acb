using static vantor.game.NetworkReceiver;

namespace Tarsovin.Tools;

/// <summary>
/// What a message between the players names is marked to receive it. See <c>docs/matches.md</c>.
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
