namespace vantor.ui;

/// <summary>A player's animal, which marks what that player has chosen or voted for.</summary>
public abstract class PlayerPin : Component
{
    public const string LOCAL_STATE = "local";
    public const string OPPONENT_STATE = "opponent";
    public const string EMPTY_STATE = "none";

    public readonly Image animalSprite = Theme.Picture();

    readonly Box ring;

    protected PlayerPin(float size) =>
        ring = LobbyLook.Medallion(animalSprite, size, isLocal: true).Opacity(0).ClickThrough().With(this);

    public string State { get; private set; } = EMPTY_STATE;

    /// <summary>Hides the marker, but keeps its space in a row.</summary>
    public virtual void Hide() => (State, ring.Opacity) = (EMPTY_STATE, 0);

    protected void ShowRing(bool forLocalPlayer)
    {
        (ring.Active, ring.Opacity, ring.BorderColor) = (true, 1, Theme.PlayerColour(forLocalPlayer));
        State = forLocalPlayer ? LOCAL_STATE : OPPONENT_STATE;
    }
}

/// <summary>The marker in the lobby's screens. It changes when the player chooses another animal.</summary>
public class MultiplayerPin(DozorMultiplayerController multiplayerController, float size = 56) : PlayerPin(size)
{
    public void Show(bool forLocalPlayer)
    {
        ShowRing(forLocalPlayer);
        animalSprite.Mirror(!forLocalPlayer && !multiplayerController.IsCoop);
        UpdateIcon();
        multiplayerController.animalChange -= UpdateIcon;
        multiplayerController.animalChange += UpdateIcon;
    }

    public override void Hide()
    {
        base.Hide();
        multiplayerController.animalChange -= UpdateIcon;
    }

    public void ShowIf(bool isShown, bool forLocalPlayer)
    {
        if (isShown)
            Show(forLocalPlayer);
        else
            Hide();
    }

    void UpdateIcon()
    {
        if ((State == LOCAL_STATE ? Animal.Own : multiplayerController.opponentAnimal) is { } animal)
            animalSprite.Picture = animal.LoadSprite();
    }
}

/// <summary>The marker in a match, where the animals no longer change.</summary>
public class InGameMultiplayerPin(float size = 56) : PlayerPin(size)
{
    public void Show(bool forLocalPlayer, WorldController world)
    {
        ShowRing(forLocalPlayer);
        var animal = forLocalPlayer ? Animal.Own : Animal.FindByIdent(world.launchdata.opponentData?.animalIndex ?? 0);
        animalSprite.Picture = animal.LoadSprite();
    }
}
