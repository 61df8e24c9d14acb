/*
 * Shows a region as a paper map, with a title row above a masked picture that carries the grid and
 * a padlock. Show, ShowMinimap and Clear hand new states to two blends, one for the picture and
 * one for the grid, and EachFrame advances both. Of makes a sheet for one region and sets its
 * picture directly. The grid, creases and compass are painted by code, in coordinates that grow
 * upwards.
 */
namespace vantor.menu;

/// <summary>A paper map of a region, with a grid and a compass.</summary>
public class MapSheet : Box
{
    const int GridColumns = 8;
    const int GridRows = 4;

    public readonly Image picture;
    public readonly Label title = Theme.Subheading();

    /// <summary>Fades the grid.</summary>
    public readonly MenuScreen.BlendBundle infoBlend;

    /// <summary>Fades the map's picture.</summary>
    public readonly MenuScreen.BlendBundle fadeBlend;

    readonly Label nameInCampaign = Theme.Text().Italic();
    readonly Label legend = Theme.Caption().AlignRight();
    readonly Widget padlock;
    readonly Widget grid = new Drawing(PaintGrid).Fill();
    (Launcher map, Language language)? shownTitle;

    public MapSheet(float width, float angle)
    {
        const float Rim = 20;
        picture = Theme.Picture().Cover().Fill(-Polaroid.Overlap);
        padlock = Theme.Icon(MaterialIconKind.Lock, 96).Color(Theme.Cream).Anchor(Anchor.Center).Inactive();
        // The picture's box keeps a ratio of 16:9 within the rims: a width of 1080 leaves 1040, so
        // its height is 585. Its mask cuts off the part of the picture that overlaps the edge.
        this.Containing(
                Row(title, nameInCampaign.Grow(), legend, new Drawing(PaintCompass).Size(40))
                    .AlignMiddle()
                    .Height(56)
                    .Gap(24),
                new Box(picture, grid, padlock).Color(Theme.Dark).Masked().Height((width - 2 * Rim) * 9 / 16)
            )
            .AsColumn()
            .Pad(Rim, 0, Rim, Rim)
            .Width(width)
            .Color(Theme.Parchment)
            .Ink(Theme.InkOnPaper)
            .Rounded(3)
            .Shadowed();
        Angle = angle;
        // This blend has no picture to swap, so its first argument is null and it changes only the
        // grid's opacity.
        infoBlend = new(null, opacity => grid.Opacity = opacity, 0, 1, 10);
        fadeBlend = new(shown => picture.Picture = shown, opacity => picture.Opacity = opacity, 0, 1, 10);
    }

    public static MapSheet Of(Launcher map, float width, float angle)
    {
        var sheet = new MapSheet(width, angle);
        sheet.ShowTitle(map);
        sheet.picture.Picture = MenuPictures.Map(map);
        return sheet;
    }

    /// <summary>
    /// A locked region gets the padlock, a grey picture, no grid and the path with LockedSuffix.
    /// The padlock and the grey change at once, while the picture and grid go through their blends.
    /// </summary>
    public void Show(Launcher map, string picturePath, bool isAvailable, bool reload = false)
    {
        ShowTitle(map);
        padlock.Active = !isAvailable;
        picture.Grey = isAvailable ? 0 : 1;
        infoBlend.Apply(isAvailable ? 1 : -1);
        fadeBlend.Apply(isAvailable ? picturePath : picturePath + MenuPictures.LockedSuffix, reload);
    }

    /// <summary>
    /// Undoes the locked look that Show may have left. The title stays as it is, so call ShowTitle
    /// if the region changes.
    /// </summary>
    public void ShowMinimap(Picture minimap)
    {
        padlock.Active = false;
        picture.Grey = 0;
        // Otherwise, Show would keep the minimap if it is called for the same region as before.
        fadeBlend.previousState = null;
        infoBlend.Apply(1);
        fadeBlend.Apply(minimap);
    }

    public void Clear()
    {
        fadeBlend.Apply("PC/computer/T_Map_Computer_Default", reloadSameTex: true);
        infoBlend.Apply(-1);
    }

    /// <param name="englishName">The campaign's name for the region.</param>
    public void ShowTitle(Launcher map, string englishName = "")
    {
        (title.English, nameInCampaign.English) = (map.region_name, englishName);
        // The legend is finished text in the current language. The map and language are therefore
        // remembered below, and EachFrame calls this method again when the language differs.
        legend.Text = Locale.Text("{0} zones", map.zone_count);
        shownTitle = (map, Locale.CurrentLanguage);
    }

    protected override void EachFrame()
    {
        // The map stays visible while the player changes the language.
        if (shownTitle is (var map, var language) && language != Locale.CurrentLanguage)
            ShowTitle(map, nameInCampaign.English ?? "");
        // Apply only requests a state; without these updates the sheet would not carry it out.
        fadeBlend.Update(Time.Delta);
        infoBlend.Update(Time.Delta);
    }

    // Creases, as if the map had been folded.
    protected override void PaintOver(Painter painter)
    {
        // Folds 0 and 4 would lie on the paper's edges, so only the three between them are drawn.
        // On a sheet 1080 wide they are at 270, 540 and 810.
        for (int fold = 1; fold < 4; fold++)
        {
            float x = Rect.X + Rect.Width * fold / 4;
            Crease(new(x, Rect.Y), new(x, Rect.YMax), Vector2.UnitX);
        }
        Crease(new(Rect.X, Rect.Center.Y), new(Rect.XMax, Rect.Center.Y), -Vector2.UnitY);

        // Draws a dark line and, 2 units towards the lit side, a light one, so that the fold looks
        // raised.
        void Crease(Vector2 from, Vector2 to, Vector2 lit)
        {
            painter.Line(from, to, Color.Black.WithAlpha(0.12f));
            painter.Line(from + 2 * lit, to + 2 * lit, Color.White.WithAlpha(0.12f));
        }
    }

    /// <summary>
    /// Must be static, because a field initializer passes it to the Drawing.
    /// </summary>
    static void PaintGrid(Painter painter, Rect area)
    {
        var (cell, faint) = (area.Size / new Vector2(GridColumns, GridRows), Theme.Cream.WithAlpha(0.12f));
        // Each column draws its left line only, so the right edge has none. Its letter, from A to
        // H, is centred near the top of the cell.
        for (int column = 0; column < GridColumns; column++)
        {
            float x = area.X + column * cell.X;
            painter.Line(new(x, area.Y), new(x, area.YMax), faint, 1);
            painter.Text($"{(char)('A' + column)}", new(x + cell.X / 2, area.YMax - 14), Theme.Sand);
        }
        // Rows count down from the top edge: row 0 starts at YMax, and its label 1 is half a cell
        // lower.
        for (int row = 0; row < GridRows; row++)
        {
            float y = area.YMax - row * cell.Y;
            painter.Line(new(area.X, y), new(area.XMax, y), faint, 1);
            painter.Text($"{row + 1}", new(area.X + 14, y - cell.Y / 2), Theme.Sand);
        }
    }

    static void PaintCompass(Painter painter, Rect area)
    {
        // The needle's halves share a base at the centre, and the red one points up. In an area of
        // 40 each is 20 long, while the ring's radius is about 13.
        var (rose, tip, side) = (area.Center, new Vector2(0, area.Height / 2), new Vector2(area.Height / 9, 0));
        painter.Ring(rose, area.Height / 3, 2, Theme.InkOnPaper.Muted);
        painter.Polygon([rose + tip, rose + side, rose - side], Theme.Insurgent);
        painter.Polygon([rose - tip, rose + side, rose - side], Theme.InkOnPaper.Text);
    }
}
