namespace vantor.ui;

/// <summary>The chat between the players of a match.</summary>
// TODO: chat comes with multiplayer.
public class ChatWindowManager : Component
{
    public void HandleChatButton() => throw new NotImplementedException();
}
