namespace vantor.game;

/// <summary>All built-in events, and the methods that they share. The scripts are in the folders by theme.</summary>
public partial class GameEvents(WorldController worldcontroller) : BaseGameEvents(worldcontroller)
{
    /// <summary>The turn of a delayed effect, such as the end of a surge, while none is planned.</summary>
    const int NothingDue = int.MaxValue;

    public override void LoadEvents(Scenario? scenario)
    {
        AutomagicallyRegisterEvents(Catalogue);
        LoadScenarioEvents(scenario);
    }

    bool IsWarOver => global.peace_or_control_victory;
    bool IsRural => here.core_zone_type == CoreZoneType.Rural;
    bool IsUrban => here.core_zone_type == CoreZoneType.Urban;
    bool IsRemote => here.core_zone_type == CoreZoneType.Remote;

    /// <summary>
    /// A random result. The less the war gives the player to do, the more likely it is true. At the start of a game, it
    /// is always false.
    /// </summary>
    bool RollForStory() => Utils.Chance(global.narrative_lack_of_activity_chance);

    /// <summary>
    /// Shows a pop-up that does not point at a zone. Both texts are English, and the arguments are inserted in both.
    /// </summary>
    void Tell(string title, string body, string icon, params object[] args) => TellAt(null, title, body, icon, args);

    /// <summary>Like <see cref="Tell"/>, but points at the current zone if there is one.</summary>
    void TellHere(string title, string body, string icon, params object[] args) =>
        TellAt(zone, title, body, icon, args);

    void TellAt(ZoneController? place, string title, string body, string icon, params object[] args)
    {
        var context = zone;
        var (headline, text) = Translate();
        ShowDialog(headline, text, icon, place, translate: Translate);

        (string, string) Translate()
        {
            SetZoneContext(context);
            return (EventTitle(title, args), EventDescription(body, args));
        }
    }

    /// <summary>The translated name of an initiative, or its ident if this game does not have it.</summary>
    string NameOfInitiative(string ident) => Locale.Text(techs.Find(ident)?.name ?? ident);

    /// <summary>Shows a headline in the news ticker. The text must be translated already.</summary>
    void Headline(string text, NewsEntry.Priority priority) => world.gameView.AddNews(new NewsEntry(text, priority));

    /// <summary>
    /// Makes the region's people favour the government, and turns them away from the insurgents by the same amount.
    /// </summary>
    void ShiftRegionSupport(float amount)
    {
        global.gov_perception_max += amount;
        global.hostile_perception_max -= amount;
    }
}
