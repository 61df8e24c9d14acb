namespace vantor.engine;

/// <summary>Reorders sibling widgets for right-to-left languages, each time it is shown.</summary>
public class RightToLeftSwap : Component
{
    public Node[] swapObjects = [];

    /// <summary>The position among its siblings that each of the objects takes.</summary>
    public int[] rtlOrder = [];
    public Widget? group;
    public bool swapToRightAnchor;

    int[] originalOrder = [];

    /// <summary>For a row of two, which change places.</summary>
    public static RightToLeftSwap Of(Node first, Node second) =>
        new() { swapObjects = [first, second], rtlOrder = [1, 0] };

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
