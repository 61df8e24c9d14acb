namespace vantor.ui;

/// <summary>A card beside the uplink map. The player can drag it, or click it and then click the target.</summary>
public class MinimapDeployable : Component, IPressHandler, IHoverHandler, IDragHandler
{
    public const string Template = "PC/prefabs/MinimapDeployable";

    public UITokenMinimap? token;
    public bool isDragging;
    public bool isHover;
    public readonly Box canvas;

    /// <summary>The opacity of the card while it is dragged, and of its picture where it cannot be played.</summary>
    public float fadeLevel = 0.5f;
    public readonly StateSprite stateSprite;

    readonly Image face = new Image().Size(40);
    readonly Label caption = Theme.Text().FontSize(Theme.Small).Wrapped();
    public readonly Label state = Theme.Caption();

    public MinimapDeployable() =>
        canvas = new Box(stateSprite = CardPictures.States(face), Column(caption, state).Width(0).Grow())
            .Named("Card")
            .Height(46)
            .AsRow()
            .AlignMiddle()
            .Pad(6, 0)
            .Gap(6)
            .Color(Tone.Track)
            .Rounded(Theme.Corner)
            .Border(Theme.Gold, 0)
            .With(this);

    public MinimapDeployment deployment
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    public GiftCard.Type type { get; private set; }

    public void Init(GiftCard.Type type, MinimapDeployment deployment)
    {
        this.type = type;
        this.deployment = deployment;
        caption.English = deployment.CardOf(type)?.name;
        UpdateGraphics();
    }

    /// <param name="index">The card's index among the available cards of this type.</param>
    public void Describe(int index)
    {
        state.English = deployment.CardOf(type)?.StateOf(index) ?? "";
        state.Active = state.English != "";
    }

    /// <summary>A card is grey if the player cannot pay for it.</summary>
    public void UpdateGraphics()
    {
        stateSprite.SwitchState(type.ToString());
        if (deployment.CardOf(type) is { } card)
            face.Grey = deployment.world.simulation.dollar_currency < card.dollarCost ? 1 : 0;
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (isDragging)
            return;
        if (!deployment.ClaimActive(this))
        {
            // Another card is being dragged. A click beside the map puts it back.
            deployment.Drop();
            return;
        }
        canvas.Opacity = fadeLevel;
        token = Templates.Create<UITokenMinimap>(UITokenMinimap.CardTemplate, deployment.deploySpace);
        token?.Init(type);
        isDragging = true;
    }

    public void OnPointerUp(PointerEvent pointer) { }

    public void OnPointerEnter(PointerEvent pointer) => SetHover(true);

    public void OnPointerExit(PointerEvent pointer) => SetHover(false);

    /// <summary>Handling the drag here prevents the list from scrolling.</summary>
    public void OnDrag(PointerEvent pointer) { }

    public void ReleaseAndInteract()
    {
        if (deployment.Drop())
            Cancel();
    }

    public void Cancel()
    {
        canvas.Opacity = 1;
        isDragging = false;
        token?.Node.Destroy();
        token = null;
    }

    // In LateFrame, because the map first has to find the zone under the pointer. Releasing the button over the card
    // itself does not drop it, because the player can click the target next.
    protected override void LateFrame()
    {
        if (isDragging && token != null && !isHover && Input.WasReleased(MouseButton.Left))
            ReleaseAndInteract();
        // Over a zone that does not take the card, its picture must not look like a building there.
        token?.Need<Widget>().Opacity = deployment.minimap.highlightedZone is { cardBlock: true } ? fadeLevel : 1;
        UpdateGraphics();
    }

    protected override void WhenDisabled()
    {
        isHover = false;
        if (deployment.descriptionDeployable == this)
            deployment.descriptionDeployable = null;
        if (deployment.activeDeployable == this)
            deployment.CancelDeployments();
    }

    [Template(Template)]
    static MinimapDeployable Build() => new();

    void SetHover(bool isOver)
    {
        isHover = isOver;
        canvas.BorderWidth = isOver ? 2 : 0;
        deployment.ClaimDescription(this);
    }
}
