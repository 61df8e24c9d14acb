using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>Has a performance made off the main thread, two seconds ahead of what is heard.</summary>
sealed class LiveSound
{
    const int FramesAhead = 2 * SoundClip.SampleRate;

    readonly Performance perform;
    float[] heard;
    float[] ahead;
    Task making;

    public LiveSound(Performance perform, int channels)
    {
        this.perform = perform;
        heard = new float[FramesAhead * channels];
        ahead = new float[FramesAhead * channels];
        making = MakeAhead();
    }

    /// <summary>What follows, or null if it is not ready. It holds until the next call that gives something.</summary>
    public float[]? Next()
    {
        if (!making.IsCompletedSuccessfully)
            return null;
        (heard, ahead) = (ahead, heard);
        making = MakeAhead();
        return heard;
    }

    Task MakeAhead() => Task.Run(() => perform(ahead));
}
