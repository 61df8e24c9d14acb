/*
 * Draws one trainee's chip and ties its timer, dragger and animation together. Create builds the
 * chip but returns its SoldierTrainingTimer, not the widget. The timer gets an invisible fill
 * image and the months label, and LateFrame reads that fill back to restyle the badge and the
 * labels.
 */
namespace vantor.ui;

/// <summary>
/// A trainee's chip on the panel: grey with a progress ring and the remaining months, and bright when it is ready.
/// </summary>
sealed class TrainingChip : Widget
{
    const float OpacityWhileDragged = 0.4f;

    public static float ChipWidth => Theme.DesktopOrTouch(80, 140);
    public static float ChipHeight => Theme.DesktopOrTouch(100, 148);

    readonly Partisan party;
    readonly SoldierTrainingTimer timer;
    readonly DeploymentDragger dragger;
    readonly TokenBadge badge;
    readonly Label months;
    readonly Label ready;

    TrainingChip(Partisan party, MaterialIconKind glyph)
    {
        this.party = party;
        // Invisible. It holds the progress for the badge's ring, and the picture for dragging.
        var fill = new FillImage { Opacity = 0, toSprite = Theme.Glyph(glyph) };
        this.AsColumn()
            .Centered()
            .Gap(8)
            .Pad(0, Theme.DesktopOrTouch(0, 4), 0, 0)
            .Size(ChipWidth, ChipHeight)
            .Containing(
                badge = Theme
                    .Badge(glyph, Theme.Track, Theme.DesktopOrTouch(52, Theme.MinControlSize))
                    .Pivot(0.5f, 0.5f),
                months = Theme.Caption().Bold().MaxWidth(ChipWidth - 8),
                ready = Theme.Caption("Ready").Bold().Color(Tone.Accent).MaxWidth(ChipWidth).Inactive(),
                fill.Fill()
            );
        CatchesPointer = IsIdleAnimation = true;

        timer = Attach(new SoldierTrainingTimer { fill = fill, text = months });
        dragger = Attach(new DeploymentDragger());
        // Deployment3d.ReloadGui loops this state by name, so both sides must take the name from
        // ReadyStateOf.
        Attach(new Animator().State(ReadyStateOf(party), 1.4f, Pulse));
    }

    public static SoldierTrainingTimer Create(Partisan party, MaterialIconKind glyph) =>
        new TrainingChip(party, glyph).timer;

    public static string ReadyStateOf(Partisan party) =>
        party switch
        {
            Partisan.Expert => "DeployExpertReady3d",
            Partisan.National => "DeployNatReady3d",
            _ => "DeploymentReady",
        };

    /// <summary>
    /// The constructor leaves dragger.trainee unset, so the tooltip can be attached only once the
    /// chip starts. A chip without a trainee gets none.
    /// </summary>
    protected override void WhenStarted()
    {
        base.WhenStarted();
        if (dragger.trainee is { } trainee)
            this.Tooltip(() => dragger.deployment.Describe(trainee));
    }

    protected override void LateFrame()
    {
        base.LateFrame();
        bool isReady = timer.fill.fill >= 1;
        var partyColor = UnitGlyphs.ColorOf(party);
        // An unfinished chip is 30% of the way from the track's colour to its party's colour.
        badge.Color = isReady ? partyColor : Color.Lerp(Theme.Track, partyColor, 0.3f);
        badge.Ring.FillAmount = isReady ? 0 : timer.fill.fill;
        // A missing trainee also counts as not dragged and stays opaque.
        badge.Opacity = dragger.trainee?.token == null ? 1 : OpacityWhileDragged;
        ready.Active = isReady;
        months.Active = !isReady;
    }

    /// <summary>
    /// The scale is 1 at t = 0, 1.1 at 0.5 and 1 again at 1, so a loop repeats without a jump.
    /// </summary>
    void Pulse(float t) => badge.Scale = new Vector3(1 + 0.05f * (1 - MathF.Cos(t * MathF.Tau)));
}
