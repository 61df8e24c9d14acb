/*
 * Shows one message as a row with an event icon, a text and an optional caption. The constructor
 * registers one icon state for each event type in ChatFormatHelper, and ConfigureText picks among
 * them by the event's name. Rows are reused: ConfigureText can be called again with another
 * message, or with null to hide the row.
 */
using static vantor.ui.ChatWindowManager;

namespace vantor.ui;

/// <summary>One message in a chat window.</summary>
public class ChatMessage : Component
{
    public readonly Box canvasGroup;
    public readonly Label textText = Theme.Paragraph();
    public readonly Label caption = Theme.Caption().Wrapped();
    public readonly StateSprite eventIcon = new(Theme.Picture().Size(24));

    public ChatMessage()
    {
        // If there is no room for all messages, the oldest are cut off instead.
        textText.ShrinksToFit = caption.ShrinksToFit = false;
        foreach (var (eventType, format) in ChatFormatHelper.eventFormat)
            eventIcon.State($"{eventType}", Theme.Glyph(format.icon));
        canvasGroup = new Box(eventIcon, Column(textText, caption).Grow())
            .AsRow()
            .Gap(8)
            .AlignTop()
            .Color(Color.Clear)
            .With(this);
    }

    public void ConfigureText(MessageBundle? bundle)
    {
        canvasGroup.Opacity = 1;
        canvasGroup.Active = bundle != null;
        if (bundle == null)
        {
            textText.Text = "";
            return;
        }
        // Places are sent with their English names, because the players may use different languages.
        bool namesPlaces = bundle.eventType is >= ChatEventType.AAPing and <= ChatEventType.RequestFort;
        // The range above relies on the order of ChatEventType. An event declared between AAPing
        // and RequestFort gets its texts translated, while typed chat (NONE) lies outside and
        // stays as written.
        string InOwnLanguage(string text) => namesPlaces ? Locale.Text(text) : text;

        // This lookup throws for an event type that has no entry in eventFormat.
        var format = ChatFormatHelper.eventFormat[bundle.eventType];
        (caption.English, caption.Active) = (format.caption, format.caption != "");
        var colour = Theme.PlayerColour(isLocal: bundle.ID == Lobbies.LocalUser);
        textText.Text = Locale
            .Text(format.english, [Lobbies.NameOf(bundle.ID), .. bundle.messages.Select(InOwnLanguage)])
            .Replace("<color=white>", $"<color=#{colour.ToHex(withAlpha: true)}>");
        eventIcon.Node.Active = bundle.eventType != ChatEventType.NONE;
        eventIcon.SwitchState($"{bundle.eventType}");
        eventIcon.color = colour;
    }
}
