namespace vantor.game;

/// <summary>The flat headquarters of the touch front end.</summary>
public partial class CommandWorld2d : CommandWorld
{
    /// <summary>The concrete floor, which gradually covers the sand or grass as the headquarters grows.</summary>
    public required SpriteNode floor_end;

    /// <summary>First sand, then grass.</summary>
    public required List<SpriteNode> floorSprites;
    public WorldMeta2d? meta;

    public override void FadeFloor(float percentage) =>
        floor_end.Color = floor_end.Color.WithAlpha(Maths.Clamp01(percentage));

    public void Configure(WorldMeta2d description)
    {
        meta ??= description;
        UpdateFloor();
    }

    public void UpdateFloor()
    {
        if (meta?.floorType is not (WorldMeta.FloorType.Sand or WorldMeta.FloorType.Grass))
            return;
        floorSprites[0].Active = meta.floorType == WorldMeta.FloorType.Sand;
        floorSprites[1].Active = meta.floorType == WorldMeta.FloorType.Grass;
    }
}
