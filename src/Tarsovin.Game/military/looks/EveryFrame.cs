namespace vantor.game;

/// <summary>Runs a function every frame, for example to update a token's look from its state.</summary>
sealed class EveryFrame(Action apply) : Component
{
    protected override void LateFrame() => apply();
}
