/*
 * Divides the frames since the last update by the elapsed real time, so the label shows an average
 * over at least half a second: 31 frames in 0.5 s give 62 fps.
 */
namespace com.vantorstudios.foundation;

/// <summary>Shows the frame rate in its node's label.</summary>
public class FPSMeter : Component
{
    const float updatePeriod = 0.5f;

    Label? m_text;
    float m_cycleStartTime;
    int m_cycleStartFrame;

    protected override void EachFrame()
    {
        float elapsed = Time.Real - m_cycleStartTime;
        if (elapsed < updatePeriod)
            return;
        m_text ??= Need<Label>();
        m_text.Text = $"{Maths.RoundToInt((Time.FrameCount - m_cycleStartFrame) / elapsed)} fps";
        m_cycleStartTime = Time.Real;
        m_cycleStartFrame = Time.FrameCount;
    }
}
