namespace vantor.engine;

/// <summary>
/// A note for the synthesiser. Its pitch glides between two frequencies in hertz. Struck voices only play the first.
/// </summary>
readonly record struct Note(float From, float To, float Seconds)
{
    /// <summary>The duration of the fade-in. If it is 0, the note fades out from the start.</summary>
    public float AttackSeconds { get; init; }

    /// <summary>The frequency at which the volume oscillates, as for a rotor.</summary>
    public float TremoloHertz { get; init; }

    /// <summary>
    /// The Q factor of the filter for noise: below 1, it sounds like rushing air, and above 10, like a whistle.
    /// </summary>
    public float Q { get; init; }

    public float HertzAt(float time) => From == To ? From : From * MathF.Pow(To / From, time / Seconds);
}
