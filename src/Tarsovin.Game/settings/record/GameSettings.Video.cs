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

        /// <summary>The number of samples per pixel.</summary>
        public static readonly int[] Antialiasing = [0, 2, 4, 8];

        /// <summary>The last value means no limit.</summary>
        public static readonly int[] fpsTargets = [30, 60, 120, 144, 10000];

        /// <summary>A <see cref="VantorResolution.ident"/>. It is empty until the player has chosen one.</summary>
        public string resolution = "";
        public bool fullscreen = true;
        public int shadows = 2;
        public int qualitylevel = (int)QualityLevel.high;

        /// <summary>An index in <see cref="Antialiasing"/>.</summary>
        public int antialiasing = 1;

        /// <summary>Despite its name, higher values are worse. 0 is the best.</summary>
        public int textureQuality;
        public int vSyncCount = 1;

        /// <summary>An index in <see cref="fpsTargets"/>.</summary>
        public int fpsTarget = 1;
        public int ambientOcculsion = 1;
        public bool cloudsEnabled = true;
        public bool highqualityWater = true;
        public bool didAutoDetectHardware;

        /// <summary>The last size of the touch front end's window; 0 if there is none.</summary>
        public int touchWidth;
        public int touchHeight;

        /// <summary>Applies the saved settings.</summary>
        public static void ApplyCurrent()
        {
            var video = App.sharedSettings.video;
            ApplyDetails();

            // The touch front end always starts in a window, because it has no setting to leave full screen.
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
        /// Saves the current size of the touch front end's window for the next start. The desktop has a setting for it.
        /// </summary>
        public static void SaveWindowSize()
        {
            if (!FrontEnd.IsTouch)
                return;
            (App.sharedSettings.video.touchWidth, App.sharedSettings.video.touchHeight) = (
                Display.Width,
                Display.Height
            );
            App.sharedSettings.Save();
        }

        /// <summary>
        /// Applies the settings of the picture, but not those of the window. Corrects values that are out of range.
        /// </summary>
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
