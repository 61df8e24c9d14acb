namespace vantor.ui;

/// <summary>The uplink to the other player's region. Nothing opens it in a single-player game.</summary>
// TODO: its panels come with multiplayer.
public class MultiplayerOverviewWindow : Window
{
    public MultiplayerOverviewWindow() => Stack().Fill().With(this);
}
