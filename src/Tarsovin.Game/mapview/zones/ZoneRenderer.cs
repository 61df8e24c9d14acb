namespace vantor.game;

/// <summary>Draws one zone. Other classes only tell it which look to show.</summary>
public abstract class ZoneRenderer(float pulseAlpha) : Component
{
    public readonly Interpolator<float> selectionPulse = ZoneLooks.SelectionPulse(pulseAlpha);

    /// <summary>The material of the zone's decoration sprites, which turn grey with it.</summary>
    public ShaderMaterial grayscaleMaterial = new("sprite");
    public required MeshNode outlineRenderer;
    public required MeshNode fillRenderer;
    public bool isSelected;

    protected readonly Interpolator<float> grayfader = ZoneLooks.GreyFader();

    bool hasPulsed;
    float pulseShownAt;

    public MeshNode outlineFilter => outlineRenderer;
    public MeshNode fillFilter => fillRenderer;

    /// <summary>Marks the zone as a place where the dragged token may be dropped.</summary>
    public virtual void ShowOutline(bool doShow) { }

    public abstract void SetSelectionFillColor(Color color);

    public abstract void ShowSelectionFill(bool state);

    /// <summary>Hides the interface's marks while a picture of the map is taken.</summary>
    public abstract void EngageScreenGrabMode(bool engage);

    public virtual void OnDeselect(ZoneController? next) => isSelected = false;

    public virtual void OnSelect(ZoneController? previous, UIToken.FailReason failReason) => isSelected = true;

    /// <summary>
    /// Sets the grey look immediately, until <see cref="RestoreGrayscale"/> or the next step of its fade.
    /// </summary>
    public virtual void ForceGrayscale(bool doShow) { }

    public virtual void RestoreGrayscale() { }

    /// <summary>Draws bars over the zone, to show that the dragged token may not be dropped there.</summary>
    public abstract void ShowBars();

    public abstract void ShowBars(float seconds);

    public abstract void HideBars();

    /// <summary>Moves a grid over the zone, to show that it is being watched or that a message refers to it.</summary>
    public abstract void ShowScanner();

    public abstract void ShowScanner(float seconds);

    public abstract void HideScanner();

    public abstract void ShowGrayscale(bool doShow);

    public abstract void BeginHover();

    public abstract void EndHover();

    public void OnCameraChange(GameCamera camera) { }

    /// <summary>
    /// Advances the pulse. Returns whether to show its new value: in a paused game without input, only six times a
    /// second, as for other idle animations.
    /// </summary>
    protected bool StepPulse()
    {
        hasPulsed |= selectionPulse.Interpolate(Time.Delta);
        bool canWait = Simulator.speed == 0 && !Input.HasRecentInput && pulseShownAt == DrawRecording.IdleAnimationStep;
        if (!hasPulsed || canWait)
            return false;
        (hasPulsed, pulseShownAt) = (false, DrawRecording.IdleAnimationStep);
        return true;
    }
}
