namespace vantor.game;

/// <summary>
/// A gift that waits at the headquarters to be clicked. One from the other player is returned after some time.
/// </summary>
public class GiftToken : Token
{
    public const string Template = "prefabs/tokens/GiftToken";
    public const string HandleTemplate = "PC/prefabs/handles/GiftTokenHandle";

    public GiftCard.Type giftType;

    /// <summary>The amount if the gift is money, and otherwise 1.</summary>
    public int count = 1;

    /// <summary>See <see cref="GiftCard.Card.Activate"/>.</summary>
    public float[]? floatMeta;
    public Node? head;
    public readonly Timer returnTime = new(20, TimerType.GameTurns, autostart: true);

    /// <summary>Whether this player did not take the gift, and it has gone back to the other one.</summary>
    public bool returned;

    /// <summary>
    /// Whether this is the player's own gift, which the other one did not take. It then stays until it is clicked.
    /// </summary>
    public bool isReturn;
    public bool activated;

    /// <summary>Has a state for each kind of gift.</summary>
    public StateSprite state
    {
        get => field ?? throw Unset.Link();
        set;
    }

    GiftCard.Card? Card => GiftCard.GetCardsForCurrentGameMode(world).GetValueOrDefault(giftType);

    public void SetType(GiftCard.Type type, int count, float[]? floatMeta, bool isReturn)
    {
        giftType = type;
        this.count = count;
        this.floatMeta = floatMeta;
        this.isReturn = isReturn;
        state.SwitchState(type.ToString());
    }

    public void ReturnToken()
    {
        returned = true;
        Card?.ReturnGiftCard(floatMeta, count);
        (world as WorldController3d)?.multiplayerController.interactor.ShowGiftReturned(toOtherPlayer: true);
        Destroy();
    }

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSpawn(global, world, zone);
        lockMovement = true;
        clickable = true;
        discovered = true;
        activated = false;
        SoundController.Play("audio/receive_gift");
    }

    // A claimed gift is still on the map while it fades out, and must not be returned.
    public override void OnUpdate()
    {
        if (!isReturn && !returned && !activated && returnTime.Elapsed())
            ReturnToken();
    }

    public override void OnClick(WorldSimulation global, WorldController world, ZoneController zone)
    {
        if (activated || returned)
            return;
        activated = true;
        Card?.Activate(floatMeta);
        world.effects.FireAndForget(
            "PC/prefabs/particles/MultiplayerBubblePop3d",
            ClickedPoint(),
            world.effects.GetRoot("Top"),
            raycast: true
        );
        Destroy();
    }

    protected override void WhenCreated()
    {
        if (SpawnTokenHandle<GiftTokenHandle>(HandleTemplate) is { } handle)
            (state, head) = (handle.typeSprite, handle.head);
        base.WhenCreated();
    }

    Vector3 ClickedPoint() =>
        Camera.Main is { } camera && Picking.Raycast(camera.ScreenToRay(Input.Pointer), out var hit)
            ? hit.Point
            : Node.WorldPosition;
}
