namespace com.vantorstudios.foundation;

/// <summary>The help text under a field's row.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class DescriptionAttribute(string description) : Attribute
{
    public readonly string description = description;
}

/// <summary>A confirmation that the editor asks for before the field is changed.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class WarningAttribute(string message) : Attribute
{
    public readonly string message = message;
}

/// <summary>Excludes a field from the automatic copying into the game. Special code reads it instead.</summary>
/// <param name="method">Has no effect.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class CustomLoaderAttribute(string? method = null) : Attribute
{
    public readonly string? method = method;
}

/// <summary>
/// The level of a field, and the editor mode of a scenario. In the recommended mode, the game ignores advanced fields.
/// </summary>
public enum VariableLevel
{
    Recommended = 0,
    Advanced = 1,
}

[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class VariableLevelAttribute(VariableLevel variableLevel) : Attribute
{
    public readonly VariableLevel variableLevel = variableLevel;
}

public class BasicAttribute() : VariableLevelAttribute(VariableLevel.Recommended);

public class RecommendedAttribute() : VariableLevelAttribute(VariableLevel.Recommended);

public class AdvancedAttribute() : VariableLevelAttribute(VariableLevel.Advanced);
