namespace vantor.game;

/// <summary>
/// Marks a field that authoring tools can fill in automatically. The game does not read this attribute.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AutoLinkedAttribute(int type = 0, bool onlyIfNullOrEmpty = true) : Attribute
{
    public readonly int type = type;
    public readonly bool onlyIfNullOrEmpty = onlyIfNullOrEmpty;
}

/// <summary>Marks a class with fields that have an <see cref="AutoLinkedAttribute"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AutoLinkedClassAttribute : Attribute;
