namespace vantor.ui;

/// <summary>Distinguishes presses, clicks and double clicks on its widget.</summary>
public class DoubleButton : Component, IClickHandler, IPressHandler
{
#if DEBUG
    static readonly bool IsDebugBuild = true;
#else
    static readonly bool IsDebugBuild = false;
#endif

    /// <summary>
    /// Whether double clicks only work in debug builds. If so, each further quick click counts as a double click too.
    /// </summary>
    public bool debugOnly;
    public float lastTimeClick;
    public float maxButtonDelay = 0.5f;

    /// <summary>The number of clicks in quick succession.</summary>
    public int touchCount;

    public event Action? onClick;
    public event Action? onDoubleClick;
    public event Action? onTouchDown;

    public void OnPointerDown(PointerEvent pointer) => onTouchDown?.Invoke();

    public void OnPointerUp(PointerEvent pointer) { }

    public void OnPointerClick(PointerEvent pointer)
    {
        bool isQuick = Time.Real - lastTimeClick < maxButtonDelay;
        touchCount = isQuick ? touchCount + 1 : 1;
        if (touchCount == 1)
            onClick?.Invoke();
        else if (debugOnly ? IsDebugBuild : touchCount == 2)
            onDoubleClick?.Invoke();
        lastTimeClick = Time.Real;
    }
}
