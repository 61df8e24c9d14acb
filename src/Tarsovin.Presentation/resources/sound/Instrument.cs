namespace vantor.engine;

/// <summary>
/// An instrument. <c>Voice</c> is the name of its synthesiser, and <c>Pan</c> its position from -1 for left to 1 for
/// right.
/// </summary>
/// <param name="DecaySeconds">
/// How long a struck note sounds, in seconds. 0 for a wind instrument, whose notes sound 0.3 seconds longer than they
/// are written.
/// </param>
sealed record Instrument(string Voice, int OctaveShift, float DecaySeconds, float Level, float Pan)
{
    public static readonly Dictionary<string, Instrument> ByName = new()
    {
        ["lute"] = new("string", OctaveShift: 1, DecaySeconds: 2.6f, Level: 1, Pan: -0.25f) { DampedDegrees = 2 },
        ["harp"] = new("string", OctaveShift: 0, DecaySeconds: 3.2f, Level: 0.48f, Pan: 0.4f) { DampedDegrees = 1 },
        ["flute"] = new("flute", OctaveShift: 1, DecaySeconds: 0, Level: 0.3f, Pan: 0.2f),
        ["chime"] = new("bell", OctaveShift: 2, DecaySeconds: 3, Level: 0.16f, Pan: -0.5f),
        ["drum"] = new("drum", OctaveShift: -1, DecaySeconds: 0.8f, Level: 0.7f, Pan: 0),
        ["rim"] = new("drum", OctaveShift: 1, DecaySeconds: 0.13f, Level: 0.3f, Pan: 0.15f),
    };

    /// <summary>A new note stops all notes that are at most this many degrees of the scale away from it.</summary>
    public int DampedDegrees { get; init; }

    public Note NoteFor(float hertz, float writtenSeconds)
    {
        hertz *= MathF.Pow(2, OctaveShift);
        return DecaySeconds > 0
            ? new(hertz, hertz, DecaySeconds)
            : new(hertz, hertz, writtenSeconds + 0.3f) { AttackSeconds = 0.12f };
    }

    public bool Damps(int sounding, int next) => Math.Abs(sounding - next) <= DampedDegrees;
}
