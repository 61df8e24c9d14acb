namespace vantor.engine;

/// <summary>A development tool that sets the font weight of all labels when it is triggered.</summary>
public class AddFonts : Component
{
    public FontWeight theFont = FontWeight.Regular;
    public bool DOIT;

    protected override void EachFrame()
    {
        if (!DOIT)
            return;
        foreach (var label in Scenes.FindAll<Label>(includeInactive: true))
            label.Weight = theFont;
        DOIT = false;
    }
}
