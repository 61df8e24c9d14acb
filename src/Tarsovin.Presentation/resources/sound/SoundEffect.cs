namespace vantor.engine;

/// <summary>A short mono sound: layers of notes in a little reverberation, brought to the common loudness.</summary>
sealed class SoundEffect
{
    // The reverberation's ring after the last note, in seconds for each unit of `room`.
    const float RingPerRoom = 1.2f;
    const float EndFade = 0.02f;

    readonly RecipeLine heading;
    readonly SoundLayer[] layers;
    readonly float room;
    readonly float seconds;

    public SoundEffect(List<RecipeLine> lines)
    {
        heading = lines[0];
        layers = [.. lines.Skip(1).Select(line => new SoundLayer(line))];
        if (layers.Length == 0)
            throw heading.Fault("it has no layers");
        room = heading.Option("room", 0.12f);
        seconds = layers.Max(layer => layer.End) + room * RingPerRoom + EndFade;
    }

    public SoundClip ToClip() =>
        new($"audio/{heading.Word(1)}", seconds, Render) { Gain = MathF.Pow(10, heading.Option("level", 0) / 20) };

    float[] Render()
    {
        var samples = Signal.Silence(seconds);
        foreach (var layer in layers)
            layer.AddTo(samples);
        if (room > 0)
            new Reverb(ring: 0.5f + room * 2).AddTo(samples, room);
        Signal.RemoveRumble(samples);
        Signal.Shape(samples, rise: 0.001f, fall: room * RingPerRoom + EndFade);
        Loudness.Bring(samples, channels: 1, Loudness.OfEffects);
        return samples;
    }
}
