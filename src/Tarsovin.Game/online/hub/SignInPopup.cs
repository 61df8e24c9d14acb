using Tarsovin.Hub.Protocol;

namespace vantor.menu;

/// <summary>Asks for a hub's address and the player's name, and keeps them once the hub has let the player in.</summary>
public partial class SignInPopup : Component
{
    readonly Fader fader;
    readonly Action? onSignedIn;
    readonly Action? onClosed;

    // What the profile held before the attempt that is under way.
    (string address, string name)? before;
    ButtonEvents? buttonEvents;
    bool isClosing;

    /// <summary>Why the last hub that was tried could not be used. Null until one has failed.</summary>
    public string? LastFailure { get; private set; }

    static HubProfile Profile => SteamManager.Profile;
    static bool IsAddressForced => HubProfile.ForcedAddress != "";

    bool WouldSignOut => address.Text.Trim() == "" && SteamManager.Initialized;

    /// <param name="onClosed">Runs however it ends, before <paramref name="onSignedIn"/>.</param>
    public static SignInPopup? Show(Action? onSignedIn = null, Action? onClosed = null)
    {
        if (MenuPopup.FindRoot() is not { } root)
            return null;
        var popup = new SignInPopup(onSignedIn, onClosed);
        root.Add(popup.Node);
        return popup;
    }

    /// <summary>For whatever needs a hub: goes on at once if one is set, and otherwise after signing in.</summary>
    public static void Require(Action then)
    {
        if (SteamManager.Initialized)
            then();
        else
            Show(then);
    }

    public void Submit()
    {
        string typed = address.Text.Trim();
        if (isClosing || before != null)
            return;
        if (WouldSignOut)
            SignOut();
        else if (typed == "")
            ShowFault(Locale.Text("Type the address that the hub printed when it started."));
        else if (HubAddress.ToRoot(typed) == null)
            ShowFault(Locale.Text("That is not an address. It should look like {0}.", Example));
        else
            Try(IsAddressForced ? Profile.Address : typed, PlayerName.Tidy(playerName.Text));
    }

    public void Close()
    {
        if (isClosing)
            return;
        isClosing = true;
        GiveUp();
        fader.FadeOut();
        onClosed?.Invoke();
    }

    protected override void WhenCreated()
    {
        buttonEvents = Scenes.Find<ButtonEvents>();
        buttonEvents?.RegisterKeyDown(ButtonEvent.back_button, OnBackButton);
        fader.FadeIn();
        Refresh();
    }

    // A phone's keyboard would cover the words that say what to type.
    protected override void WhenStarted()
    {
        if (!FrontEnd.IsTouch)
            (IsAddressForced ? playerName : address).Focus();
    }

    // The back key is not asked while a field has the keyboard, which one has from the start.
    protected override void EachFrame()
    {
        if (Interface.TakesKeys && Input.WasPressed(Key.Escape))
            Close();
    }

    protected override void WhenDestroyed()
    {
        GiveUp();
        buttonEvents?.Remove(OnBackButton);
        fader.Destroy();
    }

    bool OnBackButton(ButtonEvents.Key key)
    {
        Close();
        return true;
    }

    void SignOut()
    {
        Profile.Name = playerName.Text;
        SteamManager.SignOut();
        Close();
    }

    void Try(string typed, string name)
    {
        before = (Profile.Address, Profile.Name);
        // The hub learns a name only as a connection begins.
        if (name != Profile.Name)
            SteamManager.Hub.Close();
        (Profile.Address, Profile.Name) = (typed, name);
        SteamManager.Hub.Connect(OnAnswer);
        Refresh();
    }

    void OnAnswer(HubFault outcome)
    {
        if (before == null)
            return;
        if (outcome != HubFault.None)
        {
            GiveUp();
            LastFailure = outcome.Explain();
            ShowFault(LastFailure);
            return;
        }
        before = null;
        Profile.Save();
        DownloadComms.sharedInstance.BeginDownload();
        Close();
        onSignedIn?.Invoke();
    }

    void GiveUp()
    {
        if (before is not { } kept)
            return;
        before = null;
        (Profile.Address, Profile.Name) = kept;
        SteamManager.Disconnect();
    }

    void ShowFault(string text)
    {
        Refresh();
        (fault.Text, faultRow.Active) = (text, true);
    }

    void Refresh()
    {
        bool isTrying = before != null;
        (tryingRow.Active, faultRow.Active) = (isTrying, false);
        submit.Interactable = address.Interactable = playerName.Interactable = !isTrying;
        submit.Label.English = !isTrying && WouldSignOut ? "Sign out" : "Sign in";
    }
}
