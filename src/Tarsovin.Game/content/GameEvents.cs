namespace vantor.game;

/// <summary>
/// Every built-in event, and the shorthands that they share. The scripts lie in the folders by theme.
/// </summary>
public partial class GameEvents(WorldController worldcontroller) : BaseGameEvents(worldcontroller)
{
    /// <summary>What a one-shot timer of the world holds while nothing is due.</summary>
    const int NothingDue = int.MaxValue;

    public override void LoadEvents(Scenario? scenario)
    {
        AutomagicallyRegisterEvents(Catalogue);
        LoadScenarioEvents(scenario);
    }

    bool IsWinning => global.peace_or_control_victory;
    bool IsRural => here.core_zone_type == CoreZoneType.Rural;
    bool IsUrban => here.core_zone_type == CoreZoneType.Urban;
    bool IsRemote => here.core_zone_type == CoreZoneType.Remote;

    /// <summary>A roll that lets a story through more often the less the war is giving the player to do.</summary>
    bool HasRoomForAStory() => Utils.Chance(global.narrative_lack_of_activity_chance);

    /// <summary>Shows a pop-up that points nowhere, from English texts that are both given the arguments.</summary>
    void Tell(string title, string body, string icon, params object[] args) => TellAt(null, title, body, icon, args);

    /// <summary>As <see cref="Tell"/>, pointing at the context zone if there is one.</summary>
    void TellHere(string title, string body, string icon, params object[] args) =>
        TellAt(zone, title, body, icon, args);

    void TellAt(ZoneController? place, string title, string body, string icon, params object[] args) =>
        ShowDialog(EventTitle(title, args), EventDescription(body, args), icon, place);

    /// <summary>The translated name of an initiative, or its ident where this game's sheet lacks it.</summary>
    string NameOfInitiative(string ident) => Locale.Text(techs.Find(ident)?.name ?? ident);

    /// <summary>Puts a translated headline on the ticker.</summary>
    void Headline(string text, NewsEntry.Priority priority) => world.gameView.AddNews(new NewsEntry(text, priority));

    /// <summary>Pulls the region towards the government, and as far away from the insurgents.</summary>
    void ShiftRegionSupport(float amount)
    {
        global.gov_perception_max += amount;
        global.hostile_perception_max -= amount;
    }
}
