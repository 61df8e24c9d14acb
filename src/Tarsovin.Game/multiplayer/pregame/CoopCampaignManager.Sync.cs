using static vantor.game.NetworkReceiver.Reciever;
using CoopProgress = vantor.game.GameSettings.CoopProgress;

namespace vantor.game;

// Synchronises the two players' records of their campaign. One player sends their record. The other one compares it
// with their own and sends back the record with more wins, which both then use. The host starts, either by sending its
// own record or by asking for the guest's. A record is not replaced if it is not the one for the connected player
// (idMatch), or if a stage has already been subtracted from it for a match (levelReduced).
public partial class CoopCampaignManager
{
    bool hasHostSentCampaignSyncRequest;

    [MemberNotNullWhen(true, nameof(current))]
    public bool LoadCampaignIfAvailable()
    {
        if (Network.GetOtherPlayer() is not { } other)
            return false;
        if (RecordOf(other) is not { } found)
        {
            PerformSync(requestFromOpponent: true);
            return false;
        }
        found.SanitiseDifficulties();
        found.SanitiseWinCount();
        current = found;
        Settings.Save();
        PerformSync(requestFromOpponent: false);
        return true;
    }

    public void PerformSync(bool requestFromOpponent)
    {
        if (!Network.isHosting)
            return;
        if (current != null)
            Send(nameof(ReceiveCampaignSyncRequest), current);
        else if (requestFromOpponent && !hasHostSentCampaignSyncRequest)
        {
            hasHostSentCampaignSyncRequest = true;
            multiplayer.SendToOther(nameof(RequestCampaignSync));
        }
    }

    [NetworkReceiver(METHOD)]
    public void RequestCampaignSync()
    {
        if (Network.isFromHost && current != null)
            Send(nameof(ReceiveCampaignSyncRequest), current);
    }

    /// <param name="id">The id under which the sender has stored the record, which is the receiver's own id.</param>
    [NetworkReceiver(METHOD)]
    public void ReceiveCampaignSyncRequest(ulong id, int wins, int plays, bool isPaused, object[] difficulties)
    {
        if (current == null)
            LoadCampaignIfAvailable();
        if (Read(wins, plays, isPaused, difficulties) is { } theirs)
        {
            if (current == null && id == Lobbies.LocalUser)
                Begin(theirs);
            else if (idMatch && wins > current.winCount && !levelReduced)
                Adopt(theirs, current);
            current?.SanitiseWinCount();
        }
        Settings.Save();
        if (current == null)
        {
            Log.Error("A coop campaign doesn't exist. Cannot send response to sync request.");
            multiplayer.SendToOther(nameof(ReceiveNoCampaignData));
            return;
        }
        Send(nameof(ReceiveCampaignSyncResponse), current);
        onCampaignSync?.Invoke(current.isPaused);
    }

    [NetworkReceiver(METHOD)]
    public void ReceiveCampaignSyncResponse(ulong id, int wins, int plays, bool isPaused, object[] difficulties)
    {
        if (!idMatch)
            return;
        if (!levelReduced && Read(wins, plays, isPaused, difficulties) is { } theirs)
            Adopt(theirs, current);
        Settings.Save();
        onCampaignSync?.Invoke(current.isPaused);
    }

    [NetworkReceiver(METHOD)]
    public void ReceiveNoCampaignData() => onCampaignSync?.Invoke(false);

    static void Adopt(CoopProgress theirs, CoopProgress ours) =>
        (ours.winCount, ours.playCount, ours.isPaused, ours.difficulties) = (
            theirs.winCount,
            theirs.playCount,
            theirs.isPaused,
            theirs.difficulties
        );

    /// <summary>Returns null if the values are impossible.</summary>
    CoopProgress? Read(int wins, int plays, bool isPaused, object[] difficulties) =>
        wins is >= 0 and <= Stages
        && plays is >= 0 and < int.MaxValue / 2
        && difficulties.Length == Stages
        && difficulties.All(entry => entry is int and >= Difficulty.NeverWonGame and <= Difficulty.MegaBrutal)
            ? new(Network.sender, plays, wins, isPaused, [.. difficulties.Cast<int>()])
            : null;

    void Send(string method, CoopProgress record) =>
        multiplayer.SendToOther(
            method,
            record.id,
            record.winCount,
            record.playCount,
            record.isPaused,
            record.difficulties
        );
}
