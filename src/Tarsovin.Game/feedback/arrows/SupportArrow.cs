namespace vantor.game;

/// <summary>A line between two points of the map with a pulse moving along it. It shows who supports whom.</summary>
public abstract class SupportArrow : Component
{
    public const string Template = "prefabs/SupportArrow";

    public bool destroyOnHide;

    public Fader fader
    {
        get => field ?? throw Unset.Link();
        protected set
        {
            field = value;
            field.OnDidHide += _ => DestroyIfSpent();
        }
    }

    /// <param name="fromOffset">
    /// In screen pixels, subtracted from the arrow's start. <paramref name="toOffset"/> is subtracted from its end. The
    /// touch front end ignores both.
    /// </param>
    public abstract void Show(
        Color color,
        Color pulseColor,
        Vector3 from,
        Vector3 to,
        Vector2? fromOffset = null,
        Vector2? toOffset = null
    );

    public virtual void DissipateAndDestroy()
    {
        destroyOnHide = true;
        Hide();

        // An arrow that is already hidden does not fade out, so nothing else would destroy it.
        if (!fader.IsFading())
            DestroyIfSpent();
    }

    public abstract void UpdatePosition();

    public virtual void Hide() => fader.FadeOut();

    public virtual bool IsShown() => fader.IsFullyVisible();

    protected void FadeInTo(float alpha)
    {
        fader.maxAlpha = alpha;
        fader.FadeIn();
    }

    protected override void WhenDestroyed() => fader.Destroy();

    void DestroyIfSpent()
    {
        if (destroyOnHide)
            Node.Destroy();
    }
}
