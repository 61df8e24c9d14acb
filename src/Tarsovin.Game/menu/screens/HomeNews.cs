/*
 * Supplies fixed news cards for the home screen and handles the two buttons of the board game
 * card. MenuHome3d.LoadFlags gives a card to a MenuFlag, which takes its icon and name from it and
 * translates title and description only when the player clicks. The cards therefore hold
 * translation keys, not finished text. They are static fields that are filled from top to bottom,
 * and some are copies of an earlier card with other pictures.
 */
namespace vantor.menu;

/// <summary>
/// The icon and the news of a <see cref="MenuFlag"/>, a small button on the home screen. The texts are English
/// translation keys.
/// </summary>
public record HomeNews(MaterialIconKind image, string title, string? popupIcon, string description)
{
    public static readonly HomeNews BoardGame = new(
        MaterialIconKind.DiceMultiple,
        Locale.T("Tarsovin: The Board Game"),
        "boardgame",
        Locale.T(
            "The same hard choices, round a table. Govern a region together with your friends, one card at a time."
        )
    );
    /// <summary>
    /// With a null popupIcon, MenuFlag passes no picture name on to the pop-up.
    /// </summary>
    public static readonly HomeNews Feedback = new(
        MaterialIconKind.CommentQuote,
        Locale.T("Tarsovin"),
        null,
        Locale.T(
            "Tarsovin is fiction, but its subject is serious and we have tried to treat it with care. Tell us where we could do better."
        )
    );
    public static readonly HomeNews Morbalt = new(
        MaterialIconKind.GamepadVariant,
        Locale.T("Morbalt"),
        "morbalt",
        Locale.T("Morbalt is our other strategy game. If you like Tarsovin, take a look.")
    );
    public static readonly HomeNews Caves = new(
        MaterialIconKind.Terrain,
        Locale.T("Play the Tanks and Caves expansion"),
        "cave",
        Locale.T(
            "Introducing the Black Caves map, infamous for its imposing mountain range and riddled with underground cave networks. Also includes the Tank Commander Governor. Equip your soldiers with powerful tank upgrades."
        )
    );
    /// <summary>
    /// Keeps the title and text of Caves and changes only the two pictures. It must stay below
    /// Caves: static fields are initialised in textual order, so copying a card that is still null
    /// would throw while the class is being initialised.
    /// </summary>
    public static readonly HomeNews Tanks = Caves with { image = MaterialIconKind.Tank, popupIcon = "tank" };
    public static readonly HomeNews Dam = new(
        MaterialIconKind.Waves,
        Locale.T("Play the Azure Dam expansion"),
        "dam",
        Locale.T(
            "Introducing the Azure Dam map. Rebuild a vast dam to ensure stability in this arid region. Also includes the Development Director Governor. Deploy civilian Experts to prioritise zones for development."
        )
    );
    /// <summary>
    /// Shares its texts with Dam, so an edit there changes both cards. Like Tanks, it has to come
    /// after its source.
    /// </summary>
    public static readonly HomeNews Experts = Dam with { image = MaterialIconKind.Wrench, popupIcon = "expert" };
    public static readonly HomeNews Opium = new(
        MaterialIconKind.FlowerPoppy,
        Locale.T("Play the Opium Trail expansion"),
        "opiumfield",
        Locale.T(
            "Introducing the Opium Trail region. Locals in this secluded river valley depend upon opium farming to survive, but so do the insurgents..."
        )
    );
    public static readonly HomeNews GoldenSands = new(
        MaterialIconKind.Barrel,
        Locale.T("Play Golden Sands region now!"),
        "scenario_oilrigs",
        Locale.T(
            "Introducing the Golden Sands region. Vast riches are buried deep below the dunes. Control the oil. Control the Region."
        )
    );
    public static readonly HomeNews OfficialScenarios = new(
        MaterialIconKind.ScriptText,
        Locale.T("Official Scenarios"),
        "scenarios3",
        Locale.T(
            "Jump into the Tarsovin multiverse with a series of exciting new Official Scenarios! Tackle devious new challenges, discover new ways to play and explore bizarre worlds."
        )
    );

    public static void BoardGameGetNowClicked() => OpenNamedLink("buyboardgame");

    public static void BoardGameInfoClicked() => OpenNamedLink("boardgame");

    /// <summary>
    /// Opens a short link by name and passes on the player's language. For "boardgame" and a
    /// language identifier of "en", the query is n=boardgame&amp;l=en. Only the language is
    /// escaped, so a name must contain nothing that has a meaning in a URL.
    /// </summary>
    static void OpenNamedLink(string name)
    {
        SoundController.Click();
        string language = Utils.EscapeUrlParameters(App.sharedSettings.selectedLanguageIdentifier);
        Utils.OpenUrl($"{Addresses.ShortLinkRootURL}/named?n={name}&l={language}");
    }
}
