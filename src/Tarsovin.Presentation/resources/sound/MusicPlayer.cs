namespace vantor.engine;

/// <summary>A member of the band: a voice, its register, its level and where it sits from left (-1) to right.</summary>
/// <param name="Ring">The seconds that a struck note sounds. With none the player blows, for as long as is written.</param>
sealed record MusicPlayer(string Voice, int Octave, float Ring, float Level, float Pan)
{
    public static readonly Dictionary<string, MusicPlayer> ByName = new()
    {
        ["lute"] = new("string", Octave: 1, Ring: 2.6f, Level: 1, Pan: -0.25f) { Damps = 2 },
        ["harp"] = new("string", Octave: 0, Ring: 3.2f, Level: 0.48f, Pan: 0.4f) { Damps = 1 },
        ["flute"] = new("flute", Octave: 1, Ring: 0, Level: 0.3f, Pan: 0.2f),
        ["chime"] = new("bell", Octave: 2, Ring: 3, Level: 0.16f, Pan: -0.5f),
        ["drum"] = new("drum", Octave: -1, Ring: 0.8f, Level: 0.7f, Pan: 0),
        ["rim"] = new("drum", Octave: 1, Ring: 0.13f, Level: 0.3f, Pan: 0.15f),
    };

    /// <summary>A note is stopped by the next one that lies so many steps of the scale from it, or fewer.</summary>
    public int Damps { get; init; }

    public Note NoteFor(float hertz, float writtenSeconds)
    {
        hertz *= MathF.Pow(2, Octave);
        return Ring > 0 ? new(hertz, hertz, Ring) : new(hertz, hertz, writtenSeconds + 0.3f) { Rise = 0.12f };
    }

    public bool Stops(int ringing, int next) => Math.Abs(ringing - next) <= Damps;
}
