namespace vantor.game;

// These methods create holes in the cloak for their targets and point the arrow at them. A target is a widget or a
// zone.
public partial class TutorialPopup
{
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

    public TutorialPopup SplitEncase(Node first, Node second, Node? target, float margin = 0)
    {
        tutorial.cloak.Encase(first, second);
        arrow.PointAt(target, margin);
        return this;
    }

    /// <summary>Creates one hole around both targets.</summary>
    public TutorialPopup EncaseFully(
        Node first,
        Node second,
        Node? target,
        bool blockClickEvents = false,
        float margin = 0
    )
    {
        tutorial.cloak.EncaseFully(first, second, blockClickEvents);
        arrow.PointAt(target, margin);
        return this;
    }
}
