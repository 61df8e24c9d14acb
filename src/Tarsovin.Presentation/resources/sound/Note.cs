namespace vantor.engine;

/// <summary>What a voice is asked to play. The pitch glides between two frequencies, in hertz.</summary>
readonly record struct Note(float From, float To, float Seconds)
{
    /// <summary>The seconds in which it swells. With none the note is struck, and dies away.</summary>
    public float Rise { get; init; }

    /// <summary>Beats a second in its level, as of a rotor.</summary>
    public float Flutter { get; init; }

    /// <summary>How closely noise keeps to the pitch: under 1 a rush, above 10 a whistle.</summary>
    public float Narrowness { get; init; }

    public float HertzAt(float time) => From == To ? From : From * MathF.Pow(To / From, time / Seconds);
}
