/*
 * Builds the hidden glyph states and countdown bar that DecisionToken takes over as its own state
 * and tetrisBar when it is created, and in a match updates a caption with the days left.
 */
namespace vantor.ui;

/// <summary>The badge over a decision's token.</summary>
public class DecisionTokenHandle : TokenHandle
{
    public readonly StateSprite statusSprite;
    public readonly TetrisBar bar;

    /// <summary>In a match, the days until the decision is answered automatically.</summary>
    readonly Label timeLeft = Theme.Text();

    public DecisionTokenHandle(HandleFace face, IEnumerable<(string, Picture?)> kinds)
        : base(face)
    {
        statusSprite = face.GlyphStates = TokenKit.States(face.AddHidden(), kinds);
        bar = face.AddHidden().LeftToRight().Attach(new TetrisBar { graphicMode = TetrisBar.Mode.UI_Image });
        if (GlobalState.IsMatch)
            face.AddCaption(timeLeft);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // Without a deadline the caption keeps the text it had. Reading decision throws until
        // SetDecision has given the token one.
        if (GlobalState.IsMatch && token is DecisionToken { decision: { hasDeadline: true, daysLeft: var days } })
            timeLeft.Text = Locale.Text("{0} days", days);
    }
}
