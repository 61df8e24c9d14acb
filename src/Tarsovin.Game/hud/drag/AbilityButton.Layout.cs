namespace vantor.ui;

public partial class AbilityButton
{
    // In one scenario, a helicopter replaces the drone. In another one, a sentry turret replaces the garrison. Their
    // tooltips show abilityName, so their names in this table are not used.
    static readonly (string state, MaterialIconKind glyph, string name)[] Looks =
    [
        ("ngo_builder", MaterialIconKind.Excavator, Locale.T("Aid Builders")),
        ("airstrike", MaterialIconKind.Airplane, Locale.T("Airstrike")),
        ("drone", MaterialIconKind.Quadcopter, Locale.T("Drone")),
        ("fort", MaterialIconKind.ChessRook, Locale.T("Garrison")),
        ("helicopter", MaterialIconKind.Helicopter, Locale.T("Drone")),
        ("turret", MaterialIconKind.TowerFire, Locale.T("Garrison")),
        ("ping", MaterialIconKind.MapMarkerRadius, Locale.T("Ping")),
    ];

    public readonly StateSprite icon;

    /// <summary>Shows how much of the cooldown has passed.</summary>
    public readonly FillImage fill;
    public readonly StateSprite background;
    public readonly Animator animator;

    /// <summary>
    /// The name of an ability that a scenario has renamed, or "REQUEST" for one that asks the other player for support.
    /// Otherwise empty.
    /// </summary>
    public readonly Label abilityName;

    readonly Box nameplate;

    public AbilityButton()
    {
        var face = new AbilityFace();
        fill = face.Fill;
        icon = new StateSprite(face.Glyph);
        foreach (var (state, glyph, _) in Looks)
            icon.State(state, Theme.Glyph(glyph));
        background = new StateSprite(face.Plate)
            .State("int", AbilityFace.Disc, Theme.Coalition)
            .State("nat", AbilityFace.Disc, Theme.National)
            .State("request", AbilityFace.Disc, Theme.Warning)
            .State("ping", AbilityFace.Disc, Theme.Gold);
        animator = face
            .Animator.State(HiddenState, 0.01f, _ => face.Pose(0, 0))
            .State(ArriveState, 0.4f, t => face.Pose(Maths.SmoothStep(0.3f, 1, t) + 0.2f * MathF.Sin(t * MathF.PI), t));

        abilityName = Theme.Caption().Bold().Color(Theme.Brown).AlignCenter();
        nameplate = new Box(abilityName).Color(Theme.Cream).Rounded().Pad(8, 0).Inactive();
        Column(face, nameplate).Named("AbilityButton").Gap(4).AlignCenter().Tooltip(HowToUse).With(this);
    }

    protected override void LateFrame() => nameplate.Active = abilityName.Text.Length > 0;

    string HowToUse()
    {
        string name = nameplate.Active
            ? abilityName.Text
            : Locale.Text(Array.Find(Looks, look => look.state == icon.currentState).name);
        return $"{name}\n{Locale.Text("Drag it onto a zone to use it.")}";
    }
}
