namespace vantor.game;

/// <summary>The speeds of the fades that zones, their models and the water share.</summary>
static class ZoneLooks
{
    public const float ScannerSpeed = 0.75f;

    /// <summary>For the bars over a zone in which the dragged token may not be dropped.</summary>
    public const float BarsSpeed = 12;

    /// <summary>Fades from colour to grey in two seconds.</summary>
    public static Interpolator<float> GreyFader(float least = 0) => new(least, 1, 0.5f);

    /// <summary>A stopped pulse, which takes a second from dark to dark.</summary>
    public static Interpolator<float> SelectionPulse(float brightest)
    {
        var pulse = new Interpolator<float>(0, brightest, 2, EasingMode.Wave, bounce: true);
        pulse.Stop(-1);
        return pulse;
    }

    /// <summary>Can be called every frame. Does nothing if the fader already goes in that direction.</summary>
    public static void Fade(this Interpolator<float> fader, bool show)
    {
        if (show && fader.dir != 1)
            fader.FadeIn();
        else if (!show && fader.dir != -1)
            fader.FadeOut();
    }

    public static void Step(this ShaderEffect effect) =>
        effect.Update(Simulator.deltaTime, Simulator.deltaTimeWithoutPause);
}
