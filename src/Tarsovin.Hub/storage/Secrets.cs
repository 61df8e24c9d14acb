using System.Security.Cryptography;
using System.Text;

namespace Tarsovin.Hub;

/// <summary>
/// Tokens and session ids. They are long and random, so a hash without a salt is enough to store them.
/// </summary>
static class Secrets
{
    public static string Create() => RandomNumberGenerator.GetHexString(64, lowercase: true);

    public static byte[] Hash(string? secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret ?? ""));

    public static bool Matches(string? secret, byte[] hash) =>
        CryptographicOperations.FixedTimeEquals(Hash(secret), hash);
}
