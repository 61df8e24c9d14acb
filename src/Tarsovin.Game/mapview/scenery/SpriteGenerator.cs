/*
 * Looks a path up in the dictionary before loading it, so repeated requests share one picture.
 */
namespace vantor.engine;

/// <summary>Returns pictures by resource path, and caches those that exist.</summary>
public class SpriteGenerator
{
    public const float DEFAULT_SPRITE_PIXELS_PER_UNIT = 1;

    readonly Dictionary<string, Picture> cachedSprites = [];

    public Picture? GetSprite(string resourcesPath)
    {
        if (cachedSprites.TryGetValue(resourcesPath, out var known))
            return known;
        var sprite = Resources.Load<Picture>(resourcesPath);
        // A failed load is not stored, so the next request tries again.
        if (sprite != null)
            cachedSprites[resourcesPath] = sprite;
        return sprite;
    }
}
