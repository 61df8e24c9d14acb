using vantor.engine;

namespace Tarsovin.Tools.Tests;

// The check itself renders all the music, so it is left to the `check` verb.
public class SoundCheckTests
{
    static readonly SoundClip Bell = SoundLibrary.All.Single(clip => clip.Name == "audio/aasuccess-v2");

    static readonly Dictionary<string, Func<SoundClip>> Spoilt = new()
    {
        ["starts with a click"] = () => Clip("audio/late", Bell.Samples[1000..]),
        ["ends in a click"] = () => Clip("audio/cut", Bell.Samples[..9000]),
        ["its loudness is -33.0 dB"] = () => Scaled(0.25f),
        ["clips"] = () => Scaled(5),
        ["repeats within 60 seconds"] = () => Hum(seconds: 10),
        ["has a seam"] = () => Hum(seconds: 61.001f),
    };

    public static TheoryData<string> Complaints => [.. Spoilt.Keys];

    [Theory]
    [MemberData(nameof(Complaints))]
    public void A_spoilt_sound_is_reported(string complaint) =>
        Assert.Contains(SoundCheck.FaultsOf(Spoilt[complaint]()), fault => fault.Contains(complaint));

    [Fact]
    public void A_clean_effect_and_a_whole_loop_pass() =>
        Assert.Empty(new[] { Bell, Hum(seconds: 61) }.SelectMany(SoundCheck.FaultsOf));

    [Fact]
    public void The_same_sound_at_another_volume_is_a_lookalike() =>
        Assert.Single(SoundCheck.Lookalikes([Bell, Scaled(0.5f), Hum(seconds: 1)], mostAlike: 0.9f));

    static SoundClip Clip(string name, float[] samples) =>
        new(name, (float)samples.Length / SoundClip.SampleRate, () => samples);

    static SoundClip Scaled(float gain) => Clip("audio/scaled", [.. Bell.Samples.Select(sample => sample * gain)]);

    static SoundClip Hum(float seconds) =>
        Clip(
            SoundLibrary.MusicFolder + "hum",
            [
                .. Enumerable
                    .Range(0, Signal.Frames(seconds))
                    .Select(i => 0.11f * (float)Math.Sin(Math.Tau * 300 * i / SoundClip.SampleRate)),
            ]
        );
}
