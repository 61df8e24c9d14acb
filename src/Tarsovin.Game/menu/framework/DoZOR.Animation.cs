namespace vantor.menu;

public partial class DoZOR
{
    const float MoveSpeed = 2.95f;
    const float BackgroundSpeed = 2.6f;

    /// <summary>The position of the background, except on the home screen.</summary>
    public static readonly Vector2 backgroundCenter = new(0.5f, 0.5f);

    /// <summary>The position of the background on the home screen.</summary>
    public static readonly Vector2 backgroundRight = new(0.77f, 0.5f);

    public readonly List<ScreenAnimation> animations = [];
    public readonly Interpolator<Vector2> backgroundInterpolator = new(
        backgroundRight,
        backgroundRight,
        BackgroundSpeed
    );

    /// <summary>The positions between which screens slide, in canvas units relative to the centre.</summary>
    public Vector3 right,
        left,
        top,
        bottom,
        center;

    Vector2 measuredSize;

    /// <param name="other">
    /// The screen that this one replaces, or that replaces it. It is only passed to the screen's hooks; it can be null.
    /// </param>
    public record ScreenAnimation(
        MenuScreen screen,
        MenuScreen? other,
        bool forward,
        Interpolator<float> alpha,
        Interpolator<Vector3> position
    );

    public abstract Widget fullScreen { get; }

    public abstract void ComputeAnimationPositions();

    public Vector2 SpawnPosition(MenuScreen menuScreen) =>
        PositionFor(menuScreen, [top, right, bottom, left, center], "Menu spawn position not known for '{0}'");

    public Vector2 HidePosition(MenuScreen menuScreen) =>
        PositionFor(menuScreen, [bottom, left, top, right, center], "Menu hide position not known for '{0}'");

    public void InitializeIfNeeded(MenuScreen screen, bool goingForward)
    {
        if (screen.isInitialized)
            return;
        screen.isInitialized = true;
        screen.rectTransform.Position = (goingForward ? SpawnPosition(screen) : HidePosition(screen)).ToVector3();
        screen.canvasGroup.Opacity = 0;
        screen.WillShowFirstTime();
    }

    public void AnimateTo(MenuScreen screen, MenuScreen? other, bool forward, float alpha, Vector3 position)
    {
        if (StopAnimating(screen))
            Log.Info("Screen '{0}' has an animation already. Removing it.", Utils.GetSceneObjectPath(screen.Node));
        animations.Add(
            new(
                screen,
                other,
                forward,
                new(screen.canvasGroup.Opacity, alpha, MoveSpeed),
                new(screen.rectTransform.Position, position, MoveSpeed)
            )
        );
    }

    protected bool StopAnimating(MenuScreen screen) => animations.RemoveAll(running => running.screen == screen) > 0;

    protected void PlaceAtCentre(MenuScreen screen)
    {
        StopAnimating(screen);
        screen.rectTransform.Position = center;
        screen.canvasGroup.Opacity = 1;
        screen.Node.Active = true;
    }

    /// <summary>Moves a screen to the position from which it slides in, unless it is being animated.</summary>
    protected void MoveOffScreen(MenuScreen screen)
    {
        if (!animations.Exists(running => running.screen == screen))
            screen.rectTransform.Position = SpawnPosition(screen).ToVector3();
    }

    protected override void EachFrame()
    {
        if (measuredSize != fullScreen.Size)
        {
            measuredSize = fullScreen.Size;
            ComputeAnimationPositions();
        }
        if (animations.Count == 0)
            return;

        // Iterate over a copy: when a screen arrives, it may start another animation, which changes the list.
        foreach (var animation in Enumerable.Reverse(animations).ToArray())
            if (animations.Contains(animation) && !Step(animation))
                Finish(animation);
    }

    static bool Step(ScreenAnimation animation)
    {
        bool fades = animation.alpha.Interpolate(Time.Delta);
        if (fades)
            animation.screen.canvasGroup.Opacity = animation.alpha.t < 1 ? animation.alpha.current : animation.alpha.to;
        bool moves = animation.position.Interpolate(Time.Delta);
        if (moves)
            animation.screen.rectTransform.Position = animation.position.current;
        return fades || moves;
    }

    void Finish(ScreenAnimation animation)
    {
        animations.Remove(animation);
        if (animation.alpha.to > 0)
        {
            animation.screen.OnDidBecomeVisible(animation.other, animation.forward);
            return;
        }
        animation.screen.OnDidBecomeHidden(animation.other, animation.forward);
        animation.screen.Node.Active = false;
    }

    Vector2 PositionFor(MenuScreen screen, ReadOnlySpan<Vector3> byOrigin, string warning)
    {
        if (Enum.IsDefined(screen.origin))
            return byOrigin[(int)screen.origin].XY();
        Log.Warning(warning, screen.origin);
        return right.XY();
    }
}
