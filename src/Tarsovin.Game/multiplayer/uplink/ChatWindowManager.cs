namespace vantor.ui;

// TODO: chat comes with multiplayer.
public class ChatWindowManager : Component
{
    public void HandleChatButton() => throw new NotImplementedException();
}
