/*
 * Keeps the head count of one group of people in a zone and lets it stand in for a number in
 * arithmetic and comparisons. On construction each group takes an id from its PopulationPipes,
 * which finds the pipe it shares with any other group. Transfers go through MoveTo to
 * PopulationPipes.Move, which writes persons on both sides, while Add and Set change one group
 * alone. Both ways record the change through AddEvent, so assigning persons directly leaves no
 * trace in the event list.
 */
namespace vantor.game;

public enum PopulationType
{
    /// <summary>
    /// AddEvent drops changes that involve a group of this type, and two such groups in one zone
    /// may exchange people without the same-type warning.
    /// </summary>
    Unknown,
    RebelRebel,
    GovSupporter,
    NeutralSupporter,
    RebelSupporter,
    Army,
}

/// <summary>
/// One group of a zone's people, counted in whole persons. Converts to its count in sums and comparisons.
/// </summary>
public sealed class Population(PopulationPipes pipes, ZoneController zone, PopulationType type) : Serializable
{
    public readonly PopulationPipes pipes = pipes;
    /// <summary>
    /// Uses up one slot of the pipes table for good. Once the slots run out, later groups share the
    /// last id, and moves between them are refused.
    /// </summary>
    public readonly int pipeid = pipes.GenerateNextId();
    public readonly PopulationType type = type;
    public readonly ZoneController zone = zone;

    public int persons { get; set; }

    /// <summary>Moves people to the other group, or back if negative. Returns how many could not be moved.</summary>
    public float MoveTo(Population other, float amount) => pipes.Move(this, other, amount);

    public PopulationPipes.Pipe GetPipe(Population other) => pipes.GetPipe(this, other);

    public void Add(int amount)
    {
        // With 10 persons, Add(-15) trips this check, is cut to -10 and leaves 0, and the event
        // then records 10 people leaving.
        if (persons < -amount)
        {
            Log.Error("Population went negative after adding '{0}'. Reseted value back to zero.", amount);
            amount = -persons;
        }

        persons += amount;
        // A loss is recorded with its sign flipped and this group as the source. Zero takes this
        // branch too and still adds an event.
        if (amount <= 0)
            pipes.AddEvent(this, null, -amount);
        else
            pipes.AddEvent(null, this, amount);
    }

    public void Set(int amount) => Add(amount - persons);

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        // A property cannot be passed by ref, hence the local copy. Writing it back bypasses Add,
        // so loading records no event.
        int count = persons;
        context.Serialize(ref count);
        persons = count;
    }

    public override string ToString() =>
        persons switch
        {
            0 => "empty population",
            1 => "1 person",
            _ => $"{persons} persons",
        };

    /// <summary>
    /// Identity, not head count: two groups of 5 persons are not equal, although both &gt;= and
    /// &lt;= hold between them. Using == on two groups also compares references, while == with an
    /// int compares the count.
    /// </summary>
    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => base.GetHashCode();

    public static explicit operator int(Population p) => p.persons;

    public static float operator +(float x, Population p) => x + p.persons;

    public static float operator +(Population p, float x) => p.persons + x;

    public static float operator +(Population p, Population q) => p.persons + q.persons;

    public static float operator -(float x, Population p) => x - p.persons;

    public static float operator -(Population p, float x) => p.persons - x;

    public static float operator -(Population p, Population q) => p.persons - q.persons;

    public static float operator *(float x, Population p) => x * p.persons;

    public static float operator *(Population p, float x) => p.persons * x;

    public static float operator *(Population p, Population q) => p.persons * q.persons;

    public static float operator /(float x, Population p) => x / p.persons;

    public static float operator /(Population p, float x) => p.persons / x;

    /// <summary>
    /// The cast forces a float division, so 1 person over 4 gives 0.25 and not 0. An empty divisor
    /// gives infinity, or NaN if both are empty, and does not throw.
    /// </summary>
    public static float operator /(Population p, Population q) => (float)p.persons / q.persons;

    public static bool operator >(Population p, Population q) => p.persons > q.persons;

    public static bool operator >(Population p, int n) => p.persons > n;

    public static bool operator >(Population p, float x) => p.persons > x;

    public static bool operator >(int n, Population p) => n > p.persons;

    public static bool operator >(float x, Population p) => x > p.persons;

    public static bool operator <(Population p, Population q) => p.persons < q.persons;

    public static bool operator <(Population p, int n) => p.persons < n;

    public static bool operator <(Population p, float x) => p.persons < x;

    public static bool operator <(int n, Population p) => n < p.persons;

    public static bool operator <(float x, Population p) => x < p.persons;

    public static bool operator >=(Population p, Population q) => p.persons >= q.persons;

    public static bool operator >=(Population p, int n) => p.persons >= n;

    public static bool operator >=(Population p, float x) => p.persons >= x;

    public static bool operator >=(int n, Population p) => n >= p.persons;

    public static bool operator >=(float x, Population p) => x >= p.persons;

    public static bool operator <=(Population p, Population q) => p.persons <= q.persons;

    public static bool operator <=(Population p, int n) => p.persons <= n;

    public static bool operator <=(Population p, float x) => p.persons <= x;

    public static bool operator <=(int n, Population p) => n <= p.persons;

    public static bool operator <=(float x, Population p) => x <= p.persons;

    public static bool operator ==(Population p, int n) => p.persons == n;

    public static bool operator !=(Population p, int n) => p.persons != n;
}
