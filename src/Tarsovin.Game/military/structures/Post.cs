namespace vantor.game;

/// <summary>A fixed structure of the player. Insurgents who control its zone wear down its health.</summary>
public abstract class Post : Token
{
    /// <summary>Shows the health.</summary>
    public IFillObject fillObject
    {
        get => field ?? fillSprite;
        set;
    }

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        lockMovement = true;
        clickable = false;
        discovered = true;
        ShowCalm();
    }

    protected void UseHandle(string templatePath)
    {
        if (SpawnTokenHandle<FillStatusHandle>(templatePath) is { } handle)
            (fillObject, statusSprite) = (handle.fillObject, handle.statusSprite);
    }

    protected void ShowCalm() => statusSprite?.SwitchState("none");

    protected void TakeDamage(float damage)
    {
        health -= damage;
        BounceForAttention(1, 1.4f);
    }

    /// <summary>The damage increases with the square of how badly the zone's fight is going.</summary>
    protected void TakeFightDamage(float worstDamage, ZoneSimulate local)
    {
        float losing = 1 - local.fight_progress;
        TakeDamage(worstDamage * (losing * losing));
    }

    protected void LimitHealth(bool isInvincible) =>
        health = isInvincible ? global.fort_hq_max_health : Maths.Clamp(health, 0, global.fort_hq_max_health);

    /// <summary>
    /// If no health is left, one insurgent dies, and sometimes another in the next turn, when the structure is removed.
    /// </summary>
    protected void MakeLastStandIfDestroyed(ZoneSimulate local)
    {
        if (health > 0)
            return;
        ShowCalm();
        local.r2rr -= 1;
    }
}
