namespace vantor.ui;

/// <summary>A page of the game-over window that handles the back key while it is shown.</summary>
public abstract class GameOverCard : Card<GameOverWindow>
{
    ButtonEvents? buttonEvents;

    public GameOverWindow window => parent ?? throw Unset.Link();

    public WorldController world => window.world;

    protected LaunchData launch => world.launchdata;

    protected bool IsVersus => launch.IsVersus;

    protected MultiplayerController? Match => launch.isMultiplayer ? world.Multiplayer : null;

    /// <summary>Whether this was a match that was interrupted, and it is not known who has lost.</summary>
    protected bool IsUndecided => Match is { referee.IsUndecided: true };

    public abstract bool OnBackButton(ButtonEvents.Key key);

    protected override void WhenEnabled()
    {
        buttonEvents = Scenes.Find<ButtonEvents>();
        if (buttonEvents == null)
            Log.Warning("No ButtonEvents instance found. MenuPopup will not close on back button pressed.");
        else
            buttonEvents.RegisterKeyDown(ButtonEvent.back_button, OnBackUnlessCovered);
    }

    protected override void WhenDisabled() => buttonEvents?.Remove(OnBackUnlessCovered);

    // A key can open the Region window over any page. The back key then closes only that window.
    bool OnBackUnlessCovered(ButtonEvents.Key key) => parent?.gameView.region.IsOpen() != true && OnBackButton(key);
}
