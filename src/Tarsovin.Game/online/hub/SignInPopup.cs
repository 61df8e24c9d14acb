using Tarsovin.Hub.Protocol;

namespace vantor.menu;

/// <summary>
/// Asks for the address of a hub and the player's name. They are saved when the hub has accepted the player.
/// </summary>
public partial class SignInPopup : Component
{
    readonly Fader fader;
    readonly Action? onSignedIn;
    readonly Action? onClosed;

    // The profile's values before the current attempt; null if there is none.
    (string address, string name)? before;
    ButtonEvents? buttonEvents;
    bool isClosing;

    /// <summary>Why the last attempt has failed; null if none has.</summary>
    public string? LastFailure { get; private set; }

    static HubProfile Profile => SteamManager.Profile;
    static bool IsAddressForced => HubProfile.ForcedAddress != "";

    bool WouldSignOut => address.Text.Trim() == "" && SteamManager.Initialized;

    /// <param name="onClosed">Called whenever the pop-up closes, before <paramref name="onSignedIn"/>.</param>
    public static SignInPopup? Show(Action? onSignedIn = null, Action? onClosed = null)
    {
        if (MenuPopup.FindRoot() is not { } root)
            return null;
        var popup = new SignInPopup(onSignedIn, onClosed);
        root.Add(popup.Node);
        return popup;
    }

    /// <summary>
    /// Calls <paramref name="then"/> immediately if a hub is set, or else after the player has signed in.
    /// </summary>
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
        CancelAttempt();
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

    // On a phone, the keyboard would cover the explanation.
    protected override void WhenStarted()
    {
        if (!FrontEnd.IsTouch)
            (IsAddressForced ? playerName : address).Focus();
    }

    // ButtonEvents ignores the back key while a text field has the focus, so check it here.
    protected override void EachFrame()
    {
        if (Interface.TakesKeys && Input.WasPressed(Key.Escape))
            Close();
    }

    protected override void WhenDestroyed()
    {
        CancelAttempt();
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

    void Try(string addressToSave, string name)
    {
        before = (Profile.Address, Profile.Name);
        // The name is only sent when connecting, so connect again.
        if (name != Profile.Name)
            SteamManager.Hub.Close();
        (Profile.Address, Profile.Name) = (addressToSave, name);
        SteamManager.Hub.Connect(OnAnswer);
        Refresh();
    }

    void OnAnswer(HubFault outcome)
    {
        if (before == null)
            return;
        if (outcome != HubFault.None)
        {
            CancelAttempt();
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

    void CancelAttempt()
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
