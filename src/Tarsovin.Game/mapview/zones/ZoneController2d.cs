namespace vantor.game;

/// <summary>A zone of the touch front end's flat map.</summary>
public class ZoneController2d : ZoneController
{
    public override void SetHammerAlpha(AnimatorHelper hammer) => HammerSign.Tint(hammer, this);
}
