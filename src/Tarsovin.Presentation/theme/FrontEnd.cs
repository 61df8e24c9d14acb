namespace vantor.game;

/// <summary>The switch between the desktop and the touch front end, and the names of their scenes.</summary>
public static class FrontEnd
{
    public const string SplashScene = "Splash";
    public const string HeadquartersScene = "HQ_Overview";

    public static bool IsTouch
    {
        get => Interface.IsForFingers;
        set => Interface.IsForFingers = value;
    }

    public static string MenuScene => IsTouch ? "DoZOR2d" : "DoZOR3d";
    public static string LoaderScene => IsTouch ? "LevelLoader" : "LevelLoader3d";
    public static string HudScene => IsTouch ? "Game2d" : "Game3d";
}
