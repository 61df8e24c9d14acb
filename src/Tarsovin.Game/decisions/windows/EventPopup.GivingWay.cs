namespace vantor.ui;

// An order that the player began before they could see the card is finished first.
public partial class EventPopup
{
    readonly Box card;

    /// <summary>When the present card began to show.</summary>
    float shownAt;

    /// <summary>The same, unless the card followed another, whose buttons the player was using.</summary>
    float buttonsShownAt;

    /// <summary>The card is out of sight until the order is given.</summary>
    bool isAside;

    /// <summary>
    /// Whether what can be dragged has to wait for a pop-up to be read, which then shows itself. One that has not been
    /// up long enough to be seen makes way instead, and in a match every one does.
    /// </summary>
    public bool RefusesDrags()
    {
        bool isSeen = isUp && Node.IsLive && Input.HeldSince - shownAt >= AnswerButton.DelaySeconds;
        if (isSeen && !GlobalState.LimitedInteraction.Available())
        {
            pulse = 1;
            return true;
        }
        isAside = isUp;
        return false;
    }

    void GiveWay()
    {
        if (isAside && !GlobalState.AreHandsFull)
        {
            isAside = false;
            shownAt = buttonsShownAt = Time.Real;
        }
        popup.Opacity = Maths.MoveTowards(popup.Opacity, isAside ? 0 : 1, Time.UnscaledDelta * fader.showSpeed);
        card.CatchesPointer = isUp && HasStoodSince(shownAt) ? null : false;
        // By touch taps rest as a card goes, so a press on its buttons can only be a drag.
        popup.BlocksPointer = !isAside && HasStoodSince(buttonsShownAt) && (isUp || !FrontEnd.IsTouch);
    }

    static bool HasStoodSince(float time) => Time.Real - time >= AnswerButton.DelaySeconds;
}
