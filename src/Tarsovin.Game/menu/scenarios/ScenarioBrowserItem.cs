namespace vantor.menu;

/// <summary>A row in the list of a scenario browser.</summary>
public abstract class ScenarioBrowserItem : Component
{
    const string NoPreview = "authority";

    public readonly Label scenarioName = Theme.Subheading();
    public readonly Box border = new Box().Color(Color.Clear).Rounded(Theme.Corner).Fill().ClickThrough();
    public readonly StarRating stars = new(Theme.DesktopOrTouch(28, 40));
    public readonly Label lastEdit = Theme.Caption();
    public readonly Image background = Theme.Picture().Cover().Set(image => image.Radius = Theme.Corner);
    public readonly Button selector = new();

    /// <summary>The index of the entry that the row shows. Rows are reused while scrolling.</summary>
    public int dataIndex;
    public Action? onChosen;

    protected ScenarioBrowserItem() => selector.Clicked += () => onChosen?.Invoke();

    public static Picture? OrPlaceholder(Picture? preview) => preview ?? Resources.Load<Picture>(NoPreview);

    /// <param name="showStars">
    /// Whether to show the date or, if there is none, the stars. The touch menu can show both.
    /// </param>
    public virtual void InitWith(string name, string lastEditText, Picture? preview, float score, bool showStars)
    {
        scenarioName.Text = $"<b>{name}</b>";
        lastEdit.Text = lastEditText;
        lastEdit.Active = showStars && lastEditText != "";
        stars.Active = showStars && lastEditText == "";
        stars.Show(score);
        background.Picture = OrPlaceholder(preview);
    }

    public abstract void SetSelected(bool selected);
}

public class ScenarioBrowserItem3d : ScenarioBrowserItem
{
    public const float Height = 96;

    /// <summary>Visible if the store has a newer version than the installed one.</summary>
    public readonly Widget update = Theme.Chip("Update", Theme.Gold, MaterialIconKind.Update);

    public ScenarioBrowserItem3d() =>
        Theme
            .ListRow(selector)
            .Pad(8, 8, 24, 8)
            .Gap(24)
            .Containing(background.Size(208, 80), scenarioName.Width(0).Grow(), update, lastEdit, stars, border)
            .With(this);

    public override void SetSelected(bool selected) =>
        border.Border(Theme.Gold.WithAlpha(selected ? 1 : 0), Theme.Outline);
}

public class ScenarioBrowserItem2d : ScenarioBrowserItem
{
    public const float Height = 144;

    /// <summary>How much wider the selected row is, on each side.</summary>
    public const float SelectionGrowth = 10;

    public readonly Widget mask;
    public readonly Color unselectedColor = Theme.Raised;
    public readonly Color selectedColor = Theme.Track;

    public ScenarioBrowserItem2d()
    {
        var words = Column(scenarioName, Row(stars, lastEdit).Gap(16).AlignMiddle()).Gap(4).AlignMiddle();
        mask = Row(background.Size(176, 120), words.Width(0).Grow()).Gap(24).Pad(12).AlignMiddle().Fill().Masked();
        Stack(selector.Containing(mask, border).Rounded(Theme.Corner).Fill()).With(this);
    }

    public override void InitWith(string name, string lastEditText, Picture? preview, float score, bool showStars)
    {
        base.InitWith(name, lastEditText, preview, score, showStars);
        stars.Active = showStars && score > 0;
    }

    public override void SetSelected(bool selected)
    {
        selector.Fill().Margin(selected ? -SelectionGrowth : 0, 0).Color(selected ? selectedColor : unselectedColor);
        border.Border(Theme.Gold, selected ? Theme.Outline : 0);
    }
}
