namespace vantor.engine;

/// <summary>Steps a simulated rain texture several times a frame.</summary>
public class CustomRTRainUpdate : Component
{
    /// <summary>A texture that computes its next state from the previous one.</summary>
    public interface ISimulatedTexture
    {
        void Initialize();
        void Update(int steps);
    }

    public required ISimulatedTexture RainCustomRT;
    public int UpdateCount = 4;

    protected override void WhenCreated() => RainCustomRT.Initialize();

    protected override void EachFrame() => RainCustomRT.Update(UpdateCount);
}
