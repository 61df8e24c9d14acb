/*
 * Shows a backdrop and the logo, and requests the menu scene as soon as it starts. The canvas is
 * built in the constructor, so the picture exists before that load begins.
 */
namespace vantor.game;

/// <summary>The picture that is shown while the menu is being created.</summary>
public class SplashScreen : Component
{
    public Image backgroundImage;

    public SplashScreen() =>
        Theme
            .Canvas(
                Theme.Order.Loading,
                backgroundImage = Theme.Backdrop(),
                Theme.Picture("menu/logo").Size(720, 240).Anchor(Anchor.Center)
            )
            .With(new DovrexFoundationServicesLoader())
            .With(this);

    [Scene(FrontEnd.SplashScene)]
    static SplashScreen Build() => new();

    protected override void WhenStarted() => Scenes.Load(FrontEnd.MenuScene);
}
