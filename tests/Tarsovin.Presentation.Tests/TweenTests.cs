/*
 * Checks the timing of values and visibility: Interpolator on its own, Fader on top of widgets,
 * and AnimatorHelper with an Animator. Interpolator tests pass the elapsed time by hand and can
 * compare exact sequences, while the others let host run frames and then look at the end state.
 * Fader and animation callbacks are collected in heard, so a missing, doubled or misplaced event
 * shows up in the list.
 */
namespace Tarsovin.Presentation.Tests;

public class TweenTests : KitTest
{
    readonly List<string> heard = [];

    [Fact]
    public void A_pulse_reaches_its_peak_as_often_as_requested_and_stops_at_the_start()
    {
        // With speed 4, a step of 0.125 covers half of the way from 2 to 6. One pulse is therefore
        // 4, 6, 4, 2, and four pulses give 16 values.
        var lerp = new Interpolator<float>(2, 6, speed: 4);
        lerp.Pulse(4, 1);
        var values = new List<float>();
        // The call that returns false comes after the last 2 was stored. The limit of 100 ends the
        // loop if the pulse never stops.
        while (lerp.Interpolate(0.125f) && values.Count < 100)
            values.Add(lerp);
        Assert.Equal(Enumerable.Repeat<float[]>([4, 6, 4, 2], 4).SelectMany(swing => swing), values);
    }

    /// <summary>
    /// For example, a cubic ease at 0.5 gives 0.5 * 0.5 * 0.5 = 0.125. The elastic case goes past
    /// the end value of 1, so the result must not be clamped.
    /// </summary>
    [Theory]
    [InlineData(EasingMode.EaseIn3, 0.5f, 0.125f)]
    [InlineData(EasingMode.EaseOutElastic, 0.15f, 1.3536f)]
    [InlineData(EasingMode.EaseOutBounce, 0.5f, 0.7656f)]
    [InlineData(EasingMode.Wave, 0.8f, 1)]
    public void Easing_changes_the_value_but_not_the_progress(EasingMode mode, float t, float value)
    {
        var lerp = new Interpolator<float>(0, 1, 1, mode);
        lerp.Interpolate(t);
        Assert.Equal(value, lerp.current, 0.001f);
        Assert.Equal(t, lerp.t);
    }

    [Fact]
    public void A_queued_easing_is_applied_at_the_next_end_but_does_not_replace_a_custom_one()
    {
        var lerp = new Interpolator<float>(0, 1, bounce: true);
        // NaN stands for an interpolation that has ended, so a premature stop cannot match an
        // expected number.
        float After(float seconds) => lerp.Interpolate(seconds) ? lerp : float.NaN;

        // The first two calls are still linear and give 0.5 and 1. The queued easing starts at
        // that end, so halfway back the value is 0.5 * 0.5 = 0.25.
        lerp.EnqueueFunction(EasingMode.EaseIn2);
        Assert.Equal((0.5f, 1, 0.25f), (After(0.5f), After(0.5f), After(0.5f)));
        lerp.EnqueueFunction(t => -t);
        Assert.Equal((0, -0.5f), (After(0.5f), After(0.5f)));
        // The custom function stays in use after the next end: the value is -1 there and -0.5
        // halfway back, where Linear would give 0.5.
        lerp.EnqueueFunction(EasingMode.Linear);
        Assert.Equal((-1, -0.5f), (After(0.5f), After(0.5f)));
    }

    [Fact]
    public void Converting_a_colour_to_bytes_truncates_fractions()
    {
        // Halfway, 127.5 becomes 127 in red and blue, and an alpha of 0.5 becomes 0.
        var lerp = new Interpolator<SkiaSharp.SKColor>(new(0, 10, 255, 0), new(255, 20, 0, 1));
        lerp.Interpolate(0.5f);
        Assert.Equal(new SkiaSharp.SKColor(127, 15, 127, 0), lerp.current);
    }

    [Fact]
    public void A_fader_group_with_an_inverted_member_cross_fades()
    {
        var face = canvas.Add(new StateSprite(new Image()).State("on", BasicPictures.Disc));
        var back = canvas.Add(new Box());
        var fader = new Fader(
            0,
            new Fader.FadeStateSprite(face),
            new Fader.InverseAdapter(new Fader.FadeCanvasGroup(back))
        );

        // One toggle moves both members in opposite directions: face becomes opaque while back
        // ends up inactive, and the second toggle reverses this.
        fader.Toggle();
        Assert.True(fader.IsFadingIn());
        host.Step(20);
        Assert.Equal((1, false), (face.alpha, back.Active));
        fader.Toggle();
        host.Step(20);
        Assert.Equal((false, true, 1), (face.Node.Active, back.Active, back.Opacity));
    }

    [Fact]
    public void A_fader_hides_its_window_even_if_that_is_requested_during_a_pulse()
    {
        var window = canvas.Add(Theme.Panel());
        // The constructor already hides the window, before Watched subscribes, so that first
        // hiding is not in heard.
        var fader = Watched(new Fader(window, 0));
        Assert.False(window.Active);

        fader.FadeIn();
        host.Step(20);
        Assert.Equal((true, 1f), (fader.IsFullyVisible(), window.Opacity));
        // No frame runs between the pulse and the fade, so the request to hide has to win and
        // raise its events once.
        fader.Pulse();
        fader.FadeOut();
        host.Step(20);

        Assert.Equal(["will show", "did show", "will hide", "did hide"], heard);
        Assert.Equal((false, 0f), (window.Active, window.Opacity));
    }

    [Fact]
    public void Bouncing_never_deactivates_its_object_and_ends_with_it()
    {
        var image = canvas.Add(new Image());
        Watched(new Fader(image, 0)).Bounce(8);
        host.Step(26);
        // There is no "will hide" here, and the image stays active even at the low point of a
        // bounce.
        Assert.Equal(["will show", "did show", "did hide", "did show"], heard);
        Assert.True(image.Active);

        image.Destroy();
        host.Step(60);
        Assert.Equal(4, heard.Count);
    }

    [Fact]
    public void An_animation_repeats_as_often_as_requested_and_a_new_one_completes_the_old_one()
    {
        var animator = Scenes.Add(new Animator().State("hammer", 0.1f).State("leave", 0.1f));
        var helper = new AnimatorHelper(animator, animateWhenPaused: true);
        helper.OnStateFinished += (_, state) => heard.Add(state);

        helper.Loop("hammer", 3);
        // Requesting the state that is already looping changes nothing: three repetitions finish,
        // not 99.
        helper.Loop("hammer", 99);
        Assert.True(host.StepUntil(() => !helper.IsAnimating(), 1));
        Assert.Equal(["hammer", "hammer", "hammer"], heard);

        // Starting "leave" completes "hammer" at once, which adds the fourth entry. Destroying the
        // helper also removes the animator, and no fifth entry follows.
        helper.Play("hammer").Play("leave").Destroy();
        host.Step(2);
        Assert.Equal(4, heard.Count);
        Assert.False(animator.Exists());
    }

    Fader Watched(Fader fader)
    {
        fader.OnWillShow += _ => heard.Add("will show");
        fader.OnDidShow += _ => heard.Add("did show");
        fader.OnWillHide += _ => heard.Add("will hide");
        fader.OnDidHide += _ => heard.Add("did hide");
        return fader;
    }
}
