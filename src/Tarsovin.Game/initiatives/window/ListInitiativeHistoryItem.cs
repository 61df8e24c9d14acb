/*
 * Builds a row with a hexagon, an icon, a name and a mark that is a swinging hammer during
 * construction and a check mark afterwards. The constructor creates the widgets once, and InitWith
 * fills them and sets everything that depends on the initiative.
 */
namespace vantor.ui;

/// <summary>A funded initiative in the overview's list, with its date or the progress of building it.</summary>
public class ListInitiativeHistoryItem : Component
{
    public const float Height = 64;

    const float IconSize = 32;
    const float CustomIconSize = 55;
    const float HammerSwing = 35;

    public readonly StateSprite hex = HexFaces.On(Theme.Picture().Fill());
    public readonly Image tech = Theme.Picture();
    public readonly Label ident = Theme.Text();
    public readonly Label date = Theme.Caption();
    public readonly StateSprite hammer;
    public readonly Animator hammerAnimation;
    public readonly Widget rectTransform;

    public ListInitiativeHistoryItem()
    {
        var mark = new Image { IsIdleAnimation = true }.Size(24);
        hammer = new StateSprite(mark)
            .State("complete", Theme.Glyph(MaterialIconKind.CheckBold), Theme.Stable)
            .State("animate", Theme.Glyph(MaterialIconKind.Hammer), Theme.Gold);
        // Squaring t makes the swing start slowly and return quickly. The angle is 0 at t = 0,
        // reaches 35 degrees at about t = 0.71 and is 0 again at t = 1.
        hammerAnimation = mark.Attach(
            new Animator { DefaultState = "hammer" }.Looping(
                "hammer",
                0.9f,
                t => mark.Angle = HammerSwing * MathF.Sin(t * t * MathF.PI)
            )
        );
        rectTransform = Row(
                Stack(hex, tech.At(0, 0)).Size(64, 64 * HexPlate.HeightPerWidth),
                Column(ident, date).Grow(),
                hammer
            )
            .Gap(16)
            .Pad(0, 0, 16, 0)
            .AlignMiddle()
            .Height(Height)
            .With(this);
    }

    public void InitWith(LaunchData launch, Tech initiative, string dateText)
    {
        // A custom image is shown larger and in white, which keeps its own colours, while a
        // built-in icon is tinted brown.
        bool isCustom = Scenario.IsCustomImage(initiative.tech_icon);
        tech.Picture = launch.LoadPicture(initiative.tech_icon, tech.Picture);
        (tech.Size, tech.Color) = isCustom
            ? (new Vector2(CustomIconSize), Color.White)
            : (new Vector2(IconSize), Theme.Brown);
        hex.SwitchState(DovrexUtils.GetHexState(initiative.hex_style, "bought"));
        ident.Text = Locale.Text(initiative.name);

        hammer.SwitchState(initiative.IsOngoing ? "animate" : "complete");
        hammerAnimation.Enabled = initiative.IsOngoing;
        // Disabling the animation can leave the mark at any angle, so it is set upright, or a
        // check mark could stay tilted.
        hammer.Node.Angle = 0;
        // The given date is only shown for a finished initiative. With 2 of 5 actions completed,
        // the text is built from "DONE 2/5" instead.
        date.Text = initiative.IsOngoing
            ? Locale.Text("DONE {0}/{1}", initiative.num_actions_completed, initiative.num_actions_available)
            : dateText;
    }
}
