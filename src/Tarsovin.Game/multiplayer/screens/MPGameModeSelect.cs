/*
 * Offers co-op and versus as two cards and leads to the shared screen for the selected mode. Each
 * card is a MultiplayerModeSelectPanel that takes its texts and picture from a ModeSelectBundle
 * and calls GoCoop or GoVersus when clicked. Both end in GoTo, which checks the connection,
 * configures the next screen for the mode and then opens it.
 */
using System.Net.NetworkInformation;

namespace vantor.menu;

/// <summary>The choice between co-op and versus.</summary>
public class MPGameModeSelect : MenuScreen3d
{
    public MPGameModeSelect(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        // The second value must match a state that the panel registers, "coop" or "versus". The
        // panel also compares it with "coop" to choose the glyph.
        ModeSelectBundle coop = new(
            Locale.T("Co-Op"),
            "coop",
            Locale.T(
                "Govern two neighbouring regions together. Send each other money, soldiers and air support, and climb a campaign of nine stages."
            )
        );
        ModeSelectBundle versus = new(
            Locale.T("Versus"),
            "versus",
            Locale.T(
                "Race a rival to a stable region, and quietly help the Insurgents in theirs. Wins raise your Skill and your league."
            )
        );
        var panels = Row(
            new MultiplayerModeSelectPanel(coop, GoCoop),
            new MultiplayerModeSelectPanel(versus, GoVersus)
        );
        Theme.Page("Multiplayer", OnBack, panels.Gap(48).Centered().Grow()).With(this);
    }

    public void GoCoop() => GoTo(mainMenu.multiSelectedMode.ConfigureForCoop);

    public void GoVersus()
    {
        // Runs before the configuration for versus, and also when GoTo then stops because the
        // player is offline.
        mainMenu.InitializePlayerVersusRank();
        GoTo(mainMenu.multiSelectedMode.ConfigureForVersus);
    }

    void GoTo(Action configure)
    {
        // Either an initialised SteamManager or an available network is enough to go on; the
        // message appears when both are missing.
        if (!SteamManager.Initialized && !NetworkInterface.GetIsNetworkAvailable())
        {
            Ask.Tell("Offline", "You are currently offline.", "Close");
            return;
        }
        // The next screen serves both modes, so it has to be configured before it is opened.
        configure();
        mainMenu.GoForwardWithSound(mainMenu.multiSelectedMode);
    }
}

/// <summary>The English title and description of a mode, and the name of its picture's state.</summary>
public sealed record ModeSelectBundle(string title, string image, string description)
{
    /// <summary>
    /// An empty image name leaves the picture in its current state and writes a debug message. Any
    /// other name has to be registered on stateImage beforehand.
    /// </summary>
    public void SetLoadout(Label titleText, Label descriptionText, StateSprite stateImage)
    {
        (titleText.English, descriptionText.English) = (title, description);
        if (image == "")
            Log.Debug("No image provided for loadout");
        else
            stateImage.SwitchState(image);
    }
}

/// <summary>A card for one mode. Its title is highlighted while the pointer is over it.</summary>
public class MultiplayerModeSelectPanel : Component
{
    /// <summary>
    /// While true, Highlight returns early, so the colours and hasFocus stay as they were. The
    /// click action does not depend on it.
    /// </summary>
    public bool forceDisable;

    readonly Label title = Theme.Title();
    readonly Image arrow = Theme.Icon(MaterialIconKind.ChevronRight, 48);

    public MultiplayerModeSelectPanel(ModeSelectBundle mode, Action onClick)
    {
        var description = Theme.Paragraph().Muted().FontSize(Theme.Large).MinHeight(140);
        var picture = new StateSprite(Theme.Picture().Cover().Height(400))
            .State("coop", LobbyLook.ModePicture(isCoop: true))
            .State("versus", LobbyLook.ModePicture(isCoop: false));
        // Has to follow the registration of both states, because it switches to one of them.
        mode.SetLoadout(title, description, picture);
        var emblem = new Image(LobbyLook.ModeGlyph(mode.image == "coop")).Size(56).Color(Tone.Accent);
        new Button(picture, Column(Row(emblem, title.Grow(), arrow).Gap(16).AlignMiddle(), description).Gap(16).Pad(32))
        {
            Silent = true,
        }
            .AsColumn()
            .Width(760)
            .Color(Theme.Dark)
            .Rounded(Theme.PanelCorner)
            .Border(Theme.InkOnDark.Line)
            .Shadowed()
            .Masked()
            .OnClick(onClick)
            .OnHover(() => Highlight(true), () => Highlight(false))
            .With(this);
    }

    public bool hasFocus { get; private set; }

    /// <summary>
    /// Applies the stored state again when the card is enabled, so the colours agree with hasFocus.
    /// </summary>
    protected override void WhenEnabled() => Highlight(hasFocus);

    void Highlight(bool isOver)
    {
        if (forceDisable)
            return;
        hasFocus = isOver;
        title.Tone = arrow.Tone = isOver ? Tone.Accent : Tone.Text;
    }
}
