namespace vantor.engine;

/// <summary>
/// A button of a <see cref="TabGroup"/>. The group changes the look of its <see cref="image"/> and <see cref="text"/>.
/// Buttons from the theme have neither, and use <see cref="Button.Selected"/> instead.
/// </summary>
public class Tab : VantorButton, ITabStyle
{
    /// <summary>Uses this tab's own pictures and colours instead of the group's.</summary>
    public bool overrideStyle;

    /// <summary>Whether the selected tab has a look of its own while it is highlighted.</summary>
    public bool onHighlightState;

    /// <summary>Whether to highlight the tab. Nothing in the game sets this.</summary>
    public bool mouseOver;
    public Image? image;
    public Label? text;

    /// <summary>Whether a click on the selected tab deselects it.</summary>
    public bool allowDeselect;
    public bool enableClickSound = true;

    public Tab()
    {
        Silent = true;
        Clicked += () =>
        {
            if (enableClickSound)
                SoundController.Click();
            Select();
        };
    }

    /// <summary>
    /// Raised whenever the group selects the tab, before <see cref="OnSelect"/>, and even if it is already selected.
    /// </summary>
    public event Action? OnClick;

    /// <summary>Raised only when a click on the selected tab deselects it.</summary>
    public event Action? OnDeselect;
    public event Action? OnSelect;

    public TabGroup? tabGroup { get; set; }
    public Picture? onSprite { get; set; }
    public Picture? offSprite { get; set; }
    public Picture? highlightedSprite { get; set; }
    public Picture? onHighlightedSprite { get; set; }
    public Color textOnColor { get; set; } = Color.White;
    public Color textOffColor { get; set; } = Color.Blue;
    public Color textHighlightedColor { get; set; } = Color.White;
    public Color textOnHighlightedColor { get; set; } = Color.White;
    public Color imageOnColor { get; set; } = Color.White;
    public Color imageOffColor { get; set; } = Color.White;
    public Color imageHighlightedColor { get; set; } = Color.White;
    public Color imageOnHighlightedColor { get; set; } = Color.White;

    bool IsChosen => tabGroup?.selected == this;

    ITabStyle Style => overrideStyle || tabGroup == null ? this : tabGroup;

    public void Select() => tabGroup?.Select(this);

    public void ApplyDeselectStyle()
    {
        if (!IsChosen)
            text?.Color = Style.textOffColor;
        if (image == null)
            return;
        image.Visible = !IsChosen && Style.offSprite != null;
        if (image.Visible)
            (image.Picture, image.Color) = (Style.offSprite, Style.imageOffColor);
    }

    public void ApplySelectStyle()
    {
        ApplyStyle(Style.onSprite, Style.imageOnColor, Style.textOnColor);
        if (mouseOver)
            ApplyOnHighlightedStyle();
    }

    public void ApplyHighlightedStyle() =>
        ApplyStyle(Style.highlightedSprite, Style.imageHighlightedColor, Style.textHighlightedColor);

    public void ApplyOnHighlightedStyle()
    {
        if (onHighlightState)
            ApplyStyle(Style.onHighlightedSprite, Style.imageOnHighlightedColor, Style.textOnHighlightedColor);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsChosen && Style.highlightedSprite != null)
            ApplyHighlightedStyle();
        else if (IsChosen && Style.onHighlightedSprite != null)
            ApplyOnHighlightedStyle();
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        if (!IsChosen || onHighlightState)
            ApplyDeselectStyle();
    }

    internal void RaiseClick() => OnClick?.Invoke();

    internal void RaiseSelect() => OnSelect?.Invoke();

    internal void RaiseDeselect() => OnDeselect?.Invoke();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        tabGroup?.Add(this);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (!IsChosen)
            ApplyDeselectStyle();
    }

    void ApplyStyle(Picture? sprite, Color imageColor, Color textColor)
    {
        text?.Color = textColor;
        image?.Picture = sprite;
        image?.Color = imageColor;
    }
}
