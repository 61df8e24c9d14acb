namespace vantor.game;

/// <summary>Marks a field that authoring tools may link by themselves. The running game does not read it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AutoLinkedAttribute(int type = 0, bool onlyIfNullOrEmpty = true) : Attribute
{
    public readonly int type = type;
    public readonly bool onlyIfNullOrEmpty = onlyIfNullOrEmpty;
}

/// <summary>Marks a class whose <see cref="AutoLinkedAttribute"/> fields authoring tools may link.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AutoLinkedClassAttribute : Attribute;
