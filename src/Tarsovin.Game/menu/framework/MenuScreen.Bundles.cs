namespace vantor.menu;

public partial class MenuScreen
{
    /// <summary>Converts mouse wheel input into steps through a list. The owner must call Update every frame.</summary>
    public class ScrollBundle
    {
        const float SecondsBetweenSteps = 0.1f;
        const float SecondsBeforeTurning = 0.15f;

        /// <summary>Called with 1 for the next entry, and -1 for the previous one.</summary>
        public Action<int>? onScroll;
        public float scrollTime;
        public float scrollDir;

        public bool canScroll { get; private set; }

        public void OnDidBecomeVisible() => canScroll = true;

        public void OnWillBecomeHidden() => canScroll = false;

        public void Update()
        {
            if (onScroll == null || !canScroll)
                return;
            int direction = MathF.Sign(Input.Wheel.Y) * App.sharedSettings.invertScrolling;
            scrollTime += Time.Delta;
            if (direction == 0)
                return;
            float pause = direction == scrollDir ? SecondsBetweenSteps : SecondsBeforeTurning;
            scrollDir = direction;
            if (scrollTime < pause)
                return;
            onScroll(direction);
            scrollTime = 0;
        }
    }

    /// <summary>
    /// Fades something in and out. Can replace a picture by fading it out and the new one in. The owner must call
    /// Update every frame.
    /// </summary>
    public class BlendBundle(Action<Picture?>? setPicture, Action<float> setBlend, float from, float to, float speed)
    {
        public readonly Interpolator<float> interpolator = new(from, to, speed);

        /// <summary>The path that was applied last. Applying it again does nothing, unless asked to reload.</summary>
        public string? previousState;

        /// <summary>Called in every frame in which nothing fades, until it is removed.</summary>
        public Action? onBlendComplete;

        public void Apply(Picture? tex)
        {
            onBlendComplete = () =>
            {
                setPicture?.Invoke(tex);
                interpolator.FadeIn();
                onBlendComplete = null;
            };
            interpolator.FadeOut();
        }

        public void Apply(string tex, bool reloadSameTex)
        {
            if (!reloadSameTex && tex == previousState)
                return;
            Apply(Resources.Load<Picture>(tex));
            previousState = tex;
        }

        /// <summary>Fades in for 1, and out for 0 or -1.</summary>
        public void Apply(int dir) => interpolator.Stop(dir < 1 ? -1 : 1);

        public void OnWillShowFirstTime()
        {
            interpolator.FadeOut();
            setBlend(0);
        }

        /// <summary>Fades out, and cancels a picture change that has not happened yet.</summary>
        public void OnWillBecomeHidden()
        {
            onBlendComplete = null;
            interpolator.FadeOut();
        }

        public void Update(float dt)
        {
            setBlend(interpolator.current);
            if (!interpolator.Interpolate(dt))
                onBlendComplete?.Invoke();
        }
    }
}
