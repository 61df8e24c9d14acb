namespace vantor.ui;

/// <summary>The root of the touch HUD.</summary>
public partial class GameView2d : GameView
{
    public required Label betaBuildNumber;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        betaBuildNumber.Active = false;
    }
}
