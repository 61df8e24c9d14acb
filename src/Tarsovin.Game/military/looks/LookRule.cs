namespace vantor.game;

/// <summary>Keeps a part of a template's look in step with its token, frame by frame.</summary>
sealed class LookRule(Action apply) : Component
{
    protected override void LateFrame() => apply();
}
