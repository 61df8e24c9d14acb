namespace vantor.game;

public partial class GameSettings
{
    [Serializable]
    public class GameProgress
    {
        public const int maxLocalScores = 15;

        public DynBitSet completedAchievements = new();
        public DynBitSet completedTutorialModes = new();

        /// <summary>In the order in which they were achieved.</summary>
        public List<HighScoreEntry> highScores = [];
        public int highestDifficultyCampaign = Difficulty.NeverWonGame;

        public void AddHighScore(HighScoreEntry entry)
        {
            if (highScores.Exists(other => other.score == entry.score && other.map == entry.map))
            {
                Log.Debug("Attempted to add duplicate entry {0} to local high scores.", entry);
                return;
            }
            highScores.Add(entry);
            if (highScores.Count <= maxLocalScores)
                return;

            int lowest = 0;
            for (int i = highScores.Count - 1; i > 0; i--)
                if (highScores[i].score < highScores[lowest].score)
                    lowest = i;
            Log.Debug("Removing lowest score {0}", lowest);
            highScores.RemoveAt(lowest);
        }
    }

    /// <summary>The progress of a co-op campaign with one other player.</summary>
    [Serializable]
    public class CoopProgress()
    {
        /// <summary>The other player's id.</summary>
        public ulong id;
        public int playCount;

        /// <summary>
        /// Usually one more than <see cref="CoopCampaignManager.winCount"/>, the number of completed stages. Each match
        /// first lowers this by 1, but not below 1, and a victory then adds 2, up to the number of stages.
        /// </summary>
        public int winCount;

        /// <summary>The difficulty on which each stage was won, or -1.</summary>
        public int[] difficulties = [];
        public bool isPaused;

        public CoopProgress(ulong id, int playCount, int winCount, bool isPaused, int[]? difficulties = null)
            : this()
        {
            this.id = id;
            this.playCount = playCount;
            this.winCount = winCount;
            this.isPaused = isPaused;
            this.difficulties =
                difficulties
                ??
                [
                    .. Enumerable
                        .Range(0, CoopCampaignManager.Stages)
                        .Select(stage => stage < winCount ? Difficulty.Casual : Difficulty.NeverWonGame),
                ];
        }

        public void SanitiseDifficulties()
        {
            // The last stage cannot have been won before the others.
            if (winCount < difficulties.Length)
                difficulties[^1] = Difficulty.NeverWonGame;
        }

        public void SanitiseWinCount() => winCount = Math.Min(winCount, playCount + 1);
    }
}
