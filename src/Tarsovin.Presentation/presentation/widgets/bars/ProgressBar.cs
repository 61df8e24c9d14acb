namespace vantor.ui;

/// <summary>Sets the size and the position of its node's image.</summary>
public class ProgressBar : Component
{
    public string id = "";

    public Image bar => Need<Image>();

    public void UpdateSizePositon(Vector2 size, Vector2 position) =>
        bar.Size(size.X, size.Y).At(position.X, position.Y);
}
