namespace vantor.game;

/// <summary>The number of steps from one zone to every other zone, counted from neighbour to neighbour.</summary>
public class ZoneSteps
{
    public enum Mode
    {
        /// <summary>Over land and bridges only.</summary>
        standard,

        /// <summary>Water may be crossed.</summary>
        water,
    }

    public const byte Unreachable = 255;

    public static readonly int ModeCount = Enum.GetNames<Mode>().Length;

    public readonly byte[,] steps;

    public ZoneSteps(int zoneCount)
    {
        steps = new byte[ModeCount, zoneCount];
        for (int mode = 0; mode < ModeCount; mode++)
        for (int zone = 0; zone < zoneCount; zone++)
            steps[mode, zone] = Unreachable;
    }

    public byte this[int modeIndex, int zoneIndex]
    {
        get => steps[modeIndex, zoneIndex];
        set => steps[modeIndex, zoneIndex] = value;
    }

    public byte this[Mode mode, int zoneIndex] => steps[(int)mode, zoneIndex];
}
