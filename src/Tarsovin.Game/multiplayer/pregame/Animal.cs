/*
 * Gives the pictures a player can choose as a fixed set of shared objects, which the private
 * constructor keeps anything else from extending. A player's choice travels and is stored as a
 * number: ComputeIndex turns an object into its position in the table, and FindByIdent turns a
 * position back into the object. The position is therefore the identity of an animal, and moving
 * an entry in the table would give existing settings another picture.
 */
namespace vantor.game;

/// <summary>The picture that represents a player. It is saved and sent as its index in <see cref="All"/>.</summary>
public sealed class Animal
{
    /// <summary>
    /// Static fields are initialised from top to bottom, so these must stay above the table, which
    /// would otherwise be filled with nulls. A new animal also needs an entry there, at the end, so
    /// that the existing indexes keep their meaning.
    /// </summary>
    public static readonly Animal bat = new("bat");
    public static readonly Animal beaver = new("beaver");
    public static readonly Animal cat = new("cat");
    public static readonly Animal elephant = new("elephant");
    public static readonly Animal hedgehog = new("hedgehog");
    public static readonly Animal hippo = new("hippo");
    public static readonly Animal kangaroo = new("kangaroo");
    public static readonly Animal lion = new("lion");
    public static readonly Animal lobster = new("lobster");
    public static readonly Animal meercat = new("meercat");
    public static readonly Animal panda = new("panda");
    public static readonly Animal pig = new("pig");
    public static readonly Animal rhino = new("rhino");
    public static readonly Animal seal = new("seal");
    public static readonly Animal sheep = new("sheep");
    public static readonly Animal skunk = new("skunk");
    public static readonly Animal sloth = new("sloth");
    public static readonly Animal spider = new("spider");
    public static readonly Animal tiger = new("tiger");
    public static readonly Animal unicorn = new("unicorn");
    public static readonly Animal wolf = new("wolf");
    public static readonly Animal anteater = new("anteater");
    public static readonly Animal bee = new("bee");
    public static readonly Animal goat = new("goat");
    public static readonly Animal honeyBadger = new("honeybadger");
    public static readonly Animal monkey = new("monkey");
    public static readonly Animal mouse = new("mouse");
    public static readonly Animal newt = new("newt");
    public static readonly Animal pelican = new("pelican");
    public static readonly Animal racoon = new("racoon");
    public static readonly Animal shark = new("shark");

    // csharpier-ignore
    public static readonly Animal[] All =
    [
        bat, beaver, cat, elephant, hedgehog, hippo, kangaroo, lion, lobster, meercat, panda, pig, rhino, seal,
        sheep, skunk, sloth, spider, tiger, unicorn, wolf, anteater, bee, goat, honeyBadger, monkey, mouse,
        newt, pelican, racoon, shark,
    ];

    public readonly string image;

    /// <summary>
    /// "bat" gives "PC/AnimalIcons/Multiplayer_bat".
    /// </summary>
    Animal(string name) => image = "PC/AnimalIcons/Multiplayer_" + name;

    public static Animal defaultAnimal => bat;

    /// <summary>The animal of the local player.</summary>
    public static Animal Own => FindByIdent(App.sharedSettings.multiplayerAnimal);

    /// <summary>
    /// A negative or too large index, such as 31 with 31 entries, gives the default animal.
    /// </summary>
    public static Animal FindByIdent(int ident) => All.ElementAtOrDefault(ident) ?? defaultAnimal;

    public Picture? LoadSprite() => Resources.Load<Picture>(image);

    /// <summary>
    /// For "bat" this looks for "PC/AnimalIcons/multiplayer_end_bat" and falls back to the normal
    /// picture if there is none.
    /// </summary>
    public Picture? LoadEndGameSprite() =>
        Resources.Find<Picture>(image.Replace("AnimalIcons/Multiplayer", "AnimalIcons/multiplayer_end"))
        ?? LoadSprite();

    /// <summary>Never returns -1, because the table contains every animal.</summary>
    public int ComputeIndex() => Array.IndexOf(All, this);
}
