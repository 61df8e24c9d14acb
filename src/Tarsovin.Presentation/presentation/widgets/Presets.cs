/*
 * Styles are objects whose fields are copied onto a node's label or widget when applied.
 * GenericPreset finds the part of type T on the node and passes it to the Apply of the concrete
 * preset. Nodes refer to a preset through UsesPreset, which ApplyToAll searches for. Later changes
 * to a preset's fields reach the nodes only when it is applied again.
 */
namespace vantor.engine;

/// <summary>A style that can be applied to many nodes.</summary>
public abstract class Preset
{
    public string name = "";
    public string comment = "";

    public abstract void ApplyToObject(Node target);

    /// <summary>
    /// Applies the style to all nodes with a <see cref="UsesPreset"/> that refers to it, including hidden ones.
    /// </summary>
    public abstract void ApplyToAll();
}

public abstract class GenericPreset<T> : Preset
    where T : class
{
    public abstract void Apply(T target);

    /// <summary>
    /// A node without the part is logged and left unchanged, so ApplyToAll still goes on to the
    /// remaining nodes.
    /// </summary>
    public override void ApplyToObject(Node target)
    {
        if (target.Get<T>() is { } part)
            Apply(part);
        else
            Log.Error(
                "Object '{0}' uses preset '{1}' but has no '{2}.{3}' attached.",
                Utils.GetSceneObjectPath(target),
                name,
                typeof(T).Namespace,
                typeof(T).Name
            );
    }

    public override void ApplyToAll()
    {
        // Matches the preset object itself, so another preset with equal fields is not included.
        foreach (var user in Scenes.FindAll<UsesPreset>(includeInactive: true).Where(user => user.preset == this))
            ApplyToObject(user.Node);
    }
}

public class TextPreset : GenericPreset<Label>
{
    public FontWeight font = FontWeight.Regular;
    public int fontSize = 14;
    public bool resizeTextForBestFit = true;
    public float fontSizeMinScale = 0.1f;
    public FontStyle fontStyle;
    public Color color = Color.White;
    public bool richText;
    public HorizontalWrap horizontalOverflow;
    public VerticalWrap verticalOverflow;
    public bool enableTextAlignment = true;
    public Anchor textAlignment = Anchor.Left;

    [Flags]
    public enum FontStyle
    {
        Normal = 0,
        Bold = 1,
        Italic = 2,
        BoldAndItalic = Bold | Italic,
    }

    public enum HorizontalWrap
    {
        Wrap,
        Overflow,
    }

    public enum VerticalWrap
    {
        Truncate,
        Overflow,
    }

    public override void Apply(Label target)
    {
        // The bold flag takes precedence over the chosen weight. BoldAndItalic contains both bits,
        // so it passes this test and the next.
        target.Weight = fontStyle.HasFlag(FontStyle.Bold) ? FontWeight.Bold : font;
        target.Italic = fontStyle.HasFlag(FontStyle.Italic);
        target.FontSize = fontSize;
        // Rounds the smallest font size to a whole number, then turns it back into a scale: 0.1 of
        // size 14 is 1.4, which becomes 1, so the scale is 1/14.
        target.MinScale = MathF.Round(fontSizeMinScale * fontSize) / fontSize;
        target.Color = color;
        target.RichText = richText;
        target.ShrinksToFit = resizeTextForBestFit;
        target.Wraps = horizontalOverflow == HorizontalWrap.Wrap;
        // Labels never draw outside of their area, so let the label's height grow instead.
        if (verticalOverflow == VerticalWrap.Overflow)
            target.Height = null;
        if (enableTextAlignment)
            target.Alignment = textAlignment;
    }
}

public class HorizontalOrVerticalLayoutGroupPreset : GenericPreset<Widget>
{
    /// <summary>
    /// While a flag is off, the widget keeps its own gap or padding, so a preset can set just one
    /// of them.
    /// </summary>
    public bool enableSpacing;
    public float spacing;
    public bool enablePadding;
    public Insets padding;

    public override void Apply(Widget target)
    {
        if (enableSpacing)
            target.Gap = spacing;
        if (enablePadding)
            target.Padding = padding;
    }
}

/// <summary>
/// The preset for a node. It is not applied automatically: call <see cref="Apply"/> or <see cref="Preset.ApplyToAll"/>.
/// </summary>
public class UsesPreset : Component
{
    public Preset? preset;

    /// <summary>
    /// Does nothing while no preset is assigned.
    /// </summary>
    public void Apply() => preset?.ApplyToObject(Node);
}
