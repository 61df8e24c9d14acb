/*
 * Polls the soldier and the simulation of its zone late in each frame, and from them decides
 * whether the unit is fighting. That one answer drives both the dust emitter, with two flash
 * emitters below it, and the battle bar. The bar also needs a visible model; the dust does not.
 */
namespace vantor.game;

/// <summary>
/// Shows a unit's fight on the desktop map: flashes and dust around it and, while its model is visible, a bar with the
/// fight's progress on the ground.
/// </summary>
sealed class Firefight(Soldier soldier, TokenView view, BattleBar2d bar) : Component
{
    const float Reach = 72;
    const float BarScale = 0.62f;

    readonly ParticleEmitter dust = new("Dust")
    {
        Picture = EffectPictures.Billow,
        Loop = true,
        PlayAtStart = false,
        Rate = 5,
        Lifetime = 2,
        Radius = Reach,
        Drift = new(5, 7, 0),
        Variety = 0.4f,
        StartSize = 10,
        EndSize = 30,
        StartColor = Color.Hex("#3A332C").WithAlpha(0.6f),
        EndColor = Theme.Sand.WithAlpha(0),
    };

    protected override void WhenCreated()
    {
        Node.Add(dust);
        dust.Add(Flashes(Color.Hex("#FF8A24"), size: 24, rate: 12));
        dust.Add(Flashes(Color.Hex("#FFF3C4"), size: 15, rate: 16));
        bar.verticalNotch.Active = false;
        bar.Node.Scale = new Vector3(BarScale);
        // Replaces the position that FlatBattleBar gave the bar, so that it lies 9 units beyond
        // the edge of the model's stand.
        bar.Node.Position = new Vector3(0, -ModelStand.Radius - 9, 0);
    }

    protected override void LateFrame()
    {
        var local = soldier.zone?.simulation;
        // A unit without a zone or simulation fails the pattern and counts as not fighting, as
        // does one that is still on its way.
        bool isInBattle = local is { fight_active: true } && soldier is { has_arrived: true, isMoving: false };
        bar.Visible(isInBattle && view.Model is { Active: true });
        if (local != null && bar.Node.Active)
            bar.Fill(local.fight_progress);

        dust.FollowGameClock();
        // During a pause neither Play nor Stop is called; the first frame after it applies the
        // current state of the fight.
        if (dust.IsPaused)
            return;
        if (isInBattle)
            dust.Play();
        else
            dust.Stop();
    }

    static ParticleEmitter Flashes(Color color, float size, float rate) =>
        new("Flashes")
        {
            Picture = EffectPictures.Star,
            Loop = true,
            PlayAtStart = false,
            Order = 1,
            Rate = rate,
            Lifetime = 0.35f,
            Radius = Reach,
            Variety = 0.4f,
            StartSize = size,
            EndSize = size / 2,
            StartColor = color,
            EndColor = color.WithAlpha(0.7f),
        };
}
