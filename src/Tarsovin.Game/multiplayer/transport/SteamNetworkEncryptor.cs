using System.Buffers.Binary;
using System.Security.Cryptography;

namespace vantor.game;

/// <summary>
/// Encrypts the messages between players. The key is made from the ids of the lobby and its owner. These are public, so
/// this is no protection: it only prevents a lobby from reading the packets of another.
/// </summary>
public sealed class SteamNetworkEncryptor
{
    const int BlockSize = 16;

    public readonly ulong id1;
    public readonly ulong id2;

    readonly Aes aes = Aes.Create();

    public SteamNetworkEncryptor(ulong id1 = 0, ulong id2 = 0)
    {
        (this.id1, this.id2) = (id1, id2);
        byte[] key = [.. "Tarsovin: no key"u8];
        if (HasKey)
        {
            BinaryPrimitives.WriteUInt64LittleEndian(key, id1);
            BinaryPrimitives.WriteUInt64LittleEndian(key.AsSpan(8), id2);
        }
        aes.Key = key;
    }

    /// <summary>False while it uses the key that is the same for all players.</summary>
    public bool HasKey => id1 != 0 && id2 != 0;

    public byte[] Encrypt(byte[] plain)
    {
        byte[] vector = RandomNumberGenerator.GetBytes(BlockSize);
        return [.. vector, .. aes.EncryptCbc(plain, vector, PaddingMode.Zeros)];
    }

    /// <summary>
    /// Does not remove the padding. Returns null if the message does not consist of an initialisation vector and
    /// complete blocks.
    /// </summary>
    public byte[]? Decrypt(byte[] message) =>
        message.Length > BlockSize && message.Length % BlockSize == 0
            ? aes.DecryptCbc(message.AsSpan(BlockSize), message.AsSpan(0, BlockSize), PaddingMode.None)
            : null;
}
