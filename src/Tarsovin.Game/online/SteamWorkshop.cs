namespace vantor.game;

/// <summary>The desktop's store of players' scenarios.</summary>
// TODO: the store comes with the web services.
public class SteamWorkshop
{
    public SteamUGCHandler steamUGCHandler => throw new NotImplementedException();
}

public class SteamUGCHandler
{
    public void SetItemVote(ulong item, int vote, Action<bool> onComplete) => throw new NotImplementedException();
}
