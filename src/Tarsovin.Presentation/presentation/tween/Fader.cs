using System.Collections;

namespace vantor.engine;

/// <summary>
/// Fades an object in and out by changing its alpha over several frames. An object that has faded out completely is
/// deactivated, unless it is bouncing.
/// </summary>
public partial class Fader
{
    public const float Hidden = 0;
    public const float Visible = 1;

    public float maxAlpha = Visible;
    public float minAlpha = Hidden;

    // The change of alpha per second.
    public float showSpeed = 4;
    public float hideSpeed = 4;
    public float bounceSpeed = 1;

    /// <summary>When bouncing, how long to stay visible, in seconds.</summary>
    public float bounceInDelay;

    /// <summary>When bouncing, how long to stay hidden, in seconds.</summary>
    public float bounceOutDelay;

    /// <summary>Whether the fade continues while the game is paused.</summary>
    public bool fadeOnPause = true;

    public string debugName;

    readonly IFadeAdapter subject;
    readonly Coroutine routine;
    int dir;
    float pauseLeft;
    bool isFullyVisible;
    bool isDead;
    bool isPulsing;
    bool isBouncing;
    float pulseLowAlpha = 0.8f;

    /// <param name="initialAlpha">Null keeps the object's current alpha.</param>
    public Fader(IFadeAdapter adapter, float? initialAlpha = null)
    {
        subject = adapter;
        debugName = subject.GetDebugName();
        float alpha = initialAlpha ?? subject.GetAlpha();
        isFullyVisible = alpha != 0; // maxAlpha, which decides this later, is only set after the constructor.
        subject.SetAlpha(alpha);
        subject.SetActive(isFullyVisible);
        routine = new Coroutine(Process);
    }

    /// <summary>Creates a fader without an object.</summary>
    public Fader()
        : this(new NullAdapter()) { }

    public Fader(IEnumerable<IFadeAdapter> adapters)
        : this(new GroupAdapter(adapters)) { }

    public Fader(float initialAlpha, params IEnumerable<IFadeAdapter> adapters)
        : this(new GroupAdapter(adapters), initialAlpha) { }

    /// <summary>Fades a widget, including its children.</summary>
    public Fader(Widget group, float? initialAlpha = null)
        : this(new FadeCanvasGroup(group), initialAlpha) { }

    /// <summary>Fades a box, including its children.</summary>
    public Fader(Box group, float? initialAlpha = null)
        : this(new FadeCanvasGroup(group), initialAlpha) { }

    public Fader(Graphic graphic, float? initialAlpha = null)
        : this(new FadeGraphic(graphic), initialAlpha) { }

    public Fader(Image image, float? initialAlpha = null)
        : this(new FadeImage(image), initialAlpha) { }

    public Fader(SpriteNode sprite, float? initialAlpha = null)
        : this(new FadeSpriteRenderer(sprite), initialAlpha) { }

    public Fader(MeshNode renderer, float? initialAlpha = null)
        : this(new FadeMeshRenderer(renderer), initialAlpha) { }

    public Fader(ShaderMaterial material, float? initialAlpha = null)
        : this(new FadeMaterial(material), initialAlpha) { }

    public Fader(StateSprite stateSprite, float? initialAlpha = null)
        : this(new FadeStateSprite(stateSprite), initialAlpha) { }

    public delegate void Event(Fader fader);

    public event Event? OnWillShow;
    public event Event? OnDidShow;
    public event Event? OnWillHide;
    public event Event? OnDidHide;

    public bool IsFullyVisible() => isFullyVisible;

    public bool IsFading() => dir != 0 || isBouncing;

    public bool IsFadingIn() => dir > 0;

    public bool IsFadingOut() => dir < 0;

    public int GetDir() => dir;

    public void FadeIn()
    {
        if (isDead)
            return;
        if (dir != 1)
        {
            subject.SetActive(true);
            subject.SetInteractable(true);
            OnWillShow?.Invoke(this);
            StartFade(1);
        }
        EndBounce();
    }

    public void FadeOut()
    {
        if (isDead)
            return;
        EndBounce();
        // Cancel a running pulse. Otherwise, the object would fade in again at the pulse's lowest alpha.
        bool wasPulsing = isPulsing;
        isPulsing = false;
        if (dir == -1 && !wasPulsing)
            return;
        subject.SetInteractable(false);
        OnWillHide?.Invoke(this);
        StartFade(-1);
    }

    public void Toggle()
    {
        if (isFullyVisible)
            FadeOut();
        else
            FadeIn();
    }

    public void Bounce() => Bounce(bounceSpeed);

    /// <summary>Fades in and out repeatedly, until <see cref="FadeIn"/> or <see cref="FadeOut"/> is called.</summary>
    public void Bounce(float bounceSpeed)
    {
        if (isDead)
            return;
        this.bounceSpeed = bounceSpeed;
        if (!isBouncing)
        {
            pauseLeft = 0;
            if (dir == 0)
                FadeIn();
            isBouncing = true;
            routine.Start();
        }
        isPulsing = false;
    }

    /// <summary>
    /// Fades to a lower alpha and back, once. Only works if the object is fully visible and not bouncing.
    /// </summary>
    public void Pulse(float lowAlpha = 0.8f)
    {
        if (!isFullyVisible || isBouncing)
            return;
        isPulsing = true;
        pauseLeft = 0;
        pulseLowAlpha = lowAlpha;
        StartFade(-1);
    }

    public void Destroy()
    {
        isDead = true;
        routine.Stop();
    }

    public IEnumerator Process()
    {
        while (IsFading() && !isDead && !subject.IsGone)
        {
            Step(fadeOnPause ? Time.Delta : FoundationSimulator.realTime); // realTime is 0 while the game is paused.
            yield return null;
        }
    }

    void StartFade(int direction)
    {
        dir = direction;
        routine.Start();
    }

    void EndBounce() => (pauseLeft, isBouncing) = (0, false);

    void Step(float dt)
    {
        float speed =
            isBouncing ? bounceSpeed
            : dir > 0 ? showSpeed
            : hideSpeed;
        float alpha = subject.GetAlpha() + dt * speed * dir;
        if (isPulsing && alpha < pulseLowAlpha)
            (isPulsing, dir) = (false, 1);

        if (isBouncing && pauseLeft > 0)
            pauseLeft -= dt;
        else if (alpha > maxAlpha && dir == 1)
        {
            alpha = maxAlpha;
            FinishShowing();
        }
        else if (alpha < minAlpha && dir == -1)
        {
            alpha = minAlpha;
            FinishHiding();
        }
        else if (alpha < maxAlpha)
            isFullyVisible = false;
        subject.SetAlpha(alpha);

        if (isBouncing && dir == 0 && pauseLeft <= 0)
            dir = isFullyVisible ? -1 : 1;
    }

    void FinishShowing()
    {
        isFullyVisible = true;
        dir = 0;
        OnDidShow?.Invoke(this);
        if (isBouncing)
            pauseLeft = bounceInDelay;
    }

    void FinishHiding()
    {
        dir = 0;
        if (isBouncing)
            pauseLeft = bounceOutDelay;
        else if (minAlpha == 0)
            subject.SetActive(false);
        OnDidHide?.Invoke(this);
        isFullyVisible = false;
    }
}
