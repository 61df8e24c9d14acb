namespace vantor.ui;

// While the player drags something, such as a soldier, the card is hidden so that it does not cover the target.
public partial class EventPopup
{
    readonly Box card;

    /// <summary>When the current card appeared, or reappeared after a drag.</summary>
    float shownAt;

    /// <summary>
    /// Like <see cref="shownAt"/>, but not reset if the card replaces another one, because the player is already using
    /// the buttons.
    /// </summary>
    float buttonsShownAt;

    /// <summary>Whether the card is hidden until the player has ended a drag.</summary>
    bool isHiddenByDrag;

    /// <summary>
    /// Whether the player saw the card before a drag hid it. Its buttons then work as soon as it returns.
    /// </summary>
    bool wasSeen;

    int refusalNotice;

    // Only the card's own buttons ignore early taps. The map must stay usable.
    protected override bool IgnoresEarlyTaps => false;

    /// <summary>
    /// Whether the player may have pressed a speed key before noticing the card. The key then still works.
    /// </summary>
    public bool HasJustAppeared => isUp && !IsLongEnoughSince(shownAt);

    /// <summary>If a pop-up is open, hides it until the drag that is beginning has ended.</summary>
    public void HideForDrag()
    {
        isHiddenByDrag = isUp;
        wasSeen |= isUp && Node.IsLive && Input.HeldSince - shownAt >= AnswerButton.DelaySeconds;
    }

    /// <summary>If a pop-up is open, tells the player to close it first. The text stays until that is done.</summary>
    public void AskToClose()
    {
        if (!isUp || !Node.IsLive)
            return;
        pulse = 1;
        gameView.infoBox.Show(ref refusalNotice, "", Locale.Text("Close this message first."));
        gameView.infoBox.ShowAgain(refusalNotice);
    }

    void UpdateVisibility()
    {
        if (isHiddenByDrag && !GlobalState.IsDragging)
        {
            // A card that is no longer needed closes without reappearing.
            isHiddenByDrag = currentBundle is { } hidden && !IsNeeded(hidden);
            if (isHiddenByDrag)
                Close();
            else
                PlaceCard();
            shownAt = Time.Real;
            if (!wasSeen)
                buttonsShownAt = shownAt;
        }
        popup.Opacity = Maths.MoveTowards(popup.Opacity, isHiddenByDrag ? 0 : 1, Time.UnscaledDelta * fader.showSpeed);
        // The card's background lets clicks through while it closes, and just after it appears, when they were meant
        // for what is behind it.
        card.CatchesPointer = isUp && IsLongEnoughSince(shownAt) ? null : false;
        popup.ReceivesPointer = !isHiddenByDrag && IsLongEnoughSince(buttonsShownAt);
    }

    static bool IsLongEnoughSince(float time) => Time.Real - time >= AnswerButton.DelaySeconds;
}
