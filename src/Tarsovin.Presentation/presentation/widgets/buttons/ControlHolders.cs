namespace vantor.engine;

// These components refer to the parts of a control. A part that was not set is searched for on their node and below it.

public class IconButton : Component
{
    public Image icon
    {
        get => field ??= Need<Image>();
        set;
    }

    public Button button
    {
        get => field ??= Need<Button>();
        set;
    }
}

public class LabelButton : Component
{
    public Widget canvasGroup
    {
        get => field ??= Need<Widget>();
        set;
    }

    public Label label
    {
        get => field ??= GetInChildren<LocalizedText>(includeInactive: true) ?? Need<Label>();
        set;
    }

    public Button button
    {
        get => field ??= Need<Button>();
        set;
    }
}

public class LabelIcon : Component
{
    public Widget canvasGroup
    {
        get => field ??= Need<Widget>();
        set;
    }

    public Label label
    {
        get => field ??= Need<Label>();
        set;
    }

    public Image icon
    {
        get => field ??= Need<Image>();
        set;
    }
}

/// <summary>A button with an optional label and an optional icon.</summary>
public class LabelIconButton : Component
{
    public Label? label
    {
        get => field ??= GetInChildren<Label>(includeInactive: true);
        set;
    }

    public Image? icon
    {
        get => field ??= GetInChildren<Image>(includeInactive: true);
        set;
    }

    public Button button
    {
        get => field ??= Need<Button>();
        set;
    }
}
