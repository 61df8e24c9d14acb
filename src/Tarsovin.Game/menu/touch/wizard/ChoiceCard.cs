/*
 * Holds the widgets and the tap action shared by the choice cards, while subclasses arrange the
 * widgets. A card is filled either by Show, for a real item that may be locked, or by
 * ShowPlaceholder, for one that is yet to come.
 */
namespace vantor.menu;

/// <summary>Base class for the cards of regions and governors. Each subclass arranges these widgets itself.</summary>
public abstract class ChoiceCard : Component
{
    static readonly Color Unknown = Color.Black.WithAlpha(136 / 255f);

    public readonly Button button;
    public readonly Image preview = Theme.Picture().Cover().Fill();
    public readonly Widget padlock = TouchLook.Padlock();
    public readonly Label title = Theme.Subheading();
    public readonly Label description = Theme.Caption().Wrapped().AlignTop();
    public readonly Shields difficulies = new();

    /// <summary>
    /// Replaced by ShowPlaceholder. The button's handler therefore reads the field at each tap;
    /// passing the constructor's argument directly would keep the first action for good.
    /// </summary>
    Action onClick;

    protected ChoiceCard(Action onClick)
    {
        this.onClick = onClick;
        button = TouchLook.Card(() => this.onClick()).With(this);
    }

    public virtual void ShowPlaceholder(string englishDescription, Action onTap)
    {
        (title.English, description.English) = ("Coming Soon", englishDescription);
        (preview.Picture, preview.Color) = (null, Unknown);
        difficulies.Active = false;
        onClick = onTap;
    }

    /// <summary>Locked items are faded and show no results.</summary>
    protected void Show(string englishTitle, string englishDescription, bool isAvailable, int best, bool showShields)
    {
        (title.English, description.English) = (englishTitle, englishDescription);
        padlock.Active = !isAvailable;
        TouchLook.Fade(button, isAvailable ? 1 : 0.75f);
        preview.Grey = isAvailable ? 0 : 0.8f;
        difficulies.Active = showShields;
        // A locked card is given NeverWonGame, so an earlier result does not show even when the
        // shields are visible.
        difficulies.Show(isAvailable ? best : Difficulty.NeverWonGame);
    }
}
