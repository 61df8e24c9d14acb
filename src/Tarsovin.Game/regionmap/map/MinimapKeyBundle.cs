namespace vantor.ui;

/// <summary>One entry of the region map's key: a swatch, inked on paper as the zones are, and what it means.</summary>
public class MinimapKeyBundle : Component
{
    public readonly Label text = Theme.Text();
    public readonly Box image;

    public MinimapKeyBundle(float inkOpacity)
    {
        image = new Box().Rounded(4).Opacity(inkOpacity).Fill();
        var swatch = new Box(image).Size(24).Rounded(4).Color(CustomColors.Minimap.neutralZone);
        Row(swatch, text).Gap(8).With(this);
    }

    public void UpdateKey((string name, Color color) key) => (text.English, image.Color) = key;
}
