namespace vantor.ui;

/// <summary>
/// One entry of the region map's legend: a colour, which looks the same as on the map, and its meaning.
/// </summary>
public class MinimapKeyBundle : Component
{
    public readonly Label text = Theme.Text();
    public readonly Box image;

    // The colours of the terrains are similar, so their entries also show the icon that is on the zones.
    readonly StateSprite glyph = HudKit.TerrainIcons(20);

    public MinimapKeyBundle()
    {
        image = new Box().Rounded(4).Opacity(MinimapGraphic.InkOpacity).Fill();
        glyph.color = Theme.Dark;
        glyph.Need<Widget>().Anchor(Anchor.Center);
        var swatch = new Box(image, glyph).Size(24).Rounded(4).Color(CustomColors.Minimap.neutralZone);
        Row(swatch, text).Gap(8).With(this);
    }

    /// <summary>Shows one key of a profile, or nothing if the profile has fewer.</summary>
    public void Show(ShadingProfile? profile, int index)
    {
        Node.Active = index < profile?.keys.Length;
        if (profile != null && Node.Active)
            UpdateKey(profile.keys[index]);
    }

    public void UpdateKey((string name, Color color) key)
    {
        (text.English, image.Color) = key;
        string terrain = key.name.ToLowerInvariant();
        glyph.Node.Active = glyph.HasState(terrain);
        if (glyph.Node.Active)
            glyph.SwitchState(terrain);
    }
}
