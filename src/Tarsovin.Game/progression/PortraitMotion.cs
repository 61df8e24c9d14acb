namespace vantor.ui;

/// <summary>
/// Animates a governor's portrait inside its frame. It always breathes and sways. While it is active, it also leans
/// forward and nods.
/// </summary>
public class PortraitMotion(Image portrait) : Component
{
    // Slightly larger than the frame, so that no edge is visible when it moves.
    const float RestingScale = 1.08f;
    const float LeanScale = 0.12f;
    const float LeanSeconds = 0.2f;

    /// <summary>Indexed by the last word of the name of a governor's animator.</summary>
    static readonly Dictionary<string, Manner> Manners = new()
    {
        ["civilservant"] = new(3.6f, 1.2f, 2.5f),
        ["economist"] = new(4.2f, 1.8f, 1.5f),
        ["general"] = new(5, 0.3f, 2),
        ["banker"] = new(4.6f, 1.5f, 1),
        ["smuggler"] = new(2.8f, 2.2f, 1.5f),
        ["warlord"] = new(5.6f, 0.8f, 1),
        ["tankcommander"] = new(2.6f, 0.6f, 3),
        ["developmentdirector"] = new(3.2f, 1.4f, 3),
    };

    public bool isActive;

    Manner manner = new(4, 1, 1);
    float lean;
    float phase;

    /// <param name="Breath">The length of a breath, in seconds.</param>
    /// <param name="Sway">Degrees to either side.</param>
    /// <param name="Nod">Percent of the portrait's height.</param>
    readonly record struct Manner(float Breath, float Sway, float Nod);

    public void MoveLike(Partner governor) => manner = Manners[governor.animator.Split('_')[^1]];

    protected override void EachFrame()
    {
        lean = Maths.MoveTowards(lean, isActive ? 1 : 0, Time.UnscaledDelta / LeanSeconds);
        portrait.IsIdleAnimation = lean == 0;
        // The phase runs over two breaths, because one sway takes as long.
        phase = (phase + Time.UnscaledDelta * MathF.Tau / manner.Breath) % (2 * MathF.Tau);
        float nod = lean * manner.Nod / 100 * MathF.Max(0, MathF.Sin(2 * phase));
        portrait.Scale = new(RestingScale + 0.015f * MathF.Sin(phase) + lean * LeanScale);
        portrait.Angle = manner.Sway * MathF.Sin(phase / 2);
        portrait.Position = new(0, -nod * portrait.Size.Y, 0);
    }
}
