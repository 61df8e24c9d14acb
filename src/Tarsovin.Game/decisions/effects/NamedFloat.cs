namespace vantor.game;

/// <summary>The size of an effect, with the translated phrase that tells the player about it.</summary>
public readonly struct NamedFloat(string name, float value)
{
    public readonly string name = name;
    public readonly float value = value;
}
