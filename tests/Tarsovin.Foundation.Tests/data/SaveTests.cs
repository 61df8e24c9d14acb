/*
 * Checks the binary format of saves and the JSON conversion of objects. Most tests write with a
 * SaveContext and pass it, its bytes or its file to a LoadContext, which must read the values in
 * the order in which they were written; only chapters can be chosen freely. Problems that do not
 * stop a load are checked in the log, others as exceptions. Grown and Derived are sample objects
 * whose fields cover the rules on what is stored.
 */
namespace Tarsovin.Foundation.Tests;

public class SaveTests : DataTest
{
    static SaveContext NewSave(SerializationVersion version = SerializationVersion.V39) => new(version);

    /// <summary>
    /// Each chapter takes 6 bytes, 2 for its name and 4 for the character code as an int, so a
    /// value read from the wrong chapter is noticed.
    /// </summary>
    static SaveContext ThreeChapters()
    {
        var save = NewSave();
        foreach (var name in "ABC")
        {
            save.Chapter($"{name}");
            save.Write((int)name);
        }
        return save;
    }

    [Fact]
    public void Values_of_every_type_are_saved_and_loaded()
    {
        var saved = Everything.Filled();
        // The folder does not exist yet, so writing has to create it.
        var file = new FileStreamStrategy("game.save", At("new/folder"));
        using (var save = NewSave())
        {
            save.Serialize(saved);
            save.WriteToFile(file);
        }

        var loaded = new Everything();
        using (var load = new LoadContext(file))
            load.Serialize(loaded);

        Assert.Equal(Json.ToJson(saved), Json.ToJson(loaded));
        // These are compared directly, so the test does not depend on the JSON containing them.
        Assert.Equal((saved.when, saved.span, saved.id), (loaded.when, loaded.span, loaded.id));
        Assert.Equal(["a", "b"], loaded.names.ToArray());
        Assert.Empty(errors);
    }

    [Fact]
    public void The_binary_format_of_a_save_does_not_change()
    {
        var save = NewSave();
        save.Chapter("A");
        var kind = CoreZoneType.Urban;
        save.Write(7).Write(true).Write("abc").SerializeNullable(null).SerializeEnum(ref kind);
        save.Chapter("B");
        save.Write(new Guid("00112233-4455-6677-8899-aabbccddeeff"));

        // The header has the version, 39 or 27 in hexadecimal, the number of chapters and a table
        // of them. Chapter A takes 2 + 4 + 1 + 4 + 1 + 6 = 18 bytes, or 12 in hexadecimal, which
        // is also where B starts. Numbers are stored with the lowest byte first. A change here
        // means that existing saves can no longer be read the same way.
        string header =
            "12"
            + Convert.ToHexString("VANTOR_DOVREX_SAVE"u8)
            + "27000000 02000000 0141 00000000 12000000 0142 12000000 FFFFFFFF";
        string body = "0141 07000000 01 03616263 00 05557262616E 0142 10000000 33221100554477668899AABBCCDDEEFF";
        Assert.Equal((header + body).Replace(" ", ""), Convert.ToHexString(save.ToBytes()));
    }

    [Fact]
    public void Chapters_can_be_read_in_any_order()
    {
        var load = new LoadContext(ThreeChapters().ToBytes());
        foreach (var name in "BCA")
        {
            Assert.True(load.Chapter($"{name}"));
            Assert.Equal(name, load.ReadInt());
        }
        // Jumping between chapters is logged but is not an error.
        AssertLogged("Requested to read 'B' but chronologically encountered 'A'");
        Assert.Empty(errors);
    }

    [Fact]
    public void A_missing_or_incompletely_read_chapter_is_reported_and_does_not_affect_others()
    {
        using (var load = new LoadContext(ThreeChapters()))
        {
            Assert.False(load.Chapter("Z"));
            load.Chapter("A");
            // Opening B leaves A after its name, at offset 2 of 6, and must still find the start
            // of B. Chapter C is not read, which explains the 6 bytes left in the log.
            load.Chapter("B");
            Assert.Equal('B', load.ReadInt());
        }
        AssertLogged("These chapters are available: A,B,C");
        AssertLogged("chapter: 'A', finished reading at offset 2 when 6 is expected");
        AssertLogged("There are 6 byte(s) left");
    }

    [Theory]
    [InlineData(int.MaxValue)]
    [InlineData(3)]
    [InlineData(-1)]
    public void A_count_that_is_negative_or_too_large_for_the_file_fails_the_load(int count)
    {
        var save = NewSave();
        // Two numbers follow the count, so even 3 asks for more than there is. The array must not
        // be replaced before the load has succeeded.
        save.Write(count).Write(1).Write(2);
        int[] numbers = [];
        var failure = Record.Exception(() => new LoadContext(save).Serialize(ref numbers));
        Assert.True(failure is EndOfStreamException or InvalidDataException);
        Assert.Empty(numbers);
    }

    [Fact]
    public void Loading_appends_to_lists_and_ignores_unknown_enum_names()
    {
        var save = NewSave();
        // The case of enum names is ignored, so remote is valid, while Suburban leaves the
        // variable at its previous value.
        save.Write(new List<float> { 3 }).Write("Suburban").Write("remote");
        var load = new LoadContext(save);
        var (list, kind) = (new List<float> { 1, 2 }, CoreZoneType.Urban);

        load.Serialize(list).SerializeEnum(ref kind);
        Assert.Equal([1, 2, 3], list);
        Assert.Equal(CoreZoneType.Urban, kind);
        AssertLogged("Cannot parse enum value 'Suburban'");

        // Writing on a loading context is only logged and does not move the reading position; the
        // next enum is still found.
        load.Write(5).SerializeEnum(ref kind);
        Assert.Equal(CoreZoneType.Remote, kind);
        AssertLogged("Can't write on a loading context");
    }

    [Fact]
    public void An_old_save_contains_an_object_field_by_field_without_its_texts_and_newer_fields()
    {
        var save = NewSave(SerializationVersion.V38);
        // The save has only the values for first and last. Reading added, which came with V39, or
        // the text note would consume the bytes of last.
        save.Write(4).Write(true);
        var record = new Grown();
        new LoadContext(save).Serialize(typeof(Grown), record);
        Assert.Equal((4, 9f, true), (record.first, record.added, record.last));
    }

    [Fact]
    public void An_animation_resumes_after_the_same_number_of_seconds_whatever_its_length()
    {
        // Half of 4 seconds is 2 seconds, and 2 of 8 seconds is 0.25. The additional state idle
        // shows that the state is found by name and not by position.
        var (saved, loaded) = (new Animator().State("walk", 4), new Animator().State("idle", 1).State("walk", 8));
        saved.Play("walk", 0.5f);
        var save = NewSave();
        save.Serialize(saved);
        new LoadContext(save).Serialize(loaded);
        Assert.Equal(("walk", 0.25f), (loaded.Current?.Name, loaded.NormalizedTime));
    }

    [Fact]
    public void Json_contains_an_objects_own_data_in_order_but_no_references()
    {
        // Inherited fields come first, enums are numbers, and infinite or undefined floats are
        // texts. The fields link, table, constant and scratch of Derived are missing, while the
        // private field secret is included.
        const string Text =
            """{"first":0,"added":9,"note":"skipped","last":false,"kind":2,"limit":"-Infinity","odd":"NaN","at":{"x":1,"y":2},"options":[{"title":"é","description":"","outcome":""}],"maybe":null,"secret":5}""";
        var record = new Derived
        {
            limit = float.NegativeInfinity,
            odd = float.NaN,
            options = [new() { title = "é" }],
        };
        Assert.Equal(Text, Json.ToJson(record));
        Assert.Equal(Text, Json.ToJson(Json.FromJson<Derived>(Text)));
    }

    [Fact]
    public void Json_overwrites_only_fields_that_it_contains_and_that_have_the_right_type()
    {
        var record = new Derived { first = 3, maybe = "here" };
        // The number 1e20 does not fit an int, so first keeps 3, but the text "2.5" is accepted
        // for a float. A null changes maybe and not note. The missing x keeps its 1, and a null in
        // the list becomes a default object. Zero characters at the end, as decrypted settings
        // have them, are ignored.
        Json.FromJsonOverwrite(
            """{"unknown":1,"first":1e20,"added":"2.5","note":null,"maybe":null,"secret":6,"at":{"y":7},"options":[null]}"""
                + "\0\0",
            record
        );
        Assert.Equal(
            (3, 2.5f, "skipped", null, 6, new Vector2(1, 7)),
            (record.first, record.added, record.note, record.maybe, record.Secret, record.at)
        );
        Assert.Equal("", Assert.Single(record.options).title);
    }

    class Grown
    {
        public int first = 0;

        /// <summary>
        /// Saves before V39 do not have this field, so loading them keeps the 9.
        /// </summary>
        [SerializeVersion(SerializationVersion.V39)]
        public float added = 9;
        public string note = "skipped";
        public bool last = false;
    }

    sealed class Derived : Grown
    {
        public CoreZoneType kind = CoreZoneType.Remote;
        public float limit;
        public float odd;
        public Vector2 at = new(1, 2);
        public List<LuaDecisionOption> options = [];
        public string? maybe;
        public Grown link = new();
        public Dictionary<int, int> table = [];
        public readonly int constant = 1;

        [NonSerialized]
        public int scratch = 1;

        /// <summary>
        /// The attribute includes this private field in the JSON.
        /// </summary>
        [Saved]
        int secret = 5;

        public int Secret => secret;
    }
}
