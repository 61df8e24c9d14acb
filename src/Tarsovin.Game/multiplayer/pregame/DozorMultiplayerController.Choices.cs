/*
 * Exchanges what the two players pick before a match: animal, difficulty, operation name and
 * staff, and also a hash that shows whether their initiative sheets are the same. A sending method
 * passes the name of its receiving method, which then runs in the other player's game. The
 * receivers of choices check or clean the values, store them as the opponent's, set receivedData
 * and raise an event. The launch code later reads the stored values, and there both players must
 * hold the same difficulties to generate the same regions.
 */
using System.Security.Cryptography;
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.engine;

// The choices that each player makes and sends to the other. Invalid numbers are ignored, and texts are sanitised.
public partial class DozorMultiplayerController
{
    const string VersusSheet = "generated/initiative data - VERSUS initiatives";

    /// <summary>
    /// A missing sheet is hashed as zero bytes, so the result is still a text that can be compared.
    /// </summary>
    public static string GetLocalInitiativeSheetHash() =>
        Convert.ToHexString(MD5.HashData(Resources.Bytes(VersusSheet, ".csv") ?? []));

    public void SendOpponentMyAnimal() => SendToOther(nameof(RecieveOpponentAnimalIcon), Settings.multiplayerAnimal);

    [NetworkReceiver(METHOD)]
    public void RecieveOpponentAnimalIcon(int index)
    {
        // Leaves the earlier animal and receivedData as they were if the index is outside the
        // table, instead of falling back to the default animal.
        if (Animal.All.ElementAtOrDefault(index) is not { } animal)
            return;
        (receivedData, opponentPlayerDetails.animalIndex, opponentAnimal) = (true, index, animal);
        animalChange?.Invoke();
    }

    /// <summary>
    /// The values stand in the order of the receiver's parameters.
    /// </summary>
    public void SendOpponentMyDifficulty() =>
        SendToOther(
            nameof(RecieveOpponentDifficulty),
            localPlayerDetails.difficulty,
            localPlayerDetails.difficultyTier.tier,
            Platform.GetStat(TrackedStats.VERSUS_RANK)
        );

    [NetworkReceiver(METHOD)]
    public void RecieveOpponentDifficulty(int difficulty, int tier, int versusRank)
    {
        // Difficulty and tier are checked as a pair before either is stored, because
        // CreateLaunchData uses the higher difficulty of the two players.
        if (!VersusManager.IsTier(difficulty, tier))
            return;
        receivedData = true;
        opponentPlayerDetails.difficulty = difficulty;
        opponentPlayerDetails.difficultyTier = VersusDifficultyTier.CreateDifficultyTier(difficulty, tier);
        // In co-op and friends-only lobbies the bundle follows from the chosen difficulty, in
        // other lobbies from the rank that the opponent sent.
        opponentPlayerDetails.tierBundle =
            lobby.IsCoopLobby() || lobby.isFriendsOnly
                ? VersusManager.GetTierBundleFromDifficulty(difficulty, tier)
                : versusManager.GetTier(versusRank, cache: false);
        difficultyChange?.Invoke();
        onRankingChange?.Invoke();
    }

    public void SendOpponentMyOpName(bool leftName, string? opNamePart)
    {
        // The message only reaches the other player, so the word must be stored here too. A null
        // part is stored and sent as an empty word.
        StoreWord(leftName, opNamePart ?? "");
        SendToOther(nameof(RecieveOpponentName), leftName, opNamePart ?? "");
    }

    [NetworkReceiver(METHOD)]
    public void RecieveOpponentName(bool leftName, string word)
    {
        // The host owns the left word and the guest the right one. If the guest sends leftName as
        // true, it differs from isFromHost, which is false, and the host's word stays.
        if (leftName != network.isFromHost)
            return;
        receivedData = true;
        StoreWord(leftName, CleanWord(word));
        onOperationNameChange?.Invoke();
    }

    public void SendOpponentMyOpName(string fullOpName) => SendToOther(nameof(RecieveOpponentNameVersus), fullOpName);

    [NetworkReceiver(METHOD)]
    public void RecieveOpponentNameVersus(string fullName)
    {
        const int MaxLength = 2 * Constants.OperationCharacterLimit + 1; // Two words and a space
        receivedData = true;
        // Cut after sanitising, so that the limit holds for the text that is stored.
        opponentPlayerDetails.operationName = string.Concat(DovrexUtils.SanitizeChatMessage(fullName).Take(MaxLength));
        onOperationNameChange?.Invoke();
    }

    /// <summary>
    /// Returns one character for each ordinal up to the highest in the set: "1" if it is in the set, and otherwise "0".
    /// </summary>
    public static string AsBits(DynBitSet staff) =>
        string.Concat(
            Enumerable.Range(0, staff.DefaultIfEmpty(-1).Max() + 1).Select(ordinal => staff[ordinal] ? '1' : '0')
        );

    public void SendOpponentMyStaff() => SendToOther(nameof(RecieveOpponentStaff), AsBits(Settings.multiplayerStaff));

    /// <summary>
    /// Replaces the whole earlier selection. "1001" selects the staff with ordinals 0 and 3.
    /// Ordinals beyond the end of the text count as not selected, and positions that belong to no
    /// staff have no effect.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void RecieveOpponentStaff(string bits)
    {
        receivedData = true;
        opponentStaff.Clear();
        opponentStaff.Add(Staff.All.Where(adviser => adviser.ordinal < bits.Length && bits[adviser.ordinal] != '0'));
        onStaffChange?.Invoke();
        opponentPlayerDetails.staff = opponentStaff;
    }

    public void SendInitiativeSheetValidation() =>
        SendToOther(nameof(ValidateInitiativeSheetHash), GetLocalInitiativeSheetHash());

    [NetworkReceiver(METHOD)]
    public void ValidateInitiativeSheetHash(string theirs)
    {
        string ours = GetLocalInitiativeSheetHash();
        if (theirs == ours)
            return;
        // This player's hash is part of their initial data. If that has not been sent yet, send the hash now, so that
        // the other player is warned too.
        if (!initialDataSent)
            SendInitiativeSheetValidation();
        // Only the host reports, so one mismatch is not counted by both players. There the local
        // hash is the host's and the received one the guest's.
        if (network.isHosting && network.connectedPlayers is [var host, var guest])
            Analytics.Kibana(
                "multiplayer_cheat",
                ["modified_sheet", lobby.IsCoopLobby() ? "COOP" : "VS", Describe(host, ours), Describe(guest, theirs)]
            );
        // Both texts are only logged.
        lobby.ReportVersionMismatch($"mismatched hash: {ours} vs {theirs}", "unused");

        static string Describe(SteamPlayerData player, string hash) =>
            $"ID: {player.steamID} Alias: {player.playerDisplayName} Hash: {hash}";
    }

    public static string CleanWord(string word) => DovrexUtils.SanitizeOperationName(word, doTrim: true);

    void StoreWord(bool left, string word)
    {
        if (left)
            operationLeftName = word;
        else
            operationRightName = word;
    }
}
