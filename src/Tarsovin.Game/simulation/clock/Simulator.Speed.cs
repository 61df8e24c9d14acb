namespace vantor.game;

public partial class Simulator
{
    public enum GameSpeed
    {
        Pause,
        Play,
        Fast,
        Faster,
        Uber,
    }

    /// <summary>The length of a turn at each speed.</summary>
    public readonly TimeSpan[] intervals =
    [
        TimeSpan.FromDays(1), // Never reached, because the clock stands still during a pause.
        TimeSpan.FromMilliseconds(1100),
        TimeSpan.FromMilliseconds(600),
        TimeSpan.FromMilliseconds(450),
        TimeSpan.FromMilliseconds(60),
    ];

    /// <summary>The factor by which each speed is faster than normal.</summary>
    public readonly float[] multipliers;
    public readonly float[] animationMultipliers = [0f, 1f, 1.6f, 2f, 2.5f];
    public GameSpeed currentInterval = GameSpeed.Play;

    public Simulator()
    {
        multipliers = new float[intervals.Length];
        for (int i = 1; i < intervals.Length; i++)
            multipliers[i] = (float)(GetTimeSpan(GameSpeed.Play).TotalSeconds / intervals[i].TotalSeconds);
    }

    public GameSpeed GetGameSpeed() => currentInterval;

    public bool IsSpeed(GameSpeed speed) => speed == currentInterval;

    public TimeSpan GetTimeSpan(GameSpeed speed) => intervals[(int)speed];

    public void Pause() => SetSpeedInterval(GameSpeed.Pause);

    public GameSpeed Faster()
    {
        if (currentInterval != GameSpeed.Uber)
            SetSpeedInterval(currentInterval + 1);
        return currentInterval;
    }

    public GameSpeed Slower()
    {
        if (currentInterval != GameSpeed.Pause)
            SetSpeedInterval(currentInterval - 1);
        return currentInterval;
    }

    public void SetSpeedInterval(GameSpeed speed)
    {
        int index = (int)speed;
        if (index < 0 || index >= intervals.Length)
        {
            Log.Error("Game speed out-of-bounds for index {0}", index);
            return;
        }

        if (speed != currentInterval)
        {
            if (speed == GameSpeed.Pause)
                GlobalState.IsSpeedPaused.Retain();
            else if (currentInterval == GameSpeed.Pause)
                GlobalState.IsSpeedPaused.Release();
        }

        currentInterval = speed;
        deltaTimeMultiplier = multipliers[index];
        deltaTimeAnimationMultiplier = animationMultipliers[index];
    }

    /// <summary>Slows this game down while it is ahead of the other player's, or the connection is slow.</summary>
    /// <param name="factor">How many times longer each turn takes.</param>
    public void SetMultiplayerSpeed(float factor)
    {
        if (factor > 0f)
            mpTimeMultiplier = factor;
    }

    /// <summary>Gives the players of a versus match more time for each turn.</summary>
    /// <param name="factor">Is multiplied by that of <see cref="SetMultiplayerSpeed"/>.</param>
    public void SetMultiplayerSlowdownSpeed(float factor)
    {
        if (factor > 0f)
            mpTimeSlower = factor;
    }
}
