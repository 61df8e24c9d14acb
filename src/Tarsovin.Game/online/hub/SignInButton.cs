namespace vantor.menu;

/// <summary>Opens the sign-in pop-up. If a hub is set, its text shows the player's name and that hub.</summary>
public class SignInButton : Component
{
    public readonly Button button;

    /// <param name="onClosed">Called when the pop-up has been closed, even if the hub has not changed.</param>
    public SignInButton(Action? onClosed = null)
    {
        void Closed()
        {
            Refresh();
            onClosed?.Invoke();
        }

        button = Theme
            .QuietButton("Sign in", () => SignInPopup.Show(onClosed: Closed), MaterialIconKind.ServerNetwork)
            .With(this);
    }

    protected override void WhenEnabled() => Refresh();

    void Refresh()
    {
        if (SteamManager.Initialized)
            button.Label.Text = Locale.Text(
                "{0} on {1}",
                SteamManager.Profile.Name,
                new Uri(SteamManager.Profile.Root).Authority
            );
        else
            button.Label.English = "Sign in";
    }
}
