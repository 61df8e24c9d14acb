namespace vantor.ui;

/// <summary>The current picture quality. It differs from the saved one while the player tries out a preset.</summary>
public static class QualityLevels
{
    public const int Custom = (int)GameSettings.Video.QualityLevel.custom;

    static readonly (int samples, int textureReduction, int vSync)[] Presets =
    [
        (0, 1, 0),
        (0, 0, 1),
        (2, 0, 1),
        (4, 0, 1),
    ];

    public static int Current { get; private set; } = (int)GameSettings.Video.QualityLevel.high;

    /// <summary>Returns to the saved level and V-sync. Does not change the other details.</summary>
    public static void Resume(GameSettings.Video video) =>
        (Current, Display.VSyncCount) = (video.qualitylevel, Maths.Clamp(video.vSyncCount, 0, 2));

    /// <summary>"Custom" changes no other settings.</summary>
    public static void Switch(int level)
    {
        Current = level;
        if (level < 0 || level >= Presets.Length)
            return;
        (Display.AntiAliasing, Display.TextureReduction, Display.VSyncCount) = Presets[level];
        ShadowsBundle.GetAll()[level].onApply();
    }
}

/// <summary>One level of shadow quality.</summary>
public class ShadowsBundle(int level)
{
    public static readonly ShadowsBundle low = new(0);
    public static readonly ShadowsBundle medium = new(1);
    public static readonly ShadowsBundle high = new(2);
    public static readonly ShadowsBundle veryhigh = new(3);

    static readonly List<ShadowsBundle> allShadows = [low, medium, high, veryhigh];

    public readonly Action onApply = () => Display.ShadowQuality = level;

    public static List<ShadowsBundle> GetAll() => allShadows;
}
