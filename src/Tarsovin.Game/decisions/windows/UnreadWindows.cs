/*
 * Writes the unread pop-ups and then the shown decision into an optional chapter, and on loading
 * reads them back in that order and reopens them through the windows' own Show methods. The values
 * carry no names, so each Read method must consume exactly what its Write method wrote, in the
 * same sequence. A change to one side needs the same change to the other.
 */
namespace vantor.ui;

/// <summary>
/// Keeps the messages that the player had not read when the game was saved, and shows them again when it is loaded.
/// </summary>
public static class UnreadWindows
{
    const string UnreadChapter = "UnreadWindows";

    /// <summary>Comes after the decisions, because it opens the one that was open. Older saves do not have it.</summary>
    public static void Serialize(Context context, GameView view)
    {
        bool isNeeded = view.eventPopup.Unread.Any() || view.decisionWindow.Shown != null;
        // With no unread pop-up and no shown decision there is nothing to store, and the method
        // ends here when the chapter is absent.
        if (!context.OptionalChapter(UnreadChapter, isNeeded))
            return;
        if (context.phase == Phase.Saving)
        {
            WritePopups(context, [.. view.eventPopup.Unread]);
            WriteDecision(context, view.decisionWindow);
        }
        else
        {
            ReadPopups(context, view);
            ReadDecision(context, view);
        }
    }

    /// <summary>
    /// The count comes first, so that ReadPopups knows how many groups of five values follow. The
    /// pointed-at position and the extras are not written.
    /// </summary>
    static void WritePopups(Context context, List<EventPopup.Bundle> popups)
    {
        context.SerializeCount(popups.Count);
        foreach (var popup in popups)
        {
            context.Write(popup.title);
            context.Write(popup.body);
            context.Write(popup.image);
            context.Write(popup.zone?.ident ?? Token.NoZoneIdent);
            context.Write(popup.allowinteraction);
        }
    }

    /// <summary>
    /// The zone overload of Show takes the arrow's target from the zone's position. With default
    /// extras, a restored card has no initiative button and keeps its saved texts instead of
    /// translating them.
    /// </summary>
    static void ReadPopups(Context context, GameView view)
    {
        for (int left = context.SerializeCount(0); left > 0; left--)
        {
            // C# evaluates tuple elements and arguments from left to right, which keeps these
            // reads in the written order. The bool is read last, inside the call to Show.
            var (title, body, image) = (context.ReadString(), context.ReadString(), context.ReadString());
            var zone = view.world.FindZone(context.ReadString());
            view.eventPopup.Show(title, body, image, zone, allowinteraction: context.ReadBool());
        }
    }

    static void WriteDecision(Context context, DecisionWindow window)
    {
        // The ident is written even when no decision is shown, because ReadDecision uses it to
        // tell whether more values follow.
        context.Write(window.Shown?.decision.ident ?? "");
        if (window.Shown is not { } shown)
            return;
        context.Write(shown.zone?.ident ?? Token.NoZoneIdent);
        context.Write(shown.title);
        context.Write(shown.description);
        context.Write(shown.image);
        // A count of 0 means that no results were on show, so loading brings back the question
        // itself.
        context.SerializeCount(window.outcomes.Count);
        foreach (var box in window.outcomes)
        {
            context.Write(box.result.ident);
            context.Write(box.result.title);
            context.Write(box.result.body);
            context.Write(box.result.cornerImage ?? "");
        }
    }

    static void ReadDecision(Context context, GameView view)
    {
        string ident = context.ReadString();
        if (ident == "")
            return;
        var zone = view.world.FindZone(context.ReadString());
        var (title, description, image) = (context.ReadString(), context.ReadString(), context.ReadString());
        var results = new List<BaseGameDecisions.DecisionResult>();
        for (int left = context.SerializeCount(0); left > 0; left--)
            results.Add(new(context.ReadString(), context.ReadString(), context.ReadString(), context.ReadString()));

        // Everything has been read by now, so a decision that can't be found leaves no values
        // behind. With results, the answered decision is rebuilt with its saved texts. Otherwise
        // the question reopens only if an engaged decision matches both ident and zone, and if
        // none does, nothing opens.
        var decisions = view.world.gameDecisions;
        if (results.Count > 0 && decisions.Find(ident) is { } answered)
            view.decisionWindow.ShowResults(
                new(answered, zone)
                {
                    title = title,
                    description = description,
                    image = image,
                },
                results
            );
        else if (decisions.engaged.Find(open => open.decision.ident == ident && open.zone == zone) is { } question)
            view.decisionWindow.ShowDecision(question);
    }
}
