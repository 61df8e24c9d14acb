namespace Tarsovin.Engine;

/// <summary>An event on a <see cref="Timeline"/>.</summary>
public interface ITimelineClip
{
    void Begin();
}

/// <summary>
/// Plays once from start to end: a pose function runs over the whole length, and clips begin at given seconds.
/// </summary>
public sealed class Timeline(float seconds, Action<float>? pose = null) : Component
{
    readonly List<(float second, ITimelineClip clip)> clips = [];
    int nextClip;

    public bool IsPlaying { get; private set; }
    public float Elapsed { get; private set; }

    public Timeline Add(float second, ITimelineClip clip)
    {
        clips.Insert(clips.FindLastIndex(other => other.second <= second) + 1, (second, clip));
        return this;
    }

    public void Play()
    {
        IsPlaying = true;
        Elapsed = 0;
        nextClip = 0;
    }

    public void Stop() => IsPlaying = false;

    protected internal override void EachFrame()
    {
        if (!IsPlaying)
            return;
        Elapsed = MathF.Min(Elapsed + Time.Delta, seconds);
        IsPlaying = Elapsed < seconds;
        pose?.Invoke(seconds > 0 ? Elapsed / seconds : 1);
        // A clip may play the timeline again, which resets Elapsed. That ends this loop.
        for (float now = Elapsed; Elapsed == now && nextClip < clips.Count && clips[nextClip].second <= now; )
            clips[nextClip++].clip.Begin();
    }
}
