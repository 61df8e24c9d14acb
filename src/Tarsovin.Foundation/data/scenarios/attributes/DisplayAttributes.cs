/*
 * Defines the editor rows that show something but edit no field: headings, text, buttons,
 * pictures. Each class passes its widget type, level and texts to NonInputPropertyAttribute, and
 * AttributeBundle copies the level and description from there. Rows whose constructor arguments
 * are constants can be written on a field; those that need a Picture or an Action have to be
 * created in code.
 */
namespace com.vantorstudios.foundation;

/// <summary>
/// With doLocalise false, GetSymbols returns the title as given instead of looking up its
/// translation.
/// </summary>
public class SectionHeaderAttribute(
    string title,
    VariableLevel variableLevel = VariableLevel.Recommended,
    WidgetType widgetType = WidgetType.Header,
    bool doLocalise = true
) : NonInputPropertyAttribute(widgetType, variableLevel, title, doLocalise: doLocalise);

public class SecondarySectionAttribute(
    string title,
    string description = "",
    VariableLevel variableLevel = VariableLevel.Recommended
) : NonInputPropertyAttribute(WidgetType.SecondarySection, variableLevel, title, description);

/// <summary>
/// Has no title, so the base class supplies an empty one.
/// </summary>
public class DividerAttribute(
    VariableLevel variableLevel = VariableLevel.Recommended,
    WidgetType widgetType = WidgetType.Divider
) : NonInputPropertyAttribute(widgetType, variableLevel);

/// <summary>A paragraph of explanation; its title is the text.</summary>
public class CopyAttribute(
    string text,
    VariableLevel variableLevel = VariableLevel.Recommended,
    WidgetType widgetType = WidgetType.Copy,
    bool doLocalise = true
) : NonInputPropertyAttribute(widgetType, variableLevel, text, doLocalise: doLocalise)
{
    /// <summary>
    /// Needed because the title's setter is protected. A bundle refers to this same object, so its
    /// row gets the new text too.
    /// </summary>
    public void SetText(string text) => title = text;
}

/// <summary>A paragraph with an icon beside it.</summary>
public class ContextualAttribute(
    string text,
    string image,
    VariableLevel variableLevel = VariableLevel.Recommended,
    WidgetType widgetType = WidgetType.Contextual
) : CopyAttribute(text, variableLevel, widgetType)
{
    public readonly string image = image;
}

public class ButtonAttribute(
    WidgetType widgetType,
    string title,
    string? icon,
    Action? onClick,
    VariableLevel variableLevel = VariableLevel.Recommended
) : NonInputPropertyAttribute(widgetType, variableLevel, title)
{
    public readonly string? icon = icon;
    /// <summary>
    /// Can be set later, but only for this instance: reflection creates a new attribute for each
    /// request.
    /// </summary>
    public Action? onClick = onClick;

    /// <summary>
    /// The form to write on a field, because C# allows no Action parameter in an applied attribute.
    /// It leaves onClick null.
    /// </summary>
    public ButtonAttribute(string title, string? icon, VariableLevel variableLevel = VariableLevel.Recommended)
        : this(WidgetType.Button, title, icon, null, variableLevel) { }

    public ButtonAttribute(
        string title,
        string? icon,
        Action? onClick,
        VariableLevel variableLevel = VariableLevel.Recommended
    )
        : this(WidgetType.Button, title, icon, onClick, variableLevel) { }

    public ButtonAttribute(
        WidgetType widgetType,
        string title,
        Action? onClick,
        VariableLevel variableLevel = VariableLevel.Recommended
    )
        : this(widgetType, title, null, onClick, variableLevel) { }
}

public class GridAttribute(VariableLevel variableLevel = VariableLevel.Recommended)
    : NonInputPropertyAttribute(WidgetType.Grid, variableLevel)
{
    /// <summary>
    /// Starts empty and is filled after construction, since an attribute's arguments cannot hold
    /// such tuples.
    /// </summary>
    public List<(Picture? sprite, string label, float alpha)> cells = [];
}

public class SingleImageAttribute(Picture? sprite, VariableLevel variableLevel = VariableLevel.Recommended)
    : NonInputPropertyAttribute(WidgetType.SingleImage, variableLevel)
{
    public Picture? sprite = sprite;
}

public class SpinnerAttribute(VariableLevel variableLevel = VariableLevel.Recommended)
    : NonInputPropertyAttribute(WidgetType.Spinner, variableLevel);

public class VideoAttribute(
    string title,
    string description,
    string url,
    VariableLevel variableLevel = VariableLevel.Recommended
) : NonInputPropertyAttribute(WidgetType.Video, variableLevel, title, description)
{
    public readonly string url = url;
}
