namespace vantor.menu;

/// <summary>One of a challenge's advisers: a portrait with a frame in the adviser's colour.</summary>
public class AdviserIcon
{
    public readonly Image image;
    public readonly HexPlate frame;

    public AdviserIcon(float size) => frame = Theme.Hexagon(size, image = MenuLook.RoundPortrait(size * 0.76f));

    public void Show(Staff? adviser)
    {
        frame.Active = adviser != null;
        if (adviser == null)
            return;
        image.Picture = Resources.Load<Picture>(adviser.image);
        frame.Color = frame.RimColor = Staff.GetColor(adviser);
        frame.Tooltip = FrontEnd.IsTouch ? null : adviser.description;
    }
}
