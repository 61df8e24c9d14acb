namespace vantor.ui;

/// <summary>
/// A dot that stands for fighters of one side. The uplink map does not use it: it only shows insurgents, for which
/// <see cref="MultiplayerMinimapRebelDots"/> makes its own dots.
/// </summary>
public class MultiplayerMinimapDot : MultiplayerMinimapToken
{
    public Type type;

    public MultiplayerMinimapDot() =>
        image
            .State("rebel", BasicPictures.Disc, Theme.Insurgent)
            .State("int", BasicPictures.Disc, Theme.Coalition)
            .State("nat", BasicPictures.Disc, Theme.National);

    public enum Type
    {
        Rebel,
        IntSoldier,
        NatSoldier,
    }

    public void Init(Type type, Vector2 position)
    {
        ChangeType(type);
        ChangePosition(position);
    }

    public void ChangePosition(Vector2 position) => Node.Position = (this.position = position).ToVector3();

    public void ChangeType(Type type)
    {
        this.type = type;
        if (image.images.ElementAtOrDefault((int)type) is { } look)
            image.SwitchState(look);
    }
}

/// <summary>A picture with several states at a position on the uplink map.</summary>
public class MultiplayerMinimapToken : Component
{
    public readonly StateSprite image;
    public Vector2 position;

    public MultiplayerMinimapToken() => image = new StateSprite(new Image().Size(12).At(0, 0).With(this));
}
