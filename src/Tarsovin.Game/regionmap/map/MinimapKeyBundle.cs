namespace vantor.ui;

/// <summary>One entry of the region map's key: a swatch, inked on paper as the zones are, and what it means.</summary>
public class MinimapKeyBundle : Component
{
    public readonly Label text = Theme.Text();
    public readonly Box image;

    // The terrains' colours are close, so their key also shows the icons that the zones carry.
    readonly StateSprite glyph = HudKit.TerrainIcons(20);

    public MinimapKeyBundle(float inkOpacity)
    {
        image = new Box().Rounded(4).Opacity(inkOpacity).Fill();
        glyph.color = Theme.Dark;
        glyph.Need<Widget>().Anchor(Anchor.Center);
        var swatch = new Box(image, glyph).Size(24).Rounded(4).Color(CustomColors.Minimap.neutralZone);
        Row(swatch, text).Gap(8).With(this);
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
