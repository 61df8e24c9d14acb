namespace vantor.game;

// The cloak dims the screen. These methods create holes in it around widgets or zones, and point the arrow at one.
public partial class TutorialPopup
{
    /// <summary>Closes all holes, and hides the arrow.</summary>
    public TutorialPopup Fill()
    {
        tutorial.cloak.Fill();
        arrow.PointAt(null);
        return this;
    }

    public TutorialPopup Encase(
        Node subject,
        bool blockClickEvents = false,
        float[]? margins = null,
        bool showArrow = true
    )
    {
        tutorial.cloak.SetPadding(margins);
        tutorial.cloak.Encase(subject, blockClickEvents);
        if (showArrow)
            arrow.PointAt(subject);
        return this;
    }

    /// <summary>Creates two holes. The arrow points at the first.</summary>
    public TutorialPopup Encase(Node first, Node second, float[]? margins = null)
    {
        tutorial.cloak.SetPadding(margins);
        return SplitEncase(first, second, first);
    }

    /// <summary>Creates two holes.</summary>
    public TutorialPopup SplitEncase(Node first, Node second, Node? arrowTarget)
    {
        tutorial.cloak.Encase(first, second);
        arrow.PointAt(arrowTarget);
        return this;
    }

    /// <summary>Creates one hole around both.</summary>
    public TutorialPopup EncaseFully(Node first, Node second, Node? arrowTarget, bool blockClickEvents = false)
    {
        tutorial.cloak.EncaseFully(first, second, blockClickEvents);
        arrow.PointAt(arrowTarget);
        return this;
    }
}
