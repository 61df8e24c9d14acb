namespace vantor.game;

/// <summary>The size of an effect, with the phrase that describes it in texts.</summary>
public readonly struct NamedFloat(string english, float value)
{
    public readonly string english = english;
    public readonly float value = value;

    public override string ToString() => Locale.Text(english);
}
