namespace Tarsovin.Presentation.Tests;

public class SoundTests : KitTest
{
    static SoundController Sounds => SoundController.sharedInstance;

    [Fact]
    public void A_sixth_sound_is_dropped_and_a_stale_handle_does_not_stop_another()
    {
        var beep = new Sound(Clip("beep", 0.1f));
        Assert.True(beep.Play());
        Assert.False(beep.Play());
        host.Step(10);

        var sources = Enumerable.Range(0, 6).Select(_ => SoundController.Play(Clip("drone", 5))).ToList();
        beep.Stop();
        Assert.Null(sources[5]);
        Assert.All(Sounds.pool, source => Assert.True(source.IsPlaying));
    }

    [Fact]
    public void A_sound_that_several_zones_make_at_once_is_played_once_at_the_loudest()
    {
        var blast = Clip("blast", 1);
        var played = new[] { 0.2f, 0.8f, 0.4f }.Select(volume => SoundController.Play(blast, vol: volume)).ToList();
        Assert.Equal(0.8f, Assert.Single(played.Distinct())?.Volume);

        host.Step(6);
        Assert.NotEqual(played[0], SoundController.Play(blast));
    }

    [Fact]
    public void Forgotten_sounds_pile_up_even_when_muted_and_stop_with_everything_else()
    {
        var drone = new Sound(Clip("drone", 5)) { mute = true };
        Sounds.PlayMusic(Clip("menu", 60), 0);
        drone.PlayAndForget();
        host.Step(6);
        drone.PlayAndForget();
        canvas.Add(new Button().With(new ClickSound())).Silent = true;
        canvas.GetInChildren<Button>()?.Click();
        Assert.Equal((3, true), (Sounds.pool.Count(source => source.IsPlaying), Sounds.bgm.IsPlaying));

        Sounds.StopAllAudio();
        Assert.DoesNotContain(Sounds.pool.Append(Sounds.bgm), source => source.IsPlaying);
    }

    [Fact]
    public void Asking_twice_for_a_missing_clip_is_no_error()
    {
        Assert.Null(Sounds.Load("audio/nothing"));
        Assert.Null(Sounds.Load("audio/nothing"));
    }

    [Fact]
    public void Muting_effects_leaves_the_interface_audible_under_both_sliders()
    {
        Sounds.ApplySettings(
            new AudioSettings
            {
                SFXVol = false,
                MasterVolume = 0.5f,
                SFXVolume = 0.5f,
            }
        );
        Sounds.SFXChannel.SetLevel(-20);
        Assert.Equal((0, 0.25f, 0.5f), (Gain(Sounds.SFXChannel), Gain(Sounds.UIChannel), Gain(Sounds.BGMChannel)));
        Sounds.SFXChannel.UnMute();
        Assert.Equal(0.025f, Gain(Sounds.SFXChannel));
    }

    [Fact]
    public void Music_fades_in_and_waits_for_the_last_to_fade()
    {
        Sounds.PlayMusic(Clip("menu", 60), 1);
        host.Step(30);
        Assert.Equal(0.5, Math.Round(Sounds.bgm.Volume, 1));
        host.Step(60);
        Sounds.PlayMusic(Clip("map", 60), 1);
        host.Step(30);
        Assert.Equal(("menu", 0.5), (Sounds.bgm.Clip?.Name, Math.Round(Sounds.bgm.Volume, 1)));
        host.Step(100);
        Assert.Equal(("map", 1, true), (Sounds.bgm.Clip?.Name, Sounds.bgm.Volume, Sounds.bgm.IsPlaying));
    }

    [Theory]
    [InlineData(false, "audio/buttonclick")]
    [InlineData(true, "audio/buttonclose")]
    public void A_button_makes_exactly_one_sound(bool clacks, string path)
    {
        var button = canvas.Add(Theme.QuietButton("Back", clacks ? SoundController.Clack : null).At(0, 0));
        host.Click(button.ScreenRect.Center);
        Assert.Equal(Sounds.Load(path), Assert.Single(Sounds.pool, source => source.IsPlaying).Clip);
    }

    static SoundClip Clip(string name, float seconds) => new(name, seconds, () => []);

    static float Gain(SoundChannel channel) => MathF.Round(channel.group?.Gain ?? -1, 4);
}
