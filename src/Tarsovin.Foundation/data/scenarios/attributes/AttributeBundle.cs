using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>
/// A row of a scenario editor: the attribute that describes the row, and the field that the row edits, if any. This
/// program does not have the editor itself.
/// </summary>
public class AttributeBundle
{
    public readonly PropertyAttribute meta;
    public readonly FieldInfo? info;
    public readonly string? description;
    public readonly VariableLevel variableLevel;
    public bool visuallyEnabled = true;
    public readonly Optional<string> warning;
    public bool selected;

    public AttributeBundle(NonInputPropertyAttribute meta)
    {
        this.meta = meta;
        description = meta.description;
        variableLevel = meta.variableLevel;
    }

    public AttributeBundle(
        PropertyAttribute meta,
        string? description,
        VariableLevel variableLevel,
        FieldInfo? info,
        Optional<string> warning = default
    )
    {
        if (description == null || info == null)
            Log.Warning(
                "Wrong constructor used for attribute with title '{0}' - or maybe a [Description] attribute is missing?",
                meta.title
            );
        this.meta = meta;
        this.description = description;
        this.variableLevel = variableLevel;
        this.info = info;
        this.warning = warning;
    }

    public static AttributeBundle CreateHeader(string title) => new(new SectionHeaderAttribute(title));

    public static AttributeBundle CreateSubHeader(string title) =>
        new(new SectionHeaderAttribute(title, widgetType: WidgetType.SubHeader));

    public static AttributeBundle CreateDivider() => new(new DividerAttribute());

    public static AttributeBundle CreateDividerLight() =>
        new(new DividerAttribute(widgetType: WidgetType.DividerLight));

    public static AttributeBundle CreateButton(string title, string? icon, Action onClick) =>
        new(new ButtonAttribute(title, icon, onClick));

    public static AttributeBundle CreateSpecialRule(string title) =>
        new(new ContextualAttribute(title, "icons/exclamation"));

    public static AttributeBundle CreateHelpBox(string title) => new(new ContextualAttribute(title, "icons/help"));
}

/// <summary>Rows of the scenario editor, and the object whose fields they edit.</summary>
public class AttributesContext(object? context, List<AttributeBundle> attributes)
{
    public object? context = context;
    public List<AttributeBundle> attributes = attributes;

    public AttributesContext(List<AttributeBundle> attributes)
        : this(null, attributes) { }

    public AttributesContext(AttributeBundle attribute)
        : this(null, attribute) { }

    public AttributesContext(object? context, AttributeBundle attribute)
        : this(context, [attribute]) { }

    /// <summary>Copies the list, but not the rows.</summary>
    public AttributesContext(AttributesContext other)
        : this(other.context, [.. other.attributes]) { }

    /// <summary>Creates the rows for all fields of an object.</summary>
    public static List<AttributesContext> CreateTrivialWithTrivialUseCase(object context) =>
        [new(context, new AttributeBundleGenerator().Extract(context.GetType()))];
}
