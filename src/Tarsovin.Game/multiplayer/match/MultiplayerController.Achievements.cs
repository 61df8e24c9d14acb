/*
 * Turns a finished match's score card into unlock attempts. The rematch check runs first, for
 * versus wins and losses alike; the rest need a win and split into a co-op set and a versus set.
 */
namespace vantor.game;

// Awards the achievements for the end of a match. Those of co-op campaigns are awarded when both players have returned
// to the lobby.
public partial class MultiplayerController
{
    const float HardlyAnyReputation = 10;

    bool IsAmongFriends => network.lobbyManager.isFriendsOnly;

    void AwardAchievements(ScoreCard result)
    {
        if (!isCoop)
            AwardRematch();
        if (!result.gameWin)
            return;

        if (isCoop)
        {
            // The lower of the two difficulties counts, so one player on an easier setting holds
            // both back. Without opponent data, Casual is assumed.
            int easier = Math.Min(
                world.launchdata.difficulty,
                world.launchdata.opponentData?.difficulty ?? Difficulty.Casual
            );
            Award(Achievement.casual_acquaintance, !IsAmongFriends);
            Award(Achievement.best_friends, easier >= Difficulty.Brutal);
            Award(Achievement.marriage_material, easier >= Difficulty.MegaBrutal);
            Award(Achievement.what_reputation, result.authority < HardlyAnyReputation);
            return;
        }
        Award(Achievement.crossed_swords);
        Award(Achievement.just_like_the_simulations, IsRanked);
        Award(Achievement.we_were_friends, IsAmongFriends);
        Award(Achievement.clear_conscience, !interactor.HasHelpedInsurgents);
    }

    void AwardRematch()
    {
        // Must compare before the next line overwrites the stored ID, or any known opponent would
        // count as a rematch. An ID of 0 never does.
        Award(Achievement.round_2, cachedOpponentID != 0 && Session.last_versus_opponent == cachedOpponentID);
        Session.last_versus_opponent = cachedOpponentID;
    }

    void Award(Achievement achievement, bool isEarned = true) => world.achievements.TryUnlock(isEarned, achievement);
}
