namespace vantor.engine;

/// <summary>
/// Shows on a governor's toggle whether the governor is locked, and animates the portrait under the pointer.
/// </summary>
public class UIGovernorHighlightExample : Component, IHoverHandler
{
    public required Toggle toggle;

    /// <summary>Must have the parameter "Toggled", which is set to 0 or 1.</summary>
    public required Animator toggleAnimator;
    public bool locked;
    public required Image governorIcon;
    public Color unlockedColor = Color.White;
    public Color lockedColor = Color.Grey;
    public required Node lockedIcon;

    /// <summary>Must have the states "Idle" and "Active".</summary>
    public required Animator governorAnimator;
    public required Node goDifficultyProgesss;

    public void SetLockState()
    {
        governorIcon.Color = locked ? lockedColor : unlockedColor;
        lockedIcon.Active = locked;
        goDifficultyProgesss.Active = !locked;
    }

    public void OnToggled(bool isOn) => toggleAnimator.SetInteger("Toggled", isOn ? 1 : 0);

    public void PlayIdleAnimation() => governorAnimator.Play("Idle");

    public void PlayActiveAnimation() => governorAnimator.Play("Active");

    public void OnSelect()
    {
        if (toggle.IsInteractable)
            PlayActiveAnimation();
    }

    public void OnDeselect() => PlayIdleAnimation();

    public void OnPointerEnter(PointerEvent pointer) => OnSelect();

    public void OnPointerExit(PointerEvent pointer) => OnDeselect();

    protected override void WhenCreated()
    {
        // Restyled is also raised when the screen selects a governor without raising the toggle's event.
        toggle.Restyled += () => OnToggled(toggle.IsOn);
        OnToggled(toggle.IsOn);
        SetLockState();
    }

    protected override void WhenEnabled() => PlayIdleAnimation();

    protected override void WhenDisabled() => PlayIdleAnimation();
}
