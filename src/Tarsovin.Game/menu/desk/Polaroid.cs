namespace vantor.menu;

/// <summary>An instant photograph with a name below. <see cref="blend"/> fades both in and out.</summary>
public class Polaroid : Box
{
    /// <summary>
    /// How far a photo extends beyond its frame, which clips it. If it ended at the frame's edge, there would be a
    /// visible gap. The corners are not rounded: on a rotated photo, that would need a mask of the photo's size
    /// whenever it is drawn.
    /// </summary>
    public const float Overlap = 2;

    public readonly MenuScreen.BlendBundle blend;
    public readonly Image photo;
    public readonly Label caption;

    /// <summary>Drawn under the photo. Give it a colour to show that nobody has been chosen.</summary>
    public readonly Image silhouette;

    public Polaroid(float width, float angle = 0)
    {
        float rim = width * 0.055f;
        photo = Theme.Picture().Cover().Fill(-Overlap);
        caption = Theme
            .Text()
            .Italic()
            .Bold()
            .FontSize(width >= 320 ? Theme.Larger : Theme.Small)
            .Centered()
            .Height(width * 0.2f);
        silhouette = Theme
            .Icon(MaterialIconKind.Account, width)
            .Color(Color.Clear)
            .Anchor(Anchor.Bottom, 0, -width / 6);
        var film = new Box(silhouette).Color(Theme.Track).Fill().Set(box => box.BottomColor = Theme.Dark);
        this.Containing(new Box(film, photo).Masked().Height(width - 2 * rim), caption)
            .AsColumn()
            .Pad(rim, rim, rim, 0)
            .Width(width)
            .Color(Theme.Cream)
            .Ink(Theme.InkOnPaper)
            .Rounded(3)
            .Shadowed();
        Angle = angle;
        blend = new(picture => photo.Picture = picture, Develop, from: 0, to: 1, speed: 5);
        blend.OnWillShowFirstTime();

        // Hide the film once the photo is opaque, or it shows as a dark line along the edge of a rotated photo.
        void Develop(float opacity)
        {
            photo.Opacity = caption.Opacity = opacity;
            film.Opacity = opacity < 1 ? 1 : 0;
        }
    }

    public static Polaroid Of(Partner governor, float width, float angle)
    {
        var polaroid = new Polaroid(width, angle);
        polaroid.ShowAtOnce(governor);
        return polaroid;
    }

    /// <summary>The photo of a locked person is dark and grey.</summary>
    public void Show(string picturePath, string englishName, bool isLocked = false)
    {
        blend.Apply(Resources.Load<Picture>(picturePath));
        // Together with the picture, which changes when the old one has faded out.
        blend.onBlendComplete += () => Label(englishName, isLocked);
    }

    public void ShowAtOnce(Partner governor)
    {
        photo.Picture = Resources.Load<Picture>(governor.polaroid);
        Label(governor.title, isLocked: false);
        blend.interpolator.Goto(1);
    }

    public void Wipe()
    {
        blend.OnWillBecomeHidden();
        blend.interpolator.Goto(-1);
        blend.interpolator.Interpolate(0);
        blend.Update(0);
    }

    protected override void EachFrame() => blend.Update(Time.Delta);

    void Label(string englishName, bool isLocked)
    {
        caption.English = englishName;
        photo.Grey = isLocked ? 1 : 0;
        photo.Color = isLocked ? Theme.Track : Color.White;
    }
}
