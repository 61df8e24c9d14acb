using System.Text.Json;

namespace Tarsovin.Tools;

/// <summary>
/// The sizes of the packets that the two players of a real match send during heavy fighting. Their contents do
/// not matter, because the hub never reads them.
/// </summary>
static class MatchRecording
{
    const int MiddleOfTheWar = 200;

    /// <summary>
    /// Plays a co-op match, because its turns are shorter than in versus. Returns each player's messages.
    /// </summary>
    public static Message[][] Make(int seconds) =>
        [
            .. TwoPlayers
                .Play(Record, arguments: [$"{seconds}"])
                .Select(printed => JsonSerializer.Deserialize<Message[]>(printed[^1]) ?? []),
        ];

    static void Record(PlayerProcess process)
    {
        var match = new BareMatch(IsCoop: true) { Map = Launcher.Khost }.Start(process);
        var (game, player) = (process.Game, new SensiblePlayer(process.Game, null));
        void PlayWhile(Func<bool> goesOn)
        {
            for (; goesOn() && !match.referee.HasResult; player.TakeTurn())
                game.PlayTurns(1);
        }

        game.PlaceHeadquarters();
        PlayWhile(() => game.Turn < MiddleOfTheWar);

        List<(float at, int size)> packets = [];
        var (start, seconds) = (Time.Real, int.Parse(process.Arguments[0]));
        match.network.SentToPeer += size => packets.Add((Time.Real - start, size));
        PlayWhile(() => Time.Real - start < seconds);
        if (match.referee.HasResult)
            throw new InvalidOperationException("The match ended before the recording did.");

        var messages =
            from packet in packets
            where packet.at < seconds
            group packet.size by packet.at into frame
            from sizes in frame.Chunk(Hub.Protocol.HubLimits.PacketsPerMessage)
            select new Message(frame.Key, sizes);
        Console.WriteLine(JsonSerializer.Serialize(messages));
    }

    /// <summary>The sizes of packets that are sent together.</summary>
    /// <param name="At">Seconds since the start of the recording.</param>
    public sealed record Message(float At, int[] Sizes);
}
