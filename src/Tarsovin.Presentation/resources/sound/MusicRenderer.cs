namespace vantor.engine;

/// <summary>
/// Renders a piece of music with reverberation, in small blocks. The piece repeats endlessly, with small random
/// variations.
/// </summary>
sealed class MusicRenderer
{
    const float ReverbSeconds = 2.8f;
    const float ReverbLevel = 0.4f;
    const int BlockFrames = 512;

    // Brings every piece close to Loudness.MusicTarget.
    const float Gain = 0.24f;

    readonly InstrumentPlayer[] instruments;
    readonly OutputChannel[] channels;
    long nextFrame = -Signal.Frames(SoundLibrary.MusicLeadIn);

    public MusicRenderer(MusicPiece piece)
    {
        instruments = [.. piece.Parts.Select((_, index) => new InstrumentPlayer(piece, index))];
        channels = [new(piece, side: 0), new(piece, side: 1)];
    }

    public void Continue(Span<float> stereo)
    {
        for (; stereo.Length > 0; stereo = stereo[Math.Min(stereo.Length, 2 * BlockFrames)..])
        {
            int frames = Math.Min(stereo.Length / 2, BlockFrames);
            foreach (var instrument in instruments)
                instrument.Play(channels[0].Input[..frames], channels[1].Input[..frames], nextFrame);
            for (int side = 0; side < channels.Length; side++)
                channels[side].WriteTo(stereo[side..], frames, nextFrame);
            nextFrame += frames;
        }
    }

    // A stereo channel: the sum of the instruments, their reverberation and the drone.
    sealed class OutputChannel(MusicPiece piece, int side)
    {
        readonly float[] mixed = new float[BlockFrames];
        readonly Reverb reverb = new(ReverbSeconds, size: 1.6f + 0.13f * side);
        readonly Drone drone = new(piece.Key / 2, side);

        public Span<float> Input => mixed;

        public void WriteTo(Span<float> stereo, int frames, long firstFrame)
        {
            var now = mixed.AsSpan(0, frames);
            reverb.AddTo(now, ReverbLevel);
            drone.AddTo(now, firstFrame);
            for (int i = 0; i < frames; i++)
                stereo[i * 2] = now[i] * Gain;
            now.Clear();
        }
    }
}
