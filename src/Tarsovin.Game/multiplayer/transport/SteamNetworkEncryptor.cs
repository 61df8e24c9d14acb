using System.Buffers.Binary;
using System.Security.Cryptography;

namespace vantor.game;

/// <summary>The cipher on the wire. Its key is made from public ids, so it only keeps one lobby's packets from another's.</summary>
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

    /// <summary>False while it has only the key that every player starts with.</summary>
    public bool HasKey => id1 != 0 && id2 != 0;

    public byte[] Encrypt(byte[] plain)
    {
        byte[] vector = RandomNumberGenerator.GetBytes(BlockSize);
        return [.. vector, .. aes.EncryptCbc(plain, vector, PaddingMode.Zeros)];
    }

    /// <summary>The padding stays on. Null for a message that is not a vector and whole blocks.</summary>
    public byte[]? Decrypt(byte[] message) =>
        message.Length > BlockSize && message.Length % BlockSize == 0
            ? aes.DecryptCbc(message.AsSpan(BlockSize), message.AsSpan(0, BlockSize), PaddingMode.None)
            : null;
}
