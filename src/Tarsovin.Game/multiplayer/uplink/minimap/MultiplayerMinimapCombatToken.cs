namespace vantor.ui;

/// <summary>Belongs to a token on the uplink map, and draws arrows to the soldiers that it supports.</summary>
public class MultiplayerMinimapCombatToken(Node arrowParent) : Component
{
    public const string MainTemplate = "PC/prefabs/handles/SupportArrowMultiplayerMinimap";
    public const string GradientTemplate = "PC/prefabs/handles/SupportArrowMultiplayerMinimapGradient";

    public readonly Dictionary<MultiplayerMinimapCombatToken, ArrowPair> arrowsByTarget = [];

    readonly HashSet<MultiplayerMinimapCombatToken> updatedTargets = [];

    public void DrawSupportArrowTo(MultiplayerMinimapCombatToken other, Color arrowColor)
    {
        // A zone keeps its soldiers' strength when they leave, so there may be no soldier for the arrow to start from.
        if (!Node.Active)
            return;
        updatedTargets.Add(other);
        GetArrow(other).mainArrow.Color = arrowColor;
    }

    /// <summary>Removes the arrows that have not been updated since the last call.</summary>
    public void HideStaleArrows()
    {
        foreach (var (target, pair) in arrowsByTarget)
        {
            if (updatedTargets.Contains(target))
                continue;
            pair.mainArrow.Inactive().Destroy();
            pair.gradientArrow.Inactive().Destroy();
            arrowsByTarget.Remove(target);
        }
        updatedTargets.Clear();
    }

    public void HideArrows()
    {
        updatedTargets.Clear();
        HideStaleArrows();
    }

    public void SetAlpha(float alpha) => Need<Widget>().Opacity = alpha;

    protected override void LateFrame()
    {
        foreach (var (target, pair) in arrowsByTarget)
        {
            Aim(pair.mainArrow, target);
            Aim(pair.gradientArrow, target);
        }
    }

    ArrowPair GetArrow(MultiplayerMinimapCombatToken target)
    {
        if (!arrowsByTarget.TryGetValue(target, out var pair))
            arrowsByTarget[target] = pair = new(NewArrow(MainTemplate), NewArrow(GradientTemplate));
        foreach (var arrow in (UIArrow[])[pair.mainArrow, pair.gradientArrow])
            arrow.Need<AnimatedLine>().InitWithPosition(Node.WorldPosition.XY(), target.Node.WorldPosition.XY());
        return pair;
    }

    UIArrow NewArrow(string template) => Templates.Require<UIArrow>(template, arrowParent);

    void Aim(UIArrow arrow, MultiplayerMinimapCombatToken target)
    {
        arrow.WorldPosition = Node.WorldPosition;
        arrow.PointAt(target.Node.WorldPosition);
    }

    public sealed record ArrowPair(UIArrow mainArrow, UIArrow gradientArrow);
}
