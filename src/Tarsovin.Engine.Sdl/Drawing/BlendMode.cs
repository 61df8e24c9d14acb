namespace Tarsovin.Engine.Sdl;

/// <summary>How a shader's output is blended and depth-tested. Things are drawn in this order.</summary>
enum BlendMode
{
    /// <summary>Opaque. Writes to the depth buffer, so that it hides what is behind it.</summary>
    Solid,

    /// <summary>Translucent. Hidden by solid things in front of it.</summary>
    Decal,

    /// <summary>Translucent. Drawn over everything.</summary>
    Overlay,
}
