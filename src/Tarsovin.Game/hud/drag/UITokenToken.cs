/*
 * On each move, looks for tokens within reach of the pointer and keeps the nearest accepted one as
 * the drop target. The base class moves the picture and refreshes the highlights first; the result
 * then goes to the info box and the hover event.
 */
namespace vantor.ui;

/// <summary>A dragged token that is dropped on another token: the nearest one that accepts it.</summary>
public class UITokenToken : UIToken<Token>
{
    public const string Template = "prefabs/UITokenToken";

    /// <summary>In map units.</summary>
    const float Reach = 150;

    public override Outcome TouchMove(TouchEvent touch)
    {
        var outcome = base.TouchMove(touch);
        var previous = current;
        Token? subject = null;
        if (IsOverInterface(touch))
            (current, failReason) = (null, FailReason.UI);
        else
        {
            float DistanceSquared(Token token) => Vector2.DistanceSquared(token.position, touch.world);

            // Compares squares to avoid a root. A token 90 across and 120 down is exactly 150 away
            // and so just out of reach.
            var near = world.tokens.GetTokens(token => DistanceSquared(token) < Reach * Reach);
            current = near.Where(IsApplicableImpl).MinBy(DistanceSquared);
            failReason = current != null ? FailReason.None : FailReason.CantHoverZone;
            // Falls back to the nearest token that refuses, so that the status can explain why;
            // null if none is near.
            subject = current ?? near.MinBy(DistanceSquared);
        }

        ShowStatus(subject);
        OnHoverChangedImpl(current, previous);
        return outcome;
    }

    public override void UpdateSelection(bool forceHide)
    {
        world.tokens.OnAttachmentDrag(dragging: !forceHide);
        foreach (var token in world.tokens)
        {
            bool isAccepted = !forceHide && IsApplicableImpl(token);
            token.ApplicableIndicatorActive(isAccepted);
            token.InapplicableIndicatorActive(!isAccepted && !forceHide);
        }
    }

    [Template(Template)]
    static UITokenToken Build() => new();
}
