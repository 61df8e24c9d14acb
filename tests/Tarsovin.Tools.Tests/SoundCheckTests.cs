/*
 * Checks SoundCheck's fault rules on clips made from two library sounds and a generated hum. Each
 * key of Spoilt names a theory case and is also the text that a reported fault must contain. Its
 * value builds the faulty clip when that case runs. The other tests need no fault for sound clips
 * and a near-duplicate despite a volume change.
 */
using vantor.engine;

namespace Tarsovin.Tools.Tests;

// Does not run the whole check, because that renders all the music. The "check" command does.
public class SoundCheckTests
{
    static readonly SoundClip Bell = SoundLibrary.All.Single(clip => clip.Name == "audio/aasuccess-v2");

    static readonly SoundClip Tick = SoundLibrary.All.Single(clip => clip.Name == "audio/buttonclick");

    /// <summary>
    /// The numbers follow from the gains: 0.25 lowers the bell by 12.0 dB, so -32.0 LUFS implies a
    /// bell near -20. A first half at 0.5 is 6.0 dB quieter.
    /// </summary>
    static readonly Dictionary<string, Func<SoundClip>> Spoilt = new()
    {
        ["starts with a click"] = () => Clip("audio/late", Bell.Samples[1000..]),
        ["ends in a click"] = () => Clip("audio/cut", Bell.Samples[..9000]),
        ["its loudness is -32.0 LUFS"] = () => Scaled(0.25f),
        ["clips"] = () => Scaled(5),
        ["repeats within 150 seconds"] = () => Hum(seconds: 20),
        ["starts again 6.0 dB quieter than it ends"] = () => Hum(seconds: 160, firstHalf: 0.5f),
    };

    public static TheoryData<string> Complaints => [.. Spoilt.Keys];

    [Theory]
    [MemberData(nameof(Complaints))]
    public void A_faulty_sound_is_reported(string complaint) =>
        Assert.Contains(SoundCheck.FaultsOf(Spoilt[complaint]()), fault => fault.Contains(complaint));

    [Fact]
    public void A_clean_effect_and_a_whole_loop_pass() =>
        Assert.Empty(new[] { Bell, Hum(seconds: 160) }.SelectMany(SoundCheck.FaultsOf));

    [Fact]
    public void A_sound_that_only_differs_in_volume_is_reported_as_a_duplicate() =>
        Assert.Equal(2, SoundCheck.SimilarSounds([Bell, Scaled(0.5f), Tick, Hum(seconds: 20)]).Count());

    static SoundClip Clip(string name, float[] samples) =>
        new(name, (float)samples.Length / SoundClip.SampleRate, () => samples);

    static SoundClip Scaled(float gain) => Clip("audio/scaled", [.. Bell.Samples.Select(sample => sample * gain)]);

    static SoundClip Hum(float seconds, float firstHalf = 1) =>
        new(
            SoundLibrary.MusicFolder + "hum",
            seconds,
            () =>
            {
                int frame = 0;
                return samples =>
                {
                    foreach (ref float sample in samples)
                    {
                        // Playback begins MusicLeadIn seconds before the loop's end, then wraps to
                        // its start, where firstHalf applies.
                        float time = (float)frame++ / SoundClip.SampleRate + seconds - SoundLibrary.MusicLeadIn;
                        // 300 whole cycles fit into a second, so wrapping at 1 keeps the sine's
                        // argument small without a phase jump.
                        sample = 0.048f * MathF.Sin(MathF.Tau * 300 * (time % 1));
                        if (time % seconds < seconds / 2)
                            sample *= firstHalf;
                    }
                };
            }
        );
}
