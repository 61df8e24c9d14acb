namespace vantor.ui;

/// <summary>Sizes and places the image that it is attached to.</summary>
public class ProgressBar : Component
{
    public string id = "";

    public Image bar => Need<Image>();

    public void UpdateSizePositon(Vector2 size, Vector2 position) =>
        bar.Size(size.X, size.Y).At(position.X, position.Y);
}
