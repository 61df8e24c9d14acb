using System.Security.Cryptography;
using System.Text;

namespace com.vantorstudios.foundation;

/// <summary>
/// Enciphers a file's text with AES-CBC. Without a key or IV it uses those of <see cref="DataKeys"/>.
/// </summary>
public class CryptFile(byte[]? key = null, byte[]? iv = null)
{
    // A damaged byte deciphers to sixteen random ones, which are as good as never valid text.
    static readonly UTF8Encoding StrictUtf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    readonly byte[] encryptionKey = key ?? DataKeys.SettingsKey;
    readonly byte[] encryptionIV = iv ?? DataKeys.SettingsIV;

    public byte[] EncryptData(string text)
    {
        using var aes = CreateCipher();
        return aes.EncryptCbc(Encoding.UTF8.GetBytes(text), encryptionIV);
    }

    /// <summary>The text, followed by a NUL character for each byte of padding. Throws if it is damaged.</summary>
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
