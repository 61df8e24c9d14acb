namespace vantor.engine;

// Marks for a tool that shows the fields of components. They change nothing in a running game.

[AttributeUsage(AttributeTargets.Field)]
public sealed class ReadOnly : Attribute;

/// <summary>Shows the field only while the named enumeration field has that value.</summary>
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

/// <summary>A note on a node, for whoever inspects the tree.</summary>
public class Comment : Component
{
    public string comment = "";
}
