namespace vantor.game;

/// <summary>A small dot that moves between a city's streets, as traffic.</summary>
public class CityDot() : StrollingDot(swayMagnitudeMax: 1 * MapScale.Desktop)
{
    public required SpriteNode sprite;
    City? city;

    public void InitWithCity(City city)
    {
        this.city = city;
        EnterZone(city.zone);
        AppearAt(city.RandomTraversablePosition());
    }

    public override float GetRandomSpeed() => Rand.Float(5, 15) * 0.1f * MapScale.Desktop;

    public override Hex? GetNewRandomGoal() => city?.RandomTraversableHex();

    protected override void ShowAlpha(float value) => sprite.Color = sprite.Color.WithAlpha(value);

    // The node's z only affects the sorting, because the sprite is drawn on the ground. Up close, the dot is hidden at
    // tokens, so that it does not move across their models.
    protected override void DrawAt(Vector2 point)
    {
        Node.WorldPosition = point.ToVector3(city?.dotsOffset.Z ?? 0);
        sprite.Visible = city == null || ModelStand.ScaleNearModels(city.zone, point) > 0;
    }
}
