namespace vantor.engine;

/// <summary>The progress of a fight, displayed above a soldier.</summary>
public abstract class BattleBar : Component
{
    /// <summary>Starts or stops the warning that the fight is almost lost.</summary>
    public abstract void Pulse(bool pulse);

    public abstract void Fill(float fill);

    public abstract void Visible(bool visible);
}

public class BattleBar2d : BattleBar
{
    public required SpriteNode progress;
    public required SpriteNode background;
    public required Node verticalNotch;
    public float fillRange = 0.8f;

    /// <summary>Has no effect.</summary>
    public int notchInset = 9;

    Fader? fightFader;

    public override void Pulse(bool pulse)
    {
        if (pulse)
            fightFader?.Bounce();
        else
            fightFader?.FadeOut();
    }

    public override void Fill(float fill)
    {
        // The bar lies between 20% and 90% of the sprite's width.
        float shown = (fillRange - 0.1f) * fill + (1 - fillRange);
        progress.OwnMaterial.Set("_Fill", shown);
        verticalNotch.Position = verticalNotch.Position.WithX(progress.DrawnSize.X * (shown - 0.5f));
    }

    public override void Visible(bool visible) => Node.Active = visible;

    protected override void WhenCreated() => fightFader = new Fader(background.OwnMaterial, 0) { fadeOnPause = false };

    protected override void WhenDestroyed() => fightFader?.Destroy();
}

public class BattleBar3d : BattleBar
{
    public required FillImage fillImage;

    public override void Pulse(bool pulse) { }

    public override void Fill(float fill) => fillImage.fill = fill;

    public override void Visible(bool visible) => Node.Active = visible;
}
