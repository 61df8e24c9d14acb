using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// A video that is drawn in code: a function paints the frame for a time in seconds, on a canvas of <see cref="Size"/>
/// with y down.
/// </summary>
public sealed record VideoClip(string Name, float Seconds, Action<SKCanvas, float> Paint)
{
    public static readonly Vector2 Size = new(320, 180);
}

/// <summary>Plays a video into a render texture. <see cref="Prepare"/> takes effect in the next frame.</summary>
public sealed class VideoPlayer : Component
{
    const float FramesPerSecond = 15;

    bool preparing;
    float clock;
    int shownFrame = -1;

    public VideoClip? Clip
    {
        get;
        set
        {
            Stop();
            field = value;
        }
    }

    public RenderTexture? Target { get; set; }
    public bool IsPrepared { get; private set; }
    public bool IsPlaying { get; private set; }

    public event Action<VideoPlayer>? Ended;

    public void Prepare() => preparing = Clip != null;

    public void Play() => (IsPlaying, IsPrepared, clock) = (Clip != null, Clip != null, IsPlaying ? clock : 0);

    public void Stop()
    {
        IsPlaying = false;
        IsPrepared = false;
        preparing = false;
    }

    protected internal override void EachFrame()
    {
        IsPrepared |= preparing;
        if (!IsPlaying || Clip is not { } clip)
            return;

        clock += Time.UnscaledDelta;
        if (clock >= clip.Seconds)
        {
            IsPlaying = false;
            Ended?.Invoke(this);
        }
        else if (Target is { IsOnScreen: true } screen && (int)(clock * FramesPerSecond) != shownFrame)
            Show(clip, screen);
    }

    /// <summary>Paints the present frame even if nobody has seen the target yet.</summary>
    public void Refresh()
    {
        if (IsPlaying && Clip is { } clip && Target is { } screen)
            Show(clip, screen);
    }

    void Show(VideoClip clip, RenderTexture screen)
    {
        shownFrame = (int)(clock * FramesPerSecond);
        screen.Paint(canvas =>
        {
            canvas.Scale(screen.Width / VideoClip.Size.X, screen.Height / VideoClip.Size.Y);
            clip.Paint(canvas, clock);
        });
    }
}
