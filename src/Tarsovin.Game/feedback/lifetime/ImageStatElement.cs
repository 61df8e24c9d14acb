/*
 * Draws the square cells in the grids of the lifetime statistics. The base class owns the picture
 * layers, the lock icon and the tooltip, and PortraitStatElement adds dimming. The three cells for
 * governors, staff and perks each have an Init that sets the tooltip's area, fills the layers
 * through PopulateImages, sets the locked state and writes the tooltip. That Init must run before
 * a cell shows anything useful.
 */
namespace vantor.ui;

/// <summary>A picture with a tooltip, in the grid of a lifetime statistic.</summary>
public class ImageStatElement : Component
{
    protected static readonly Color LockedTint = new(0.25f, 0.25f, 0.25f);

    /// <summary>
    /// The smaller inset, 4 against the picture's 8, leaves a band around the picture in which the
    /// background colour shows.
    /// </summary>
    public readonly Image background = new Image { Radius = Theme.Corner, Fit = ImageFit.Stretch }.Fill(4);
    public readonly Image image = new Image { Radius = Theme.Corner }.Fill(8);
    public readonly Image overlay = new Image().Fill(8);
    public readonly Image frame = new Image().Fill(4);
    public readonly Image lockImage = Theme.Icon(MaterialIconKind.Lock, 32).Color(Theme.Sand).Anchor(Anchor.Center);
    public readonly Image bottomCornerImage = new Image().Size(32).Anchor(Anchor.BottomRight, 4);
    public readonly Image topCornerImage = new Image().Size(32).Color(Theme.Gold).Anchor(Anchor.TopRight, 2);
    public readonly ToolTip tooltip = new();

    /// <summary>
    /// The size comes from ListStatItem.CellSize, which also sets the height of grid rows, so both
    /// change together. Nothing here hides the lock icon; the Init of each kind of cell does that
    /// through Lock or Unlock.
    /// </summary>
    public ImageStatElement() =>
        new Widget(background, image, overlay, frame, bottomCornerImage, topCornerImage, lockImage)
            .Named("ImageStatElement")
            .Size(ListStatItem.CellSize.X, ListStatItem.CellSize.Y)
            .With(tooltip)
            .With(this);

    public void Init(Widget? toolTipArea) => tooltip.parent = toolTipArea;

    /// <summary>
    /// A layer that is null or left out is cleared and hidden, so a cell that is filled again keeps
    /// no picture from the time before.
    /// </summary>
    public void PopulateImages(
        Picture? background,
        Picture? image = null,
        Picture? overlay = null,
        Picture? bottomCorner = null,
        Picture? topCorner = null,
        Picture? frame = null
    )
    {
        Show(this.background, background);
        Show(this.image, image);
        Show(this.overlay, overlay);
        Show(bottomCornerImage, bottomCorner);
        Show(topCornerImage, topCorner);
        Show(this.frame, frame);

        static void Show(Image slot, Picture? picture) => (slot.Picture, slot.Active) = (picture, picture != null);
    }

    public virtual void Lock() => lockImage.Active = true;

    public virtual void Unlock() => lockImage.Active = false;

    protected static string TimesUsed(int games) => Locale.Text("Times Used: {0}", Locale.Number(games, 0));
}

/// <summary>A picture of a person. It is dimmed while that person is locked.</summary>
public abstract class PortraitStatElement : ImageStatElement
{
    public override void Lock()
    {
        base.Lock();
        image.Color = LockedTint;
    }

    public override void Unlock()
    {
        base.Unlock();
        // White shows the picture in its own colours. It has to be set again because an earlier
        // Lock may have left the dark tint.
        image.Color = Color.White;
    }

    protected void SetLocked(bool locked)
    {
        if (locked)
            Lock();
        else
            Unlock();
    }
}

/// <summary>
/// Shows a governor with the number of games started and a shield for the hardest difficulty
/// completed.
/// </summary>
public class ImageStatElementGov : PortraitStatElement
{
    /// <summary>Indexed by difficulty.</summary>
    public static readonly MaterialIconKind[] ShieldGlyphs =
    [
        MaterialIconKind.Shield,
        MaterialIconKind.ShieldStar,
        MaterialIconKind.ShieldSword,
        MaterialIconKind.ShieldCrown,
    ];

    /// <param name="launcher">The map whose games are counted; null for all maps.</param>
    public void Init(Partner partner, bool isCampaign, Launcher? launcher, Widget? toolTipArea)
    {
        Init(toolTipArea);
        // A negative value means that no difficulty has been completed, and it hides the shield.
        int best = launcher == null ? partner.highestCompletedDifficulty : partner.GetHighestForLevel(launcher);
        // The index is capped at the last glyph: with four glyphs, a difficulty of 5 still shows
        // number 3, the crown. Campaign cells get no shield whatever the value.
        var shield = best < 0 || isCampaign ? null : Theme.Glyph(ShieldGlyphs[Math.Min(best, ShieldGlyphs.Length - 1)]);
        PopulateImages(BasicPictures.Square, partner.GetImage(), topCorner: shield);
        SetLocked(!UnlockManager.IsAvailable(partner.unlockable_ident));
        background.Color = Theme.Raised;

        // A map takes precedence over the campaign flag: the campaign count is used only when
        // launcher is null.
        int games =
            launcher != null ? partner.GetStartedForLevel(launcher)
            : isCampaign ? partner.campaignGamesStarted
            : partner.gamesStarted;
        tooltip.SetText(
            Locale.Text(
                "<b>{0}</b> \n{1} \n\n{2}",
                Locale.Text(partner.title),
                Locale.Text(partner.description),
                TimesUsed(games)
            )
        );
    }
}

/// <summary>
/// Shows a group of advisers on a background in the colour that Staff.GetColor gives them.
/// </summary>
public class ImageStatElementStaff : PortraitStatElement
{
    public void Init(Staff staff, bool locked, Widget? toolTipArea)
    {
        Init(toolTipArea);
        PopulateImages(BasicPictures.Square, Resources.Load<Picture>(staff.image));
        SetLocked(locked);
        background.Color = Staff.GetColor(staff);
        // While locked, the tooltip explains how to unlock the advisers and leaves out their name
        // and use count.
        tooltip.SetText(
            locked
                ? Locale.Text("These Advisors are currently locked. You can unlock them by playing the main game.")
                : Locale.Text("<b>{0}</b> \n{1}", Locale.Text(staff.name), TimesUsed(staff.gamesStarted))
        );
    }
}

public class ImageStatElementPerk : ImageStatElement
{
    /// <param name="perk">Null for a perk that the player has not discovered yet.</param>
    public void Init(Perk? perk, Widget? toolTipArea, PerkIconProcessor processor)
    {
        Init(toolTipArea);
        // This class does not derive from PortraitStatElement, so Unlock only hides the lock icon
        // and the tint has to be set separately.
        image.Color = Color.White;
        Unlock();
        // The question mark goes into the background layer and the other layers are hidden. The
        // return is needed because the code below reads the perk.
        if (perk == null)
        {
            PopulateImages(Theme.Glyph(MaterialIconKind.HelpBox));
            background.Color = Theme.Track;
            tooltip.SetText(Locale.Text("Undiscovered"));
            return;
        }

        // The three pictures fill the image, the overlay and the bottom corner, in that order. The
        // top corner and the frame stay hidden.
        var (icon, over, corner) = processor.NewPerkIcon(perk, null, PerkIconProcessor.IconScale.Small);
        PopulateImages(BasicPictures.Square, icon, over, corner);
        background.Color = Theme.Raised;
        tooltip.SetText(Locale.Text("<b>{0}</b> \n{1}", Locale.Text(perk.title), Locale.Text(perk.description)));
    }
}
