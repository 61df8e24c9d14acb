using System.Security.Cryptography;

namespace Tarsovin.Hub;

/// <summary>The players of this hub. Their ids have 48 bits, so none can be mistaken for a lobby's.</summary>
public sealed class Players(Database database, ILogger<Players> log)
{
    const ulong IdBits = (1UL << 48) - 1;

    public Identity Add(string name)
    {
        while (true)
        {
            // Never 0, which stands for nobody.
            ulong id = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong))) & IdBits | 1;
            var identity = new Identity(id, Secrets.Create());
            if (!TryAdd(identity, name))
                continue;
            log.LogInformation("{Name} (player {Id}) is new here", name, id);
            return identity;
        }
    }

    /// <summary>Adds a player. Returns false if somebody has that id.</summary>
    public bool TryAdd(Identity identity, string name) =>
        database.Execute(
            "INSERT OR IGNORE INTO players VALUES (@Id, @hash, @name)",
            new
            {
                identity.Id,
                hash = Secrets.Hash(identity.Token),
                name,
            }
        ) == 1;

    /// <summary>Whether the token is right. Null if the hub does not know the id.</summary>
    public bool? IsGenuine(Identity identity) =>
        database.Find<byte[]>("SELECT tokenHash FROM players WHERE id = @Id", new { identity.Id }) is { } hash
            ? Secrets.Matches(identity.Token, hash)
            : null;

    public void Rename(ulong id, string name) =>
        database.Execute("UPDATE players SET name = @name WHERE id = @id AND name <> @name", new { id, name });

    /// <summary>
    /// Stores that the two have been in one lobby. A co-op score names the partner only if the two have met.
    /// </summary>
    public void StoreMeeting(ulong one, ulong other) =>
        database.Execute(
            "INSERT OR IGNORE INTO meetings VALUES (@low, @high)",
            new { low = Math.Min(one, other), high = Math.Max(one, other) }
        );

    public bool HaveMet(ulong one, ulong other) =>
        database.Find<bool>(
            "SELECT EXISTS (SELECT * FROM meetings WHERE low = @low AND high = @high)",
            new { low = Math.Min(one, other), high = Math.Max(one, other) }
        );

    /// <summary>
    /// Stores this player as the hub's first, unless there is one already. Returns whether this player is the first.
    /// </summary>
    public bool ClaimFirst(ulong id) =>
        database.Find<bool>(
            "INSERT INTO firstPlayer SELECT @id WHERE NOT EXISTS (SELECT * FROM firstPlayer); SELECT id = @id FROM firstPlayer",
            new { id }
        );

    /// <summary>Returns whether a statistic has changed.</summary>
    public bool StoreStats(ulong player, Dictionary<string, int> statistics) =>
        database.Execute(
            "INSERT INTO statistics VALUES (@player, @Key, @Value) ON CONFLICT DO UPDATE SET value = @Value WHERE value <> @Value",
            statistics
                .Where(it => HubLimits.Statistics.Contains(it.Key))
                .Select(it => new
                {
                    player,
                    it.Key,
                    it.Value,
                })
        ) > 0;

    public PlayerStats? StatsOf(ulong player) =>
        database.Find<string>("SELECT name FROM players WHERE id = @player", new { player }) is { } name
            ? new(
                new(player, name),
                database
                    .Query<(string, int)>("SELECT name, value FROM statistics WHERE player = @player", new { player })
                    .ToDictionary()
            )
            : null;
}
