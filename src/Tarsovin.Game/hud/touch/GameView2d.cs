namespace vantor.ui;

/// <summary>The root of the touch front end's HUD.</summary>
public partial class GameView2d : GameView
{
    public required Label betaBuildNumber;

    // Writes the same data as the desktop, so that each front end can load the other's saved games.
    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        if (version > SerializationVersion.V10)
            bottomBar.SerializeDisplayedValues(context, version, phase);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        betaBuildNumber.Active = false;
    }
}
