namespace Tarsovin.Engine;

/// <summary>A visual made of flat quads, which are collected anew every frame and drawn in batches.</summary>
public abstract class QuadVisual(string name) : Visual(name)
{
    /// <summary>Like <see cref="Widget.IsIdleAnimation"/>, but does not apply to child nodes.</summary>
    public bool IsIdleAnimation { get; set; }

    protected override string DefaultShader => "sprite";

    /// <summary>Adds its quads, in world space, for this camera.</summary>
    protected internal abstract void Draw(IQuadSink quads, Camera camera);
}

/// <summary>
/// A parallelogram, given by its bottom left corner and the two edges from there. Without a picture, it is filled with
/// its colour.
/// </summary>
public readonly record struct Quad(Picture? Picture, Vector3 Corner, Vector3 Right, Vector3 Up, Color Color)
{
    /// <summary>The fraction that is drawn, clockwise from the top.</summary>
    public float Fill { get; init; } = 1;
}

public interface IQuadSink
{
    void Add(in Quad quad);
}
