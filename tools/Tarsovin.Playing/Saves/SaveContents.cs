namespace Tarsovin.Playing;

/// <summary>One value of a save, with the object that it belongs to and its position in that object's record.</summary>
public readonly record struct SavedValue(string Chapter, Serializable Owner, int Place, object Value);

/// <summary>
/// Every value that a save of the game would contain, except for the open decisions that a loaded game asks again.
/// Creating this object does not change the game.
/// </summary>
public sealed class SaveContents : SaveContext
{
    Serializable owner;
    int place;

    public SaveContents(WorldController world)
        : base((SerializationVersion)Constants.DovrexVersion)
    {
        owner = world;
        Serialize(world.launchdata).Serialize(world);
        Complete();
        RemoveDecisionsThatAreAskedAgain(world.gameDecisions);
    }

    public List<SavedValue> Values { get; } = [];

    public override Context Serialize(Serializable v)
    {
        var outer = (owner, place);
        owner = v;
        place = 0;
        base.Serialize(v);
        (owner, place) = outer;
        return this;
    }

    // A load adds to a set that may have members already, so the order of a set is not kept.
    public override Context Serialize(Set<string> v) => Note(string.Join(' ', v.Order(StringComparer.Ordinal)));

    public override Context Serialize(ref byte v) => Note(v);

    public override Context Serialize(ref short v) => Note(v);

    public override Context Serialize(ref int v) => Note(v);

    public override Context Serialize(ref long v) => Note(v);

    public override Context Serialize(ref ulong v) => Note(v);

    public override Context Serialize(ref float v) => Note(v);

    public override Context Serialize(ref string v) => Note(v);

    public override Context Serialize(ref bool v) => Note(v);

    public override Context Serialize(ref byte[] v) => Note(Convert.ToHexString(v));

    public override int SerializeCount(int count, int bytesEach = 1)
    {
        Note(count);
        return count;
    }

    // The decisions' chapter ends with the open ones: their count, then an ident, a zone and a turn for each. The
    // removed ones would shift the places of the others, so these have none.
    void RemoveDecisionsThatAreAskedAgain(BaseGameDecisions decisions)
    {
        int first = Values.FindLastIndex(value => value.Owner == decisions) - 3 * decisions.engaged.Count;
        var open = Values.GetRange(first + 1, 3 * decisions.engaged.Count).Chunk(3);
        Values.RemoveRange(first, 1 + 3 * decisions.engaged.Count);
        Values.InsertRange(
            first,
            from engagement in open.Zip(decisions.engaged)
            where !engagement.Second.decision.meta.do_not_serialize
            from value in engagement.First
            select value with
            {
                Place = -1,
            }
        );
    }

    Context Note(object value)
    {
        Values.Add(new(chapters.LastOrDefault()?.name ?? "", owner, place++, value));
        return this;
    }
}
