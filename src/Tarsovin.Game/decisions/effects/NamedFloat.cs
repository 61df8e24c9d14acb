namespace vantor.game;

/// <summary>The size of an effect. In texts, it is replaced with its phrase.</summary>
public readonly struct NamedFloat(string english, float value)
{
    public readonly string english = english;
    public readonly float value = value;

    public override string ToString() => Locale.Text(english);
}
