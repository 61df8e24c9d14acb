namespace vantor.engine;

// Attributes for a tool that shows the fields of components. They have no effect in the game.

[AttributeUsage(AttributeTargets.Field)]
public sealed class ReadOnly : Attribute;

/// <summary>Shows the field only if the given enum field has this value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ShowOnEnum(string enumName, int wantedValue) : Attribute
{
    public readonly string enumName = enumName;
    public readonly int wantedValue = wantedValue;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class HideWhenFalse(string booleanName) : Attribute
{
    public readonly string hideBoolean = booleanName;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class HideWhenTrue(string booleanName) : Attribute
{
    public readonly string hideBoolean = booleanName;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class InspectorButton(string label) : Attribute
{
    public readonly string label = label;
}

/// <summary>A remark about a node, for developers who inspect the node tree.</summary>
public class Comment : Component
{
    public string comment = "";
}
