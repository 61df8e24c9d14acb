using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>Has a performance made off the main thread, two seconds ahead of what is heard.</summary>
sealed class LiveSound
{
    const int FramesAhead = 2 * SoundClip.SampleRate;

    readonly Performance perform;
    readonly float[] performed;
    short[] heard;
    short[] ahead;
    Task making;

    public LiveSound(Performance perform, int channels)
    {
        this.perform = perform;
        performed = new float[FramesAhead * channels];
        heard = new short[performed.Length];
        ahead = new short[performed.Length];
        making = MakeAhead();
    }

    /// <summary>What follows, or null if it is not ready. It holds until the next call that gives something.</summary>
    public short[]? Next()
    {
        if (!making.IsCompletedSuccessfully)
            return null;
        (heard, ahead) = (ahead, heard);
        making = MakeAhead();
        return heard;
    }

    Task MakeAhead() =>
        Task.Run(() =>
        {
            perform(performed);
            for (int i = 0; i < ahead.Length; i++)
                ahead[i] = SoundClip.Pack(performed[i]);
        });
}
