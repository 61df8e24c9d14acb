/*
 * Makes a selectable row for one tutorial, with a picture in a hexagon beside a heading and a
 * description. The constructor builds the row empty inside its toggle group, and Init must then
 * supply the tutorial before bundle is read.
 */
namespace vantor.menu;

/// <summary>A tutorial in the list.</summary>
public class TutorialButton3d : Component
{
    public readonly Toggle toggle;
    public readonly Label ident = Theme.Subheading();
    public readonly Label desc = Theme.Paragraph().Muted();
    public readonly Image stateSprite = Theme.Icon(MaterialIconKind.School, 48).Color(Tone.Accent);

    public TutorialButton3d(ToggleGroup group) =>
        toggle = Theme
            .ChoiceRow(
                group,
                Theme.Hexagon(104, stateSprite.Anchor(Anchor.Center)).Color(Theme.Dark),
                Column(ident, desc).Gap(4).Grow().AlignMiddle()
            )
            .Pad(16)
            .AlignMiddle()
            .With(this);

    public MenuTutorial3d.Bundle bundle
    {
        // Throws until Init has stored a tutorial, so a missed Init shows up here and not later as
        // a null.
        get => field ?? throw Unset.Link();
        private set;
    }

    public void Init(MenuTutorial3d.Bundle tutorial)
    {
        bundle = tutorial;
        ident.English = tutorial.ident;
        desc.English = tutorial.description;
        stateSprite.Picture = Theme.Glyph(tutorial.thumbnail);
    }
}
