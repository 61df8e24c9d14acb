/*
 * Switches between the list and a notice that says why it is empty. After each answered request,
 * UpdateLeftPanel checks whether there is anything to show, gets the message and a possible remedy
 * from WhyEmpty, and puts them on the notice. The notice's button then runs that remedy.
 */
namespace vantor.menu;

// What is shown instead of an empty list.
public partial class MenuScenarioBrowser
{
    public readonly Widget leftPanel = Column();
    public readonly Widget empty = Column();
    public readonly Label emptyText = Theme.Paragraph().Muted().AlignCenter();
    public readonly Button emptyButton = Theme.QuietButton("");

    /// <summary>
    /// What the notice's button does, renewed by each UpdateLeftPanel. Null means that the player
    /// can do nothing, and the button is hidden.
    /// </summary>
    Action? remedy;

    /// <summary>Whether the current list comes from the scenario store.</summary>
    protected abstract bool NeedsStore { get; }

    public void UpdateLeftPanel()
    {
        // An empty list stays visible while more items are available, because its loading row is
        // what requests them.
        ShowList(Shown.Count > 0 || scroller.moreItemsAvailable);
        (string message, string button, remedy) = WhyEmpty();
        emptyText.Text = Locale.Text(message);
        emptyButton.Label.Text = Locale.Text(button);
        emptyButton.Active = remedy != null;
    }

    public void GoNoScenarios() => remedy?.Invoke();

    /// <summary>
    /// The missing sign-in is checked first, so it is named as the reason even if a request has
    /// failed too. The texts are translated by UpdateLeftPanel.
    /// </summary>
    protected virtual (string message, string button, Action? remedy) WhyEmpty() =>
        NeedsStore && !SteamManager.Initialized
            ? (
                Locale.T("Players share their scenarios through a hub. Sign in to one to browse them."),
                Locale.T("Sign in"),
                () => SignInPopup.Show(ReloadGui)
            )
        : hasStoreFailed ? (Locale.T("The scenario store did not answer."), Locale.T("Try Again"), ReloadGui)
        : (Locale.T("No scenarios were found."), "", null);

    /// <summary>
    /// Arranges the notice and leaves it inactive, so it stays hidden until ShowList asks for it.
    /// </summary>
    protected Widget EmptyPanel() =>
        empty
            .Containing(
                Theme.Icon(MaterialIconKind.ScriptTextOutline, Theme.DesktopOrTouch(96, 128)).Color(Tone.Track),
                emptyText.MaxWidth(720),
                emptyButton.OnClick(GoNoScenarios)
            )
            .Gap(24)
            .Pad(32)
            .Centered()
            .Grow()
            .Inactive();

    protected virtual void ShowList(bool isShown) => (leftPanel.Active, empty.Active) = (isShown, !isShown);
}
