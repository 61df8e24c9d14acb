namespace vantor.game;

/// <summary>The look of one zone. Others say which look to show, and never draw a zone themselves.</summary>
public abstract class ZoneRenderer(float pulseAlpha) : Component
{
    public readonly Interpolator<float> selectionPulse = ZoneLooks.SelectionPulse(pulseAlpha);

    /// <summary>For the zone's decoration sprites, which turn grey with it.</summary>
    public ShaderMaterial grayscaleMaterial = new("sprite");
    public required MeshNode outlineRenderer;
    public required MeshNode fillRenderer;
    public bool isSelected;

    protected readonly Interpolator<float> grayfader = ZoneLooks.GreyFader();

    bool hasPulsed;
    float pulseShownAt;

    public MeshNode outlineFilter => outlineRenderer;
    public MeshNode fillFilter => fillRenderer;

    /// <summary>Marks the zone as a place where the dragged piece may go.</summary>
    public virtual void ShowOutline(bool doShow) { }

    public abstract void SetSelectionFillColor(Color color);

    public abstract void ShowSelectionFill(bool state);

    /// <summary>Takes the interface's marks off while the map is photographed.</summary>
    public abstract void EngageScreenGrabMode(bool engage);

    public virtual void OnDeselect(ZoneController? next) => isSelected = false;

    public virtual void OnSelect(ZoneController? previous, UIToken.FailReason failReason) => isSelected = true;

    /// <summary>
    /// Sets the grey look at once, until <see cref="RestoreGrayscale"/> or the next step of its fade.
    /// </summary>
    public virtual void ForceGrayscale(bool doShow) { }

    public virtual void RestoreGrayscale() { }

    /// <summary>Hatches the zone as a place where the dragged piece may not go.</summary>
    public abstract void ShowBars();

    public abstract void ShowBars(float seconds);

    public abstract void HideBars();

    /// <summary>Sweeps a grid over the zone, to show that it is watched or talked about.</summary>
    public abstract void ShowScanner();

    public abstract void ShowScanner(float seconds);

    public abstract void HideScanner();

    public abstract void ShowGrayscale(bool doShow);

    public abstract void BeginHover();

    public abstract void EndHover();

    public void OnCameraChange(GameCamera camera) { }

    /// <summary>
    /// Whether the pulse has a new value to show. As an idle animation, it changes only six times a second while the
    /// game is paused.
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
