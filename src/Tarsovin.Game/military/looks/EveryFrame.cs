namespace vantor.game;

/// <summary>Runs a function every frame, to update a part of a template's look from its token.</summary>
sealed class LookRule(Action apply) : Component
{
    protected override void LateFrame() => apply();
}
