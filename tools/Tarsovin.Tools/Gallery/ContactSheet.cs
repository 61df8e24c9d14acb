/*
 * Lays out captioned cells in a grid and writes one PNG file for every Columns * Rows of them.
 * Save cuts the cells into pages, calls each cell's draw action with the canvas and the rectangle
 * to fill, and then writes the caption below it. The cells are enumerated page by page, and
 * without cells no file is written.
 */
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>A grid of captioned cells, saved as numbered PNG pages.</summary>
sealed record ContactSheet(int Columns, int Rows, int CellWidth, int CellHeight)
{
    const int Gap = 8;
    const int CaptionHeight = 18;

    static readonly SKColor Desk = new(0x22, 0x1C, 0x17);
    static readonly SKColor Ink = new(0xB9, 0xAB, 0x95);

    public void Save(string pathStem, IEnumerable<(string caption, Action<SKCanvas, SKRect> draw)> cells)
    {
        using var face = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "Roboto-Regular.ttf"));
        using var font = new SKFont(face, 11);
        using var ink = new SKPaint { Color = Ink, IsAntialias = true };
        var (across, down) = (CellWidth + Gap, CellHeight + CaptionHeight + Gap);
        foreach (var (page, onPage) in cells.Chunk(Columns * Rows).Index())
        {
            // Rounds up, so that the last page is only as tall as it needs to be: 13 cells in 6
            // columns take (13 + 5) / 6 = 3 rows.
            int rows = (onPage.Length + Columns - 1) / Columns;
            using var surface = SKSurface.Create(new SKImageInfo(Columns * across + Gap, rows * down + Gap));
            var canvas = surface.Canvas;
            canvas.Clear(Desk);
            foreach (var (i, (caption, draw)) in onPage.Index())
            {
                var cell = SKRect.Create(Gap + i % Columns * across, Gap + i / Columns * down, CellWidth, CellHeight);
                draw(canvas, cell);
                canvas.DrawText(caption, cell.MidX, cell.Bottom + 13, SKTextAlign.Center, font, ink);
            }
            using var image = surface.Snapshot();
            using var png = image.Encode();
            File.WriteAllBytes($"{pathStem}-{page + 1}.png", png.ToArray());
        }
    }
}
