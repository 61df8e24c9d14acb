namespace vantor.ui;

/// <summary>The root of the touch HUD.</summary>
public partial class GameView2d : GameView
{
    public required Label betaBuildNumber;

    // The same record as the desktop's, so that either front end loads the other's saves.
    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        if (version > SerializationVersion.V10)
            bottomBar.SerializeReadouts(context, version, phase);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        betaBuildNumber.Active = false;
    }
}
