/*
 * Exports each clip of the library as a 16-bit WAV file, then draws the spectra on contact sheets.
 * SaveWave writes the header and samples itself, and Draw paints one rectangle for each moment and
 * band. A spectrogram is computed inside the draw action, so only when the sheet reaches that
 * cell.
 */
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Each sound as a WAV file, and a sheet of their spectra: time runs to the right and pitch upwards.</summary>
static class SoundGallery
{
    const float DecibelsShown = 40;

    public static void Write(string folder)
    {
        foreach (var clip in SoundLibrary.All)
            SaveWave(clip, Path.Combine(folder, clip.Name + ".wav"));
        new ContactSheet(7, 10, 250, 72).Save(
            Path.Combine(folder, "sounds"),
            SoundLibrary.All.Select(clip =>
                (
                    $"{Path.GetFileName(clip.Name)}, {clip.Length:F1} s",
                    (Action<SKCanvas, SKRect>)((canvas, cell) => Draw(canvas, cell, new Spectrogram(clip)))
                )
            )
        );
    }

    static void Draw(SKCanvas canvas, SKRect cell, Spectrogram sound)
    {
        using var paint = new SKPaint();
        float strongest = sound.Rows.Max(row => row.Max());
        var size = new SKSize(cell.Width / sound.Rows.Length, cell.Height / sound.Rows[0].Length);
        foreach (var (moment, row) in sound.Rows.Index())
        foreach (var (band, level) in row.Index())
        {
            // Levels count relative to the clip's strongest: that one glows at 1, a tenth of it
            // (-20 dB) at 0.5, and anything 40 dB or more below it at 0, which is black.
            float glow = Maths.Clamp01(1 + 20 * MathF.Log10(level / strongest) / DecibelsShown);
            paint.Color = SKColor.FromHsv(45 * glow, 90 - 50 * glow, 100 * glow * glow);
            var corner = new SKPoint(cell.Left + moment * size.Width, cell.Bottom - (band + 1) * size.Height);
            canvas.DrawRect(SKRect.Create(corner, size), paint);
        }
    }

    static void SaveWave(SoundClip clip, string path)
    {
        const short Pcm = 1;
        const short BytesPerSample = 2;
        var samples = clip.Samples;
        int bytes = samples.Length * BytesPerSample;

        // A clip's name may contain folders, which have to exist before the file is created.
        new FileInfo(path).Directory?.Create();
        using var wave = new BinaryWriter(File.Create(path));
        // The fields must keep this order, and the type of each argument decides how many bytes
        // are written, hence the casts to short.
        wave.Write("RIFF"u8);
        // Counts what follows this field: the other 36 bytes of the 44-byte header, and the
        // samples.
        wave.Write(36 + bytes);
        wave.Write("WAVEfmt "u8);
        wave.Write(16);
        wave.Write(Pcm);
        wave.Write((short)clip.Channels);
        wave.Write(SoundClip.SampleRate);
        wave.Write(SoundClip.SampleRate * clip.Channels * BytesPerSample);
        wave.Write((short)(clip.Channels * BytesPerSample));
        wave.Write((short)(8 * BytesPerSample));
        wave.Write("data"u8);
        wave.Write(bytes);
        foreach (float sample in samples)
            wave.Write((short)(sample * short.MaxValue));
    }
}
