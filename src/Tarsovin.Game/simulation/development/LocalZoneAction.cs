namespace vantor.game;

/// <summary>A project under way in one zone.</summary>
public class LocalZoneAction(
    ZoneAction action,
    int start_turn,
    LocalZoneAction.State state,
    ZoneActions.Builder builder,
    (AnimatorHelper animator, Vector2 position)? hammer,
    float initial_points
)
{
    public enum State
    {
        Unknown,

        /// <summary>Started by an expert, without a builder.</summary>
        ForcedActive,
        Active,
        Canceled,
        Completed,
    }

    public readonly ZoneAction action = action;
    public (AnimatorHelper animator, Vector2 position)? hammer = hammer;
    public int start_turn = start_turn;
    public State state = state;
    public ZoneActions.Builder builder = builder;
    public float build_points = initial_points;

    public bool shouldBeDeleted => state is State.Canceled or State.Completed;

    /// <summary>
    /// Progress from 0 to 1: the smaller of the share of the work done and the share of the minimum time passed.
    /// </summary>
    public float progress =>
        MathF.Min(
            action.cost_to_build > 0f ? Maths.Clamp01(build_points / action.cost_to_build) : 1f,
            action.minimum_time_to_do > 0 ? (float)TurnsRunning / action.minimum_time_to_do : 1f
        );

    internal bool IsBuilt => build_points >= action.cost_to_build && TurnsRunning >= action.minimum_time_to_do;

    int TurnsRunning => Simulator.gameturn - start_turn;
}
