using System.Text;

namespace com.vantorstudios.foundation;

public partial class DynBitSet
{
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Serialize(ref _Count).Serialize(ref _TrueCount);
        allocated = context.SerializeCount(storage.Length, sizeof(ulong));
        if (phase == Phase.Loading)
            storage = new ulong[allocated];
        for (int i = 0; i < storage.Length; i++)
            context.Serialize(ref storage[i]);
    }

    /// <summary>Returns "1" or "0" for each index up to the highest one that was ever used.</summary>
    public string StringForSerialization()
    {
        var text = new StringBuilder();
        for (int i = 0; i < Extent; i++)
            text.Append(Digit(i));
        return text.ToString();
    }

    /// <summary>
    /// Adds the indices from a text of <see cref="StringForSerialization"/>. Every character except "0" counts as a 1.
    /// </summary>
    public void MergeString(string text)
    {
        for (int i = 0; i < text.Length; i++)
            if (!Get(i))
                Set(i, text[i] != '0');
    }

    public override string ToString()
    {
        if (storage.Length == 0)
            return "Empty DynBitSet";
        var text = new StringBuilder();
        for (int written = 1; written <= storage.Length * WordBits; written++)
        {
            text.Append(Digit(written - 1));
            if (written % 8 == 0)
                text.Append(' ');
            if (written % WordBits == 0)
                text.Append(' ');
        }
        return text.ToString();
    }

    char Digit(int index) => Get(index) ? '1' : '0';
}
