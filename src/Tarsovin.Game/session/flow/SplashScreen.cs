namespace vantor.game;

/// <summary>The first picture, which stands while the menu is being built.</summary>
public partial class SplashScreen : Component
{
    public Image backgroundImage;

    protected override void WhenCreated() => backgroundImage.Material?.Set("_Offset", new Vector2(0.5f, 0.5f));

    protected override void WhenStarted() => After(0, () => Scenes.Load(FrontEnd.MenuScene));
}
