/*
 * Shows one cheat as a tile with its icon, a check box or padlock, and the best result reached
 * with it. It holds no state of its own: the click goes to the callback, and InitWithCheat has to
 * be called again to show a change.
 */
namespace vantor.menu;

/// <summary>The button for one cheat.</summary>
public class MenuCheatButton : Component
{
    /// <summary>
    /// Keyed by the cheat's ident. The lookup in InitWithCheat throws for a missing key, so a new
    /// cheat needs an entry here.
    /// </summary>
    static readonly Dictionary<string, MaterialIconKind> Glyphs = new()
    {
        ["money"] = MaterialIconKind.CashMultiple,
        ["super_soldier"] = MaterialIconKind.ArmFlex,
        ["reputation"] = MaterialIconKind.StarCircle,
        ["no_corr_or_inflat"] = MaterialIconKind.ScaleBalance,
        ["airstrike"] = MaterialIconKind.Airplane,
        ["reshuffle"] = MaterialIconKind.ShuffleVariant,
        ["insurgent"] = MaterialIconKind.AccountAlert,
    };

    public readonly Button button;
    public readonly Label title = Theme.Subheading();
    public readonly Label description = Theme.Paragraph().FontSize(Theme.DesktopOrTouch(20, 28)).Muted();
    public readonly Image image = Theme.Icon(MaterialIconKind.Cards, Theme.DesktopOrTouch(56, 64));
    public readonly Image padlock = Theme.Icon(MaterialIconKind.Lock, Theme.DesktopOrTouch(32, 48)).Muted();
    public readonly Image selected = Theme.Icon(MaterialIconKind.CheckboxBlankOutline, Theme.DesktopOrTouch(32, 48));
    public readonly BestResult best = new();

    public MenuCheatButton(Action onClick) =>
        button = Theme
            .ListRow(onClick, Row(image, Spacer(), best, selected, padlock).Gap(12).AlignMiddle(), title, description)
            .AsColumn()
            .Pad(Theme.DesktopOrTouch(24, 20))
            .Gap(Theme.DesktopOrTouch(8, 4))
            .MinHeight(248)
            .With(this);

    public void InitWithCheat(Cheat cheat, bool isSelected, bool isAvailable)
    {
        title.English = cheat.title;
        description.English = cheat.description;
        image.Picture = Theme.Glyph(Glyphs[cheat.ident]);
        image.Tone = isAvailable ? Tone.Accent : Tone.Muted;
        (button.Selected, selected.Active, padlock.Active) = (isSelected, isAvailable, !isAvailable);
        selected.Picture = Theme.Glyph(
            isSelected ? MaterialIconKind.CheckboxMarked : MaterialIconKind.CheckboxBlankOutline
        );
        // Without a speed run, the result appears as shields or the Mega Brutal badge. A highest
        // difficulty of 1 lights the first two of three shields.
        best.Show(isAvailable, cheat.highestCompletedDifficulty);
    }
}
