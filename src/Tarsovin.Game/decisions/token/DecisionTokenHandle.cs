namespace vantor.ui;

/// <summary>The badge pinned over a decision's token.</summary>
public class DecisionTokenHandle : TokenHandle
{
    public readonly StateSprite statusSprite;
    public readonly TetrisBar bar;

    public DecisionTokenHandle(HandleFace face, IEnumerable<(string, Picture?)> kinds)
        : base(face)
    {
        statusSprite = face.GlyphStates = TokenKit.States(face.Source(), kinds);
        bar = face.Source().Attach(new TetrisBar { graphicMode = TetrisBar.Mode.UI_Image });
    }
}
