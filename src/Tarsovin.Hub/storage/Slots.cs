/*
 * Stores one versioned block of bytes per player and replaces it only if the writer names the
 * version that is stored now. The comparison and the replacement run inside one database.Run call,
 * and a writer with another version gets the current slot back, unchanged.
 */
using Dapper;
using Microsoft.Data.Sqlite;

namespace Tarsovin.Hub;

/// <summary>Each player's cloud slot. The hub does not read what is in it.</summary>
public sealed class Slots(Database database)
{
    public CloudSlot Read(ulong player) => database.Run(db => Read(db, player));

    public SlotReceipt Write(ulong player, CloudSlot slot) =>
        database.Run(db =>
        {
            var current = Read(db, player);
            if (current.Version != slot.Version)
                return new SlotReceipt(false, current);
            if (current.Bytes.AsSpan().SequenceEqual(slot.Bytes))
                return new(true, current);
            // A player without a row reads as version 0 with no bytes, so the first write has to
            // send 0 and is stored as 1.
            var next = slot with { Version = slot.Version + 1 };
            db.Execute(
                "REPLACE INTO slots VALUES (@player, @Version, @Bytes)",
                new
                {
                    player,
                    next.Version,
                    next.Bytes,
                }
            );
            return new(true, next);
        });

    static CloudSlot Read(SqliteConnection db, ulong player) =>
        db.Query<(long version, byte[] bytes)>(
                "SELECT version, bytes FROM slots WHERE player = @player",
                new { player }
            )
            .Select(row => new CloudSlot(row.version, row.bytes))
            .FirstOrDefault(new CloudSlot(0, []));
}
