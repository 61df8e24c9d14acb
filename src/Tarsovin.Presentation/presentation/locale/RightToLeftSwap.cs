namespace vantor.engine;

/// <summary>
/// Reorders sibling widgets in right-to-left languages, each time it is shown. It is only needed in a widget that is
/// <see cref="Widget.IsLeftToRight"/>, because all others are mirrored.
/// </summary>
public class RightToLeftSwap : Component
{
    public Node[] swapObjects = [];

    /// <summary>The position among its siblings that each of the objects takes in these languages.</summary>
    public int[] rtlOrder = [];
    public Widget? group;

    /// <summary>Whether <see cref="group"/> is then aligned to the right.</summary>
    public bool swapToRightAnchor;

    int[] originalOrder = [];

    public void SwapPositions()
    {
        bool rightToLeft = Locale.CurrentLanguage.rightToLeft;
        if (Node.IsLive)
            foreach (var (node, position) in swapObjects.Zip(rightToLeft ? rtlOrder : originalOrder))
                node.SiblingIndex = position;
        if (swapToRightAnchor)
            group?.Alignment = rightToLeft ? Anchor.TopRight : Anchor.TopLeft;
    }

    protected override void WhenCreated() => originalOrder = swapObjects.Map(node => node.SiblingIndex);

    protected override void WhenEnabled() => SwapPositions();
}
