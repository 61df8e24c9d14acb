/*
 * Lays out a region card, wide or upright, and fills it either from a map's launch data or as a
 * placeholder. The constructor builds the widgets once, and InitWithLaunchData or ShowPlaceholder
 * then refills them, so a screen can refresh the same card each time it appears.
 */
namespace vantor.menu;

/// <summary>The card of a region.</summary>
public class MapSelectButton : ChoiceCard
{
    public readonly Image governor = MenuLook.RoundPortrait(80);

    readonly Widget suggestion;

    /// <param name="upright">Creates a tall, narrow card with the shields below the text.</param>
    public MapSelectButton(Action onClick, bool upright = false)
        : base(onClick)
    {
        // The box is 88 wide around a portrait of 80, so a cream rim shows.
        suggestion = new Box(governor).Size(88).Rounded().Color(Theme.Cream).Shadowed().Anchor(Anchor.TopRight, 4);
        var words = upright
            ? Column(title, description.Grow(), difficulies).Pad(24).Gap(8).Height(368)
            : Column(Row(title.Grow(), difficulies).Gap(8).Height(48), description.Grow())
                .Pad(24, 12)
                .Gap(4)
                .Height(184);
        button.Containing(Stack(preview, padlock, suggestion).Grow(), words);
    }

    public void InitWithLaunchData(Launcher map, bool isAvailable, Partner? suggestedGovernor, bool showShields)
    {
        // Show comes first, because the portrait below copies preview.Grey as this call leaves it.
        Show(map.region_name, map.description, isAvailable, map.highestCompletedDifficulty, showShields);
        suggestion.Active = suggestedGovernor != null;
        (governor.Picture, governor.Grey) = (suggestedGovernor?.GetImage(), preview.Grey);
        preview.Picture = Resources.Find<Picture>(map.preview_image);
        if (preview.Picture == null)
            Log.Warning("Could not load preview image '{0}' for region_name '{1}'", map.preview_image, map.region_name);
    }

    public override void ShowPlaceholder(string englishDescription, Action onTap)
    {
        base.ShowPlaceholder(englishDescription, onTap);
        // Hides a badge that an earlier InitWithLaunchData may have left visible.
        suggestion.Active = false;
    }
}
