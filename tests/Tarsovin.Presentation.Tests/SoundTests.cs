namespace Tarsovin.Presentation.Tests;

public class SoundTests : KitTest
{
    static SoundController Sounds => SoundController.sharedInstance;

    [Fact]
    public void A_sixth_simultaneous_sound_is_skipped_and_an_old_handle_does_not_stop_another_sound()
    {
        var beep = new Sound(Clip("beep", 0.1f));
        Assert.True(beep.Play());
        // The same sound can't start again while it is playing. Ten steps then outlast its 0.1
        // seconds.
        Assert.False(beep.Play());
        host.Step(10);

        // Six separate clips are needed here, since one clip started repeatedly at the same moment
        // would share a source.
        var sources = Enumerable.Range(0, 6).Select(_ => SoundController.Play(Clip("drone", 5))).ToList();
        // The beep has ended and the drones have filled the pool, so its old handle must not stop
        // the source that one of them may now be using.
        beep.Stop();
        Assert.Null(sources[5]);
        Assert.All(Sounds.pool, source => Assert.True(source.IsPlaying));
    }

    [Fact]
    public void A_sound_that_is_started_several_times_at_once_is_played_once_at_the_highest_volume()
    {
        var blast = Clip("blast", 1);
        var played = new[] { 0.2f, 0.8f, 0.4f }.Select(volume => SoundController.Play(blast, vol: volume)).ToList();
        // All three calls return the same source, raised to 0.8 and not lowered again by the later
        // 0.4.
        Assert.Equal(0.8f, Assert.Single(played.Distinct())?.Volume);

        host.Step(6);
        // After a tenth of a second the clip gets another source, although the first is still
        // playing.
        Assert.NotEqual(played[0], SoundController.Play(blast));
    }

    [Fact]
    public void PlayAndForget_plays_sounds_several_times_even_when_muted_and_they_stop_with_all_others()
    {
        var drone = new Sound(Clip("drone", 5)) { mute = true };
        Sounds.PlayMusic(Clip("menu", 60), 0);
        drone.PlayAndForget();
        host.Step(6);
        drone.PlayAndForget();
        canvas.Add(new Button().With(new ClickSound())).Silent = true;
        canvas.GetInChildren<Button>()?.Click();
        // The three sources are two drones and one click sound; the button's own sound is
        // silenced. Music is not part of the pool.
        Assert.Equal((3, true), (Sounds.pool.Count(source => source.IsPlaying), Sounds.bgm.IsPlaying));

        Sounds.StopAllAudio();
        Assert.DoesNotContain(Sounds.pool.Append(Sounds.bgm), source => source.IsPlaying);
    }

    [Fact]
    public void Requesting_a_missing_sound_twice_is_not_an_error()
    {
        Assert.Null(Sounds.Load("audio/nothing"));
        // A logged error would fail this in KitTest.Dispose, so there is nothing more to assert.
        Assert.Null(Sounds.Load("audio/nothing"));
    }

    [Fact]
    public void Muting_the_effects_does_not_mute_the_interface_and_both_depend_on_their_sliders()
    {
        Sounds.ApplySettings(
            new AudioSettings
            {
                SFXVol = false,
                MasterVolume = 0.5f,
                SFXVolume = 0.5f,
            }
        );
        // Setting a level must not unmute the channel. The interface plays at 0.5 × 0.5 = 0.25,
        // and the music at the master volume of 0.5.
        Sounds.SFXChannel.SetLevel(-20);
        Assert.Equal((0, 0.25f, 0.5f), (Gain(Sounds.SFXChannel), Gain(Sounds.UIChannel), Gain(Sounds.BGMChannel)));
        Sounds.SFXChannel.UnMute();
        // A level of -20 decibels is a factor of 0.1, so the gain is 0.25 × 0.1 = 0.025.
        Assert.Equal(0.025f, Gain(Sounds.SFXChannel));
    }

    [Fact]
    public void Music_fades_in_after_the_previous_music_has_faded_out()
    {
        Sounds.PlayMusic(Clip("menu", 60), 1);
        host.Step(30);
        Assert.Equal(0.5, Math.Round(Sounds.bgm.Volume, 1));
        host.Step(60);
        Sounds.PlayMusic(Clip("map", 60), 1);
        host.Step(30);
        // Halfway through the fade the old music is still playing. The remaining half second and
        // the new one-second fade take 90 steps, so 100 are enough.
        Assert.Equal(("menu", 0.5), (Sounds.bgm.Clip?.Name, Math.Round(Sounds.bgm.Volume, 1)));
        host.Step(100);
        Assert.Equal(("map", 1, true), (Sounds.bgm.Clip?.Name, Sounds.bgm.Volume, Sounds.bgm.IsPlaying));
    }

    [Fact]
    public void Music_that_was_lowered_before_it_had_faded_in_returns_to_full_volume()
    {
        SoundController.FadeBGM(1, 1, 1);
        // Forty steps interrupt the one-second fade. The last fade must still reach 1, not the
        // volume at which the first was cut off.
        host.Step(40);
        SoundController.FadeBGM(0.5f, 0, -1);
        host.Step(60);
        Assert.Equal(0.5f, Sounds.bgm.Volume);

        SoundController.FadeBGM(1, 1, 1);
        host.Step(60);
        Assert.Equal(1, Sounds.bgm.Volume);
    }

    [Theory]
    [InlineData(false, "audio/buttonclick")]
    [InlineData(true, "audio/buttonclose")]
    public void A_button_makes_exactly_one_sound(bool clacks, string path)
    {
        // Clack is passed as the click action. Its sound must replace the normal click, not be
        // added to it.
        var button = canvas.Add(Theme.QuietButton("Back", clacks ? SoundController.Clack : null).At(0, 0));
        host.Click(button.ScreenRect.Center);
        Assert.Equal(Sounds.Load(path), Assert.Single(Sounds.pool, source => source.IsPlaying).Clip);
    }

    static SoundClip Clip(string name, float seconds) => new(name, seconds, () => []);

    /// <summary>
    /// A channel without a group gives -1, which can't be mistaken for a muted one at 0. Rounding
    /// to four places allows exact comparison.
    /// </summary>
    static float Gain(SoundChannel channel) => MathF.Round(channel.group?.Gain ?? -1, 4);
}
