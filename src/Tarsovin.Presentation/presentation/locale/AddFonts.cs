namespace vantor.engine;

/// <summary>An authoring aid: gives every label, shown or hidden, one face of the typeface when triggered.</summary>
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
