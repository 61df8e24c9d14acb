/*
 * Saves a contact sheet for each of the art tables named here, and the menu icon as a file of its
 * own. Write installs the artwork before it loads any picture by name. Its local Save finds the
 * table, skips entries that do not load, and leaves the drawing of each cell to DrawFitted or
 * DrawAtTwoSizes.
 */
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Every picture of the art tables.</summary>
static class PictureGallery
{
    const int MinIconSize = 32;

    public static void Write(string folder)
    {
        Artwork.Install();
        Save("icons", new ContactSheet(12, 11, 140, 64), DrawAtTwoSizes);
        Save("scenes", new ContactSheet(3, 7, 640, 144), DrawFitted);
        Save("portraits", new ContactSheet(9, 5, 200, 200), DrawFitted);
        Save("emblems", new ContactSheet(12, 7, 150, 120), DrawFitted);
        Save("aliases", new ContactSheet(10, 10, 160, 90), DrawFitted);
        using var icon = Resources.Load<Picture>("menu/icon")?.ImageAt(256, 256).Encode();
        File.WriteAllBytes(Path.Combine(folder, "icon.png"), icon?.ToArray() ?? []);

        // The name both selects the table and starts the file names, so the two must agree; a name
        // that matches no table gives no cells.
        void Save(string name, ContactSheet sheet, Action<SKCanvas, SKRect, Picture> draw) =>
            sheet.Save(
                Path.Combine(folder, name),
                from table in Artwork.Tables
                where table.name == name
                from entry in table.table.Entries
                let picture = Resources.Load<Picture>(entry.Name)
                where picture != null
                select (
                    Path.GetFileName(entry.Name),
                    (Action<SKCanvas, SKRect>)((canvas, cell) => draw(canvas, cell, picture))
                )
            );
    }

    static void DrawFitted(SKCanvas canvas, SKRect cell, Picture picture) =>
        picture.Draw(canvas, cell.AspectFit(new SKSize(picture.Width, picture.Height)));

    /// <summary>
    /// In a cell of 140 by 64 the large icon spans 16 to 80 and the small one 88 to 120, on the
    /// same bottom edge.
    /// </summary>
    static void DrawAtTwoSizes(SKCanvas canvas, SKRect cell, Picture picture)
    {
        picture.Draw(canvas, SKRect.Create(cell.Left + 16, cell.Top, cell.Height, cell.Height));
        picture.Draw(canvas, SKRect.Create(cell.Right - 52, cell.Bottom - MinIconSize, MinIconSize, MinIconSize));
    }
}
