/*
 * Builds the loading screen's canvas in the constructor and, while doing so, fills the title and
 * icon fields that WhenStarted and EachFrame write to later.
 */
namespace vantor.game;

public partial class LevelLoader
{
    public LevelLoader()
    {
        // Without launch data, the picture gets null as its path and is not mirrored.
        var region = Theme.Picture(LaunchData.Setup?.meta.preview_image).Cover().Fill().Opacity(0.45f);
        region.Mirror(LaunchData.Setup is { flipMap: true });
        Theme
            .Canvas(
                Theme.Order.Loading,
                new Box().Color(Theme.Desk).Fill(),
                region,
                Theme
                    .Panel(title = Theme.Heading().AlignCenter(), icon = Theme.Bar(Theme.Gold))
                    .MinWidth(720)
                    .Pad(32)
                    .Gap(24)
                    .Anchor(Anchor.Bottom, 120)
            )
            .With(this);
    }

    [Scene("LevelLoader")]
    [Scene("LevelLoader3d")]
    static LevelLoader Build() => new();
}
