/*
 * Shows one dialog at a time, reusing the same widgets for each request. Show turns a request away
 * while the window is open or fading. Otherwise it marks a dialog as shown in GlobalState, fills
 * the widgets through Configure and opens the window. The mark is taken back by a fader handler
 * that WhenCreated registers, so closing by the button and by CloseAll need no release of their
 * own.
 */
namespace vantor.game;

/// <summary>A dialog with a title, a text and a picture. It pauses the game, except in a match.</summary>
public class GenericPopup : Window
{
    public record Bundle(string title, string body, string? image, bool allowinteraction);

    public readonly Image image;
    public readonly Label title;
    public readonly Label body;
    public readonly Box cloak;
    public readonly Button button;

    public GenericPopup()
    {
        var card = Theme.Paper(
            image = Theme.Picture().Cover().Height(240),
            title = Theme.Heading().Wrapped(),
            body = Theme.Paragraph(),
            Theme.Actions(button = Theme.OkButton("OK", Close))
        );
        canvasGroup = Stack(cloak = Theme.Scrim(), card.Width(720).Anchor(Anchor.Center))
            .Named("GenericPopup")
            .Fill()
            .With(this);
    }

    /// <summary>Returns false, and shows nothing, if the dialog is open or fading in or out.</summary>
    public bool Show(string title, string body, string? image, bool allowinteraction)
    {
        if (IsOpen() || IsFading())
            return false;
        // Must be matched by the Release in WhenCreated under the same key. The check above keeps
        // a second request from retaining it again while the dialog is up.
        GlobalState.IsDialogShown.Retain(nameof(GenericPopup));
        Configure(new Bundle(title, body, image, allowinteraction));
        Open();
        return true;
    }

    public void CloseAll()
    {
        if (IsOpen() || IsFading())
            Close();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        fader.OnWillHide += _ => GlobalState.IsDialogShown.Release(nameof(GenericPopup));
        SetOptions(
            autopause: false,
            hideui: false,
            autoZoomOut: false,
            disableCameraInteraction: true,
            hideWorld: true,
            disableCamera: false
        );
    }

    void Configure(Bundle request)
    {
        title.Text = request.title;
        body.Text = request.body;
        cloak.Active = !request.allowinteraction;
        if (string.IsNullOrEmpty(request.image))
            Log.Warning("GameDialog with title: '{0}', has no image specified.", request.title);
        else
        {
            // A path that finds nothing makes the picture null, so the image is hidden below and
            // the dialog still opens with its title and text.
            image.Picture = Resources.Find<Picture>(request.image);
            if (image.Picture == null)
                Log.Warning("GameDialog image '{0}' is not found. Popup title: '{1}'.", request.image, request.title);
        }
        image.Active = image.Picture != null;
    }
}
