/*
 * Builds the sign-in dialog and connects its widgets to the handlers in the rest of the class. The
 * constructor, which Show calls, lays out the dialog and fills the fields from the profile before
 * it subscribes to them. The fader comes last because it needs the finished dialog, and
 * WhenCreated then fades it in.
 */
using Tarsovin.Hub.Protocol;

namespace vantor.menu;

public partial class SignInPopup
{
    public const string HubProgram = "Tarsovin.Hub";

    const string Example = "192.168.1.20:5170";
    const int MaxAddressLength = 200;

    public readonly TextField address = Theme.Field(maxLength: MaxAddressLength);
    public readonly TextField playerName = Theme.Field(maxLength: PlayerName.MaxLength);
    public readonly Label fault = Theme.Paragraph().Color(Theme.Warning);
    public readonly Button submit;

    /// <summary>
    /// Refresh hides this row and shows the next one only during an attempt. ShowFault runs outside
    /// attempts, so the two are not visible together.
    /// </summary>
    readonly Widget faultRow;
    readonly Widget tryingRow;

    SignInPopup(Action? onSignedIn, Action? onClosed)
    {
        (this.onSignedIn, this.onClosed) = (onSignedIn, onClosed);
        var dialog = Theme.Dialog(
            880,
            Row(Theme.Heading("Sign in to a hub").Grow(), Theme.CloseButton(Close)).Gap(16).AlignMiddle(),
            Theme.Paragraph(
                "A hub is a small server for multiplayer, leaderboards and shared scenarios. You can play without one."
            ),
            Row(
                    Named("Hub address", address).Grow(),
                    Named("Your name", playerName).Width(Theme.DesktopOrTouch(300, 520))
                )
                .Gap(16),
            Theme.Caption().Wrapped().Set(hint => hint.Text = Hint()),
            faultRow = Row(Theme.Icon(MaterialIconKind.AlertCircle).Color(Theme.Warning), fault.Grow())
                .Gap(16)
                .AlignMiddle(),
            tryingRow = Row(Theme.Spinner(Theme.Larger), Theme.Text("Contacting the hub").Muted())
                .Gap(16)
                .AlignMiddle(),
            Theme.Actions(Theme.QuietButton("Cancel", Close), submit = Theme.MainButton("Sign in", Submit))
        );
        Theme.Canvas(Theme.Order.Popup, dialog).Named(nameof(SignInPopup)).With(this);

        address.Placeholder.Text = Example;
        // With a forced address, Submit saves the profile's own address instead of this text.
        address.IsReadOnly = IsAddressForced;
        address.SetWithoutNotify(Profile.AddressInUse);
        playerName.SetWithoutNotify(Profile.Name);
        // Emptying the address while a hub is set turns the button into "Sign out", so each edit
        // needs a refresh.
        address.Changed += _ => Refresh();
        address.Submitted += _ => Submit();
        playerName.Submitted += _ => Submit();

        fader = new Fader(dialog, Fader.Hidden);
        // Close only starts the fade-out, so the node must stay until that ends.
        fader.OnDidHide += _ => Node.Destroy();
    }

    static Widget Named(string english, TextField field) => Column(Theme.Overline(english), field).Gap(8);

    /// <summary>
    /// The forced address is checked first, because it can't be emptied to sign out.
    /// </summary>
    static string Hint() =>
        IsAddressForced ? Locale.Text("The address is set by the variable {0}.", "TARSOVIN_SERVER_URL")
        : SteamManager.Initialized ? Locale.Text("To sign out, leave the address empty.")
        : Locale.Text(
            "Anyone can run one: start {0}, which comes with the game, and type the address that it prints.",
            HubProgram
        );
}
