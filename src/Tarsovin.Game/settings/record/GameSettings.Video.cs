namespace vantor.game;

public partial class GameSettings
{
    [Serializable]
    public class Video
    {
        public enum QualityLevel
        {
            low,
            medium,
            high,
            veryhigh,
            custom,
        }

        public const int ShadowLevels = 4;

        /// <summary>Samples a pixel.</summary>
        public static readonly int[] Antialiasing = [0, 2, 4, 8];

        /// <summary>The last one stands for no limit.</summary>
        public static readonly int[] fpsTargets = [30, 60, 120, 144, 10000];

        /// <summary>A <see cref="VantorResolution.ident"/>, or empty until the player chooses one.</summary>
        public string resolution = "";
        public bool fullscreen = true;
        public int shadows = 2;
        public int qualitylevel = (int)QualityLevel.high;
        public int antialiasing = 1;
        public int textureQuality;
        public int vSyncCount = 1;
        public int fpsTarget = 1;
        public int ambientOcculsion = 1;
        public bool cloudsEnabled = true;
        public bool highqualityWater = true;
        public bool didAutoDetectHardware;

        /// <summary>How the touch front end's window was last left; 0 before that.</summary>
        public int touchWidth;
        public int touchHeight;

        /// <summary>Puts the stored settings in force.</summary>
        public static void ApplyCurrent()
        {
            var video = App.sharedSettings.video;
            ApplyDetails();

            // The touch front end has no switch to leave the full screen by.
            if (FrontEnd.IsTouch)
            {
                if (video.touchWidth > 0)
                    Display.SetMode(video.touchWidth, video.touchHeight, fullScreen: false);
                return;
            }
            if (video.fullscreen != App.IsFullscreen)
                App.SetFullscreen(video.fullscreen);
            if (VantorResolution.Find(video.resolution) is { } resolution)
                App.SetResolution(resolution);
        }

        /// <summary>
        /// Has the touch front end's window come back in its present size. The desktop has a setting for it.
        /// </summary>
        public static void KeepWindow()
        {
            if (!FrontEnd.IsTouch)
                return;
            (App.sharedSettings.video.touchWidth, App.sharedSettings.video.touchHeight) = (
                Display.Width,
                Display.Height
            );
            App.sharedSettings.Save();
        }

        /// <summary>All but the window's size. A value that is out of range counts as its default.</summary>
        public static void ApplyDetails()
        {
            var (video, defaults) = (App.sharedSettings.video, new Video());
            if (!IsIndex(video.antialiasing, Antialiasing.Length))
            {
                Log.Error(
                    "Anti-aliasing setting in game settings is out of bounds, defaulty to 2x. Exception: {0}",
                    video.antialiasing
                );
                video.antialiasing = defaults.antialiasing;
            }
            if (!IsIndex(video.shadows, ShadowLevels))
                video.shadows = defaults.shadows;
            if (!IsIndex(video.fpsTarget, fpsTargets.Length))
                video.fpsTarget = defaults.fpsTarget;

            Display.ShadowQuality = video.shadows;
            Display.AntiAliasing = Antialiasing[video.antialiasing];
            Display.TextureReduction = Maths.Clamp(video.textureQuality, 0, 3);
            Display.FrameCap = fpsTargets[video.fpsTarget];
            QualityLevels.Resume(video);
        }

        static bool IsIndex(int value, int count) => value >= 0 && value < count;
    }
}
