using System.Security.Cryptography;
using System.Text;

namespace com.vantorstudios.foundation;

/// <summary>
/// Encrypts and decrypts text with AES-CBC. Without a key or an IV it uses those of <see cref="DataKeys"/>.
/// </summary>
public class CryptFile(byte[]? key = null, byte[]? iv = null)
{
    // Throws on invalid text, to detect damage: one damaged byte decrypts to 16 random bytes, which are hardly ever
    // valid.
    static readonly UTF8Encoding StrictUtf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    readonly byte[] encryptionKey = key ?? DataKeys.SettingsKey;
    readonly byte[] encryptionIV = iv ?? DataKeys.SettingsIV;

    public byte[] EncryptData(string text)
    {
        using var aes = CreateCipher();
        return aes.EncryptCbc(Encoding.UTF8.GetBytes(text), encryptionIV);
    }

    /// <summary>
    /// Returns the text, followed by a NUL character for each byte of padding. Throws if the data is damaged.
    /// </summary>
    public string DecryptData(byte[] data)
    {
        using var aes = CreateCipher();
        var plain = aes.DecryptCbc(data, encryptionIV);
        Array.Resize(ref plain, data.Length);
        return StrictUtf8.GetString(plain);
    }

    Aes CreateCipher()
    {
        var aes = Aes.Create();
        aes.Key = encryptionKey;
        return aes;
    }
}
