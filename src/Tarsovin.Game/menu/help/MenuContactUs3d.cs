/*
 * Collects a support message and posts it as a web form. Send checks the fields and the two busy
 * flags, builds the form and starts Post, which waits for the reply without blocking the menu.
 * Post sets the flags that CanSendMail reads, so a second message is refused during sending and
 * for a while after a success.
 */
using System.Collections;

namespace vantor.menu;

/// <summary>A form for sending a message to the support.</summary>
public class MenuContactUs3d : MenuScreen3d
{
    const float CooldownSeconds = 25;
    const string emailPlaceholder = "you@example.com";

    /// <summary>
    /// Send looks up the category with the dropdown's index, so both must use this same list in the
    /// same order.
    /// </summary>
    static readonly string[] subjectFields =
    [
        Locale.T("Game Crashing"),
        Locale.T("Found a Bug"),
        Locale.T("Got a suggestion"),
        Locale.T("Other"),
    ];
    static readonly string bodyPlaceholder = Locale.T(
        "Tell us about your issue. Please give as much information as possible including how to reproduce it. The faster we can find it, the faster we can fix it! Thanks! :)"
    );

    public readonly Dropdown subject = Theme.Dropdown(subjectFields);
    public readonly TextField email = Theme.Field(emailPlaceholder);
    public readonly TextField body = Theme.TextArea(bodyPlaceholder);
    public readonly Toggle systemInfo = Theme.Checkbox("Include information about my system", onChange: PlayClick);
    public readonly Toggle notifications = Theme.Checkbox("Send me news about the game", onChange: PlayClick);
    public bool runningCooldown;
    /// <summary>
    /// True from the start of the request until its reply arrives, whether it succeeds or fails.
    /// </summary>
    public bool sendingMail;

    public MenuContactUs3d(DoZOR3d mainMenu)
        : base(mainMenu) =>
        MenuLook
            .Sheet(
                "Contact Us",
                OnBack,
                1000,
                Theme.FormRow("Subject", subject),
                Theme.FormRow("Your e-mail address", email),
                body.Grow(),
                systemInfo,
                notifications,
                Row(Theme.LinkButton("Privacy Policy", PrivacyPolicy), Spacer(), Theme.MainButton("Send", Send))
                    .AlignMiddle()
            )
            .With(this);

    public static void SendFail() =>
        Ask.Tell("Error", "An error has occured whilst attempting to send your report, sorry!");

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        runningCooldown = sendingMail = false;
        // Keep the message while the player reads the privacy policy.
        if (!forward)
            return;
        email.Text = body.Text = "";
        // Set without notifying, as PlayClick would otherwise make a sound while the screen opens.
        systemInfo.SetWithoutNotify(false);
        notifications.SetWithoutNotify(false);
    }

    public void PrivacyPolicy() => mainMenu.GoForwardWithSound(mainMenu.privacyPolicy);

    /// <summary>
    /// A field that still contains the placeholder address counts as empty.
    /// </summary>
    public bool CanSendMail() =>
        email.Text is not ("" or emailPlaceholder) && body.Text != "" && !sendingMail && !runningCooldown;

    public void Send()
    {
        SoundController.Click();
        // A refused click still makes its sound, but only the log says why nothing was sent.
        if (!CanSendMail())
        {
            Log.Debug("Unable to Send");
            return;
        }
        var form = new Dictionary<string, string>
        {
            ["email"] = email.Text,
            ["news"] = notifications.IsOn ? "1" : "0",
            ["cat"] = Locale.Text(subjectFields[subject.Value]),
            ["desc"] = body.Text,
            ["prod"] = "Tarsovin: Veltrane",
        };
        // The key is left out entirely unless the player agreed, whereas the news choice is sent
        // as 0 or 1 either way.
        if (systemInfo.IsOn)
            form["sysinfo"] = Utils.SystemInformation();
        StartRoutine(Post(WebRequest.PostForm(Addresses.SupportRootURL + "/gamesupport.php", form)));
    }

    static void PlayClick(bool isOn)
    {
        if (isOn)
            SoundController.Click();
        else
            SoundController.Clack();
    }

    IEnumerator Post(WebRequest request)
    {
        sendingMail = true;
        yield return request.Send();
        sendingMail = false;
        // Only the exact reply "ok" counts as success. Anything else keeps the message and starts
        // no cooldown, so the player can try again at once.
        if (request.Text != "ok")
        {
            SendFail();
            yield break;
        }
        // Clearing the text also makes CanSendMail refuse until something new is written. The
        // address stays for a further message.
        body.Text = "";
        Ask.Tell(
            "Bug Report Sent",
            "You've successfully sent your bug report. Thanks for taking the time to help us improve the game!"
        );
        // Set after the pop-up is opened and held for 25 seconds, during which Send does nothing
        // but click and log.
        runningCooldown = true;
        yield return Wait.Seconds(CooldownSeconds);
        runningCooldown = false;
    }
}
