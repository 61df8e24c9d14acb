/*
 * Walks a dot between random cells away from the border of a soldier's zone, using StrollingDot
 * for the movement and the soldier for side and size.
 */
namespace vantor.game;

/// <summary>One of the patrols that walk around in a soldier's zone.</summary>
public class DumbDot() : StrollingDot(swayMagnitudeMax: 10)
{
    /// <summary>Has the states "nat" and "int".</summary>
    public required StateSprite stateSprite;
    public ScreenSpaceObject? screenDot;

    public void InitWithSoldier(Soldier soldier)
    {
        EnterZone(soldier.boundZone);
        stateSprite.SwitchState(soldier.party == Partisan.National ? "nat" : "int", forceReload: false);
        if (soldier.HasAttachment(TechVariables.AttachmentType.Tank))
        {
            // A tank's dot is twice as large and slower: a speed of 10 becomes 6. Both multiply
            // current values, so initialise a dot once.
            Node.Scale *= 2;
            SetBaseSpeed(0.6f * speed);
        }
        AppearAt(soldier.position);
    }

    public override float GetRandomSpeed() => Rand.Float(5, 15);

    public override Hex? GetNewRandomGoal() => zone?.RandomTraversableHex(avoidBorder: true);

    protected override void ShowAlpha(float value)
    {
        stateSprite.alpha = value;
        screenDot?.SetAlpha(value);
    }

    protected override void WhenDestroyed()
    {
        if (screenDot.Exists())
            screenDot.Destroy();
    }
}
