namespace vantor.game;

// The functions that event scripts call.
public abstract partial class BaseGameEvents
{
    public const int AllTips = 0;
    public const int RecommendedTips = 1;

    public string EventTitle(string str, params object[] parameters) => Text(str, parameters);

    public string EventDescription(string str, params object[] parameters) => Text(str, parameters);

    /// <summary>
    /// Shows the event's pop-up. Tips are not shown in matches and scenarios, and only once if the player has disabled
    /// them.
    /// </summary>
    /// <param name="title">The translated headline.</param>
    /// <param name="body">The translated body.</param>
    /// <param name="translate">Returns both texts again, in case the language has changed.</param>
    public void ShowDialog(
        string title,
        string body,
        string image,
        ZoneController? zone = null,
        bool allowInteraction = true,
        Func<(string, string)>? translate = null
    )
    {
        headline = title;
        if (current != null && current.meta.tag != Tag.None && !ShouldShowTip(current))
            return;
        var extras = current == null ? default : new EventPopup.Extras(InitiativeAdvisedBy(current.ident), translate);
        world.gameView.eventPopup.Show(title, body, image, zone, allowInteraction, extras: extras);
    }

    /// <summary>The initiative that an event recommends. The event's pop-up gets a button that shows it.</summary>
    protected virtual Tech? InitiativeAdvisedBy(string ident) => null;

    public bool EventFired(string ident)
    {
        if (lookup.TryGetValue(ident, out var bundle))
            return bundle.numfired > 0;
        Log.Info("Could not determine if event '{0}' fired. It does not exist.", ident);
        return false;
    }

    public int EventCount(string ident)
    {
        if (lookup.TryGetValue(ident, out var bundle))
            return bundle.numfired;
        Log.Info("Could not determine how many times event '{0}' fired. It does not exist.", ident);
        return 0;
    }

    /// <summary>
    /// Sets a zone and an object for the outcome of the running event. Both stay set after the event has fired.
    /// </summary>
    public void UseContext(ZoneController? applicableZone, object? context = null)
    {
        gameEvent.zone = applicableZone;
        gameEvent.context = context;
    }

    // Returns whether to show a tip. Outside matches and scenarios, even one that the player's setting hides is shown
    // once per installation, which is recorded here.
    bool ShouldShowTip(Bundle tip)
    {
        if (world.launchdata.isMultiplayer || world.launchdata.isScenario)
            return false;

        var settings = App.sharedSettings;
        if (settings.tipTier == AllTips || (settings.tipTier == RecommendedTips && tip.meta.tag == Tag.AdvancedTip))
            return true;
        if (settings.eventTipFiredOnce.Contains(tip.ident))
            return false;

        Log.Info("Tip for game event '{0}' will only be shown once, right now.", tip.ident);
        settings.eventTipFiredOnce.Add(tip.ident);
        settings.Save();
        return true;
    }
}
