/*
 * Checks when turns end and in which order the parts of a turn are simulated, by stepping frames
 * and reading the turn number. The constructor plays two turns, sets normal speed and starts a
 * fresh turn, so each test has a whole turn ahead of it. Small recording classes registered with
 * the simulator note the calls they receive.
 */
namespace Tarsovin.Game.Tests;

// At normal speed, a turn takes 66 frames.
public sealed class ClockTests : IDisposable
{
    readonly TestGame game = TestGame.Start(Launcher.FloodPlains, seed: 7);

    public ClockTests()
    {
        game.PlayTurns(2);
        Clock.SetSpeedInterval(Simulator.GameSpeed.Play);
        Clock.ResetTurn();
    }

    Simulator Clock => game.World.simulator;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The 200 frames are longer than three turns of 66, so a pause that counted would surely end a
    /// turn.
    /// </summary>
    void PauseForAWhile()
    {
        Clock.Pause();
        game.PlayFrames(200);
        Clock.SetSpeedInterval(Simulator.GameSpeed.Play);
    }

    /// <summary>
    /// Allows four frames either way: for 26, the turn must be the same after 22 frames and the
    /// next one after 30.
    /// </summary>
    void AssertTurnEndsIn(int frames)
    {
        int turn = game.Turn;
        game.PlayFrames(frames - 4);
        Assert.Equal(turn, game.Turn);
        game.PlayFrames(8);
        Assert.Equal(turn + 1, game.Turn);
    }

    [Fact]
    public void Pauses_do_not_count_towards_the_length_of_a_turn()
    {
        int turn = game.Turn;
        PauseForAWhile();
        game.PlayFrames(20);
        PauseForAWhile();
        game.PlayFrames(20);

        Assert.Equal(turn, game.Turn);
        // Only the 20 and 20 frames outside the pauses count, which leaves 26 of 66.
        AssertTurnEndsIn(26);
    }

    [Fact]
    public void An_order_just_after_a_pause_does_not_freeze_the_game()
    {
        PauseForAWhile();
        game.PlayFrames(5);

        Clock.ResetTurn();

        // ResetTurn starts the turn over, so the five frames already played do not shorten it.
        AssertTurnEndsIn(66);
    }

    [Fact]
    public void Each_quarter_of_a_turn_is_simulated_once_and_in_order_even_at_a_low_frame_rate()
    {
        Clock.SetSpeedInterval(Simulator.GameSpeed.Uber);
        int turn = game.Turn;
        // Waiting for a new turn lets the witness join at the start of one, so that its record
        // begins with quarter 0.
        game.PlayUntil(() => game.Turn > turn);
        var witness = new Witness();
        Clock.Add(witness, "witness");

        game.PlayUntil(() => game.Turn > turn + 2);

        Assert.Equal("01230123", witness.Seen);
    }

    [Fact]
    public void The_speed_buttons_change_the_speed_by_one_step()
    {
        // Play is 1, so four steps up give 2, 3, 4 and again 4, the fastest. Five steps down end
        // at 0 and stay there.
        Assert.Equal([2, 3, 4, 4], Enumerable.Range(0, 4).Select(_ => (int)Clock.Faster()));
        Assert.Equal([3, 2, 1, 0, 0], Enumerable.Range(0, 5).Select(_ => (int)Clock.Slower()));

        Clock.Faster();
        game.PlayFrames(30);
        // The step up from 0 gives normal speed again. After 30 of 66 frames 36 are left, or 0.6
        // seconds at 60 frames a second.
        Assert.InRange(Clock.TimeTilNextSimulation().TotalSeconds, 0.55, 0.65);
    }

    [Fact]
    public void An_object_that_registers_late_is_still_called_for_all_phases_of_loading()
    {
        var latecomer = new Latecomer();

        Clock.Add(latecomer, "latecomer");

        // No frame is played in between, so Add itself must make up for all five phases in order.
        Assert.Equal([1, 2, 3, 4, 5], latecomer.Phases.Select(phase => (int)phase));
        Assert.Equal((true, false), (Clock.Remove(latecomer), Clock.Remove(latecomer)));
    }

    sealed class Latecomer : ISimulateQ0, ISimulationSetup
    {
        public readonly List<LoadPhase> Phases = [];

        public void SimulateQ0(WorldSimulation global, WorldController world) { }

        public void Setup(WorldSimulation global, WorldController world, LoadPhase phase) => Phases.Add(phase);
    }

    sealed class Witness : ISimulateQ0, ISimulateQ1, ISimulateQ2, ISimulateQ3
    {
        /// <summary>
        /// Adding a number to a string appends its digit, so the text records the order of the
        /// calls.
        /// </summary>
        public string Seen = "";

        public void SimulateQ0(WorldSimulation global, WorldController world) => Seen += 0;

        public void SimulateQ1(WorldSimulation global, WorldController world) => Seen += 1;

        public void SimulateQ2(WorldSimulation global, WorldController world) => Seen += 2;

        public void SimulateQ3(WorldSimulation global, WorldController world) => Seen += 3;
    }
}
