namespace vantor.engine;

/// <summary>
/// A short mono sound, which consists of layers of notes with reverberation. All effects are rendered about equally
/// loud. The option "level" then changes the volume, in decibels.
/// </summary>
sealed class SoundEffect
{
    // How long the reverberation continues after the last note, in seconds per unit of the option "room".
    const float ReverbSecondsPerRoom = 1.2f;
    const float EndFadeSeconds = 0.02f;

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
        seconds = layers.Max(layer => layer.End) + room * ReverbSecondsPerRoom + EndFadeSeconds;
    }

    public SoundClip ToClip() =>
        new($"audio/{heading.Word(1)}", seconds, Render) { Gain = MathF.Pow(10, heading.Option("level", 0) / 20) };

    float[] Render()
    {
        var samples = Signal.Silence(seconds);
        foreach (var layer in layers)
            layer.AddTo(samples);
        if (room > 0)
            new Reverb(decaySeconds: 0.5f + room * 2).AddTo(samples, room);
        Signal.RemoveRumble(samples);
        Signal.Fade(samples, fadeIn: 0.001f, fadeOut: room * ReverbSecondsPerRoom + EndFadeSeconds);
        Loudness.SetPeak(samples, channels: 1, Loudness.EffectsTarget);
        return samples;
    }
}
