/*
 * Builds a clickable card with a picture, a caption and two player pins, used for governors as
 * well as regions. One of the Configure methods has to run first, because it fills the card and
 * sets the number and the callback for a click. A click only reports that number to MPMapSelect.
 * The pins, the tint and the border change through SetSelected.
 */
namespace vantor.ui;

/// <summary>A governor or a region to choose from, with the markers of the players who have chosen it.</summary>
public class MultiplayerSelectPanel : Component
{
    public readonly Button button;
    public readonly Image previewImage = Theme.Picture().Cover().Fill().Set(image => image.Radius = Theme.Corner);
    public readonly Label itemName = Theme.Text().Bold().Wrapped().Set(label => label.ShrinksToFit = true);
    public readonly Label startingBonusText = Theme.Caption().Inactive();
    public readonly Button mapInfoButton;
    public readonly MultiplayerPin localPin;
    public readonly MultiplayerPin opponentPin;

    readonly MPMapSelect mapSelect;
    int panelNumber;
    /// <summary>
    /// Null until a Configure method has run; until then, a click does nothing.
    /// </summary>
    Action<int>? onClickCallback;

    public MultiplayerSelectPanel(MPMapSelect mapSelect)
    {
        this.mapSelect = mapSelect;
        (localPin, opponentPin) = (new(mapSelect.mainMenu.multiplayer), new(mapSelect.mainMenu.multiplayer));
        mapInfoButton = Theme.IconButton(MaterialIconKind.Information, "Region details", OnInfoPressed, filled: true);
        var picture = Stack(
            previewImage,
            Row(localPin, opponentPin).Gap(4).Anchor(Anchor.TopLeft, 8).ClickThrough(),
            mapInfoButton.Anchor(Anchor.TopRight, 8).Inactive()
        );
        var caption = Row(itemName.Height(52).Grow().AlignMiddle(), startingBonusText).Gap(16).Pad(8, 0).AlignMiddle();
        button = new Button(picture.Grow(), caption) { Silent = true }
            .AsColumn()
            .Pad(8, 8, 8, 4)
            .Gap(4)
            .Color(Theme.Dark)
            .Rounded(Theme.PanelCorner)
            .Shadowed()
            .Width(0)
            .Grow()
            .OnClick(OnSelectedLocally)
            .With(this);
        // Needs the button and both pins, so it comes last. It gives a new card the neutral border
        // and no pins.
        SetDeselected();
    }

    /// <summary>
    /// Leaves the info button and the bonus label alone. They stay hidden, as the constructor made
    /// them, unless the same card has been configured with a region before.
    /// </summary>
    public void ConfigureWithGovernor(Partner governor, int number)
    {
        (panelNumber, onClickCallback) = (number, mapSelect.OnGovernorSelectedLocally);
        previewImage.Picture = governor.GetImage();
        itemName.AlignCenter().Text = Locale.Text(governor.title);
        button.Tooltip = governor.description;
    }

    public void ConfigureWithLaunchData(LaunchData launch, int number, SpriteGenerator pictures, bool isCampaign)
    {
        (panelNumber, onClickCallback) = (number, mapSelect.OnMapSelectedLocally);
        previewImage.Picture = pictures.GetSprite(launch.meta.preview_image_computer);
        itemName.FontSize(Theme.Large).Text = Locale.Text(launch.meta.region_name).ToUpper();
        mapInfoButton.Active = isCampaign;
        // Without multiplayer metadata the pattern doesn't match, so the bonus is hidden just as
        // it is outside versus.
        startingBonusText.Active = launch.multiplayerMetadata is { isVersus: true };
        float bonus = launch.meta.mapIncomeMod;
        // Zero counts as a bonus and gets the plus sign too; a negative value gets no prefix here.
        startingBonusText.Text = Locale.Text("{0} income bonus", (bonus >= 0 ? "+" : "") + Locale.Percent(bonus));
    }

    public void SetSelected(bool forLocalPlayer, bool forOpponent, bool isCoopLobby)
    {
        // In co-op, the players cannot choose the same item, so the first marker is used for either of them.
        bool hasFirstPin = forLocalPlayer || (forOpponent && isCoopLobby);
        bool hasSecondPin = forOpponent && !isCoopLobby;
        // ShowIf alone would leave a gap, since a hidden pin keeps its space in the row. The nodes
        // are therefore switched off as well, and a lone opponent pin moves into the corner.
        localPin.ShowIf(hasFirstPin, forLocalPlayer);
        opponentPin.ShowIf(hasSecondPin, forLocalPlayer: false);
        (localPin.Node.Active, opponentPin.Node.Active) = (hasFirstPin, hasSecondPin);
        (previewImage.Grey, previewImage.Opacity) = forLocalPlayer ? (0, 1) : (0.15f, 0.85f);
        // Cream means that both players chose this card in versus. Otherwise the border takes the
        // colour of the one who did, and the local player wins if both flags are set in co-op.
        if (forLocalPlayer && hasSecondPin)
            button.Border(Theme.Cream, 4);
        else if (forLocalPlayer || forOpponent)
            button.Border(Theme.PlayerColour(forLocalPlayer), 4);
        else
            button.Border(Theme.InkOnDark.Line);
    }

    public void SetDeselected() => SetSelected(forLocalPlayer: false, forOpponent: false, isCoopLobby: false);

    public void OnSelectedLocally() => onClickCallback?.Invoke(panelNumber);

    public void OnInfoPressed() => mapSelect.OnMapInfoButtonSelected(panelNumber);
}
