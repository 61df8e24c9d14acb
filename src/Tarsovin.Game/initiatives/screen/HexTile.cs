namespace vantor.ui;

/// <summary>
/// A cell of the initiatives card: an initiative in its current state, and lines to those that it unlocks.
/// </summary>
public partial class HexTile : Component
{
    public const int Sides = 6;

    const float PressedAlpha = 0.6f;
    const float SquareIconScale = 1.15f;

    // If the icon is a scenario's PNG file, it and the overlay have a fixed size, and the icon is half grey until the
    // initiative is bought.
    const float CustomOverlaySize = 68;
    const float UnboughtGrey = 0.5f;

    public readonly TechCard techCard;
    public int index;
    public int col;
    public int row;

    /// <summary>Anticlockwise, starting above.</summary>
    public HexTile?[] neighbours = new HexTile?[Sides];
    public Tech? tech;
    public Vector2 iconSize;
    public float connectionLength;
    public bool highlighted;
    public Fader? fader;

    public bool IsSelected => selectOverlay.Active;

    // On a phone, the price needs more of the tile.
    static float CustomIconSize => Theme.DesktopOrTouch(65, 52);

    /// <summary>The cell stays empty if the initiative's prerequisites are not met.</summary>
    public void InitWith(Tech? tech, bool canAfford)
    {
        this.tech = tech;
        techIcon.Active = overlay.Active = cornerOverlay.Active = padlock.Active = price.Active = false;
        background.Node.Active = rectTransform.ReceivesPointer = tech is { IsRevealed: true };
        Node.Active = tech != null;
        if (tech is not { IsRevealed: true })
            return;

        if (tech.is_applied)
            Applied(tech);
        else if (tech.padlock)
            Padlock(tech);
        else if (canAfford)
            Enable(tech);
        else
            Disable(tech);
        FitIcon();
    }

    public void Reload(bool canAfford) => InitWith(tech, canAfford);

    /// <summary>
    /// Shows a line to each neighbour that depends on this tile's initiative, if the prerequisites of both are met.
    /// </summary>
    public void Dependencies(Dictionary<string, Tech> lookup)
    {
        foreach (var (edge, neighbour) in edges.Zip(neighbours))
        {
            edge.Color = defaultEdgeColour;
            edge.Active =
                tech is { can_be_researched: true }
                && neighbour?.tech is { can_be_researched: true } next
                && next.DependsOn(tech);
        }
    }

    public void Applied(Tech tech)
    {
        Show(tech, "bought", alpha: 1, isOff: false);
        price.Active = false;
    }

    public void Enable(Tech tech)
    {
        Show(tech, "available", alpha: 1, isOff: true);
        ShowPrice(tech, Tone.Accent);
    }

    public void Padlock(Tech tech)
    {
        Show(tech, "available", alpha: 1, isOff: true);
        padlock.Active = true;
        price.Active = false;
    }

    public void Disable(Tech tech)
    {
        Show(tech, "unavailable", GetDisabledAlpha(), isOff: true);
        ShowPrice(tech, Tone.Bad);
    }

    /// <summary>
    /// Returns the background's state for "bought", "available" or "unavailable" in the initiative's style. Also
    /// enables the background.
    /// </summary>
    public string GetState(string state)
    {
        background.Enabled = true;
        return DovrexUtils.GetHexState(tech?.hex_style ?? default, state);
    }

    public float GetDisabledAlpha() =>
        techCard.world.simulation.IsVersus && tech?.tab_classification == TechVariables.Tab.Multiplayer ? 0.85f : 0.35f;

    /// <summary>If a scenario's picture has no "_off" version, the picture itself is used.</summary>
    public void LoadTechImage(string name, Image image, bool useOff)
    {
        if (string.IsNullOrEmpty(name))
            return;
        string path = useOff ? Scenario.AddSuffix(name, "_off") : name;
        bool isCustom = Scenario.IsCustomImage(name);
        var picture =
            techCard.LoadSprite(path, image.Picture) ?? (isCustom ? techCard.LoadSprite(name, image.Picture) : null);

        if (picture != null)
            (image.Active, image.Picture) = (true, picture);
        else if (isCustom)
            Log.Debug("Could not load custom tech image with name '{0}'", name);
        else
            Log.Debug("Could not load tech component with name '{0}'", path);
    }

    protected override void WhenCreated()
    {
        // Only the icon and the small number beside it fade. If the background did too, the lines under it would be visible.
        fader = new Fader(iconAndNumber, Fader.Visible);
        button.onTouchDown += () => fader.Pulse(PressedAlpha);
        background.Node.Active = false;
    }

    protected override void WhenDisabled() => highlighted = hoverRim.Active = false;

    protected override void WhenDestroyed() => fader?.Destroy();

    void Show(Tech tech, string state, float alpha, bool isOff)
    {
        var ink = isOff ? Theme.Cream : Theme.Brown;
        ShowPicture(tech.tech_overlay, overlay);
        ShowPicture(tech.tech_corner, cornerOverlay);
        ShowPicture(tech.tech_icon, techIcon);
        background.SwitchState(GetState(state));
        padlock.Active = false;

        void ShowPicture(string name, Image image)
        {
            LoadTechImage(name, image, isOff);
            // The built-in icons are white drawings. All other pictures have colours of their own.
            bool isWhite = image == techIcon && !Scenario.IsCustomImage(name);
            image.Color = (isWhite ? ink : Color.White).WithAlpha(alpha);
        }
    }

    void ShowPrice(Tech tech, Tone tone)
    {
        int cost = techCard.GetCostToDo(tech);
        price.Text =
            tech.IsPerkTech() ? Locale.Number(cost)
            : cost < 0 ? "+" + Locale.Money(-cost)
            : Locale.Money(cost);
        price.Tone = cost < 0 ? Tone.Good : tone;
        price.Active = true;
    }

    void FitIcon()
    {
        bool isCustom = tech?.tech_icon.EndsWith(".png", StringComparison.Ordinal) == true;
        float aspect = techIcon.Picture is { } picture ? picture.Size.X / picture.Size.Y : 0;
        techIcon.Grey = isCustom && tech is { is_applied: false } ? UnboughtGrey : 0;
        techIcon.Position = isCustom ? new(-0.5f, 0.5f, 0) : Vector3.Zero;
        techIcon.Size = isCustom ? new(CustomIconSize) : iconSize * (aspect is > 0.9f and <= 1 ? SquareIconScale : 1);
        overlay.Size = new(isCustom ? CustomOverlaySize : overlaySize);
    }
}
