namespace vantor.engine;

/// <summary>
/// The band in its hall. It plays a piece round and round, a little at a time, and never twice quite the same.
/// </summary>
sealed class MusicPerformance
{
    const float HallRing = 2.8f;
    const float HallWetness = 0.4f;
    const int FramesAtOnce = 512;

    // Brings the band to Loudness.OfMusic.
    const float Gain = 0.24f;

    readonly Performer[] band;
    readonly Ear[] ears;
    long clock = -Signal.Frames(SoundLibrary.MusicLeadIn);

    public MusicPerformance(MusicPiece piece)
    {
        band = [.. piece.Parts.Select((_, index) => new Performer(piece, index))];
        ears = [new(piece, side: 0), new(piece, side: 1)];
    }

    public void Continue(Span<float> stereo)
    {
        for (; stereo.Length > 0; stereo = stereo[Math.Min(stereo.Length, 2 * FramesAtOnce)..])
        {
            int frames = Math.Min(stereo.Length / 2, FramesAtOnce);
            foreach (var performer in band)
                performer.Play(ears[0].Hears[..frames], ears[1].Hears[..frames], clock);
            for (int side = 0; side < ears.Length; side++)
                ears[side].Give(stereo[side..], frames, clock);
            clock += frames;
        }
    }

    // What reaches one side of the head: the players, the hall's answer, and the drone.
    sealed class Ear(MusicPiece piece, int side)
    {
        readonly float[] heard = new float[FramesAtOnce];
        readonly Reverb hall = new(HallRing, size: 1.6f + 0.13f * side);
        readonly Drone drone = new(piece.Key / 2, side);

        public Span<float> Hears => heard;

        public void Give(Span<float> stereo, int frames, long clock)
        {
            var now = heard.AsSpan(0, frames);
            hall.AddTo(now, HallWetness);
            drone.AddTo(now, clock);
            for (int i = 0; i < frames; i++)
                stereo[i * 2] = now[i] * Gain;
            now.Clear();
        }
    }
}
