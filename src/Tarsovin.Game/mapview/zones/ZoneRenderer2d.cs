/*
 * Draws a flat-map zone by setting values on its own materials. Calls from outside start or stop
 * effects, and EachFrame advances the scanner, bars, pulse and grey fade. Selection and hovering
 * share the second selection mesh: the pulse sets its material's colour, and the hover fader works
 * on the same mesh. WhenCreated must run before any hover call, because it creates that fader.
 */
namespace vantor.game;

/// <summary>A zone of the flat map. It has materials that no other zone uses.</summary>
public class ZoneRenderer2d() : ZoneRenderer(pulseAlpha: 0.35f)
{
    /// <summary>The selection's border, and the fill for its pulse and for hovering.</summary>
    public required MeshNode[] selectionMeshrenderer;
    public GameCamera2d? touchCamera;

    public MeshNode[] selectionMeshfilter => selectionMeshrenderer;

    /// <summary>
    /// Throws if it is read before WhenCreated has set it.
    /// </summary>
    Fader hoverFader
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>
    /// Created on first use, so a call may come before the first frame.
    /// </summary>
    ShaderEffect scanner =>
        field ??= new(
            fillRenderer.OwnMaterial,
            "SHOWSCANNER",
            "_AlphaGrid",
            ZoneLooks.ScannerSpeed,
            playDuringPause: true
        );
    ShaderEffect bars =>
        field ??= new(fillRenderer.OwnMaterial, "SHOWBARS", "_AlphaBars", ZoneLooks.BarsSpeed, playDuringPause: true);

    public override void ShowOutline(bool doShow) => outlineRenderer.OwnMaterial.Set("ZONESELECTED", doShow);

    public override void SetSelectionFillColor(Color color) =>
        selectionMeshrenderer[1].OwnMaterial.Set("_Color", color);

    public override void ShowSelectionFill(bool state)
    {
        selectionMeshrenderer[0].Visible = selectionMeshrenderer[1].Visible = state;
        var border = selectionMeshrenderer[0].OwnMaterial;
        // Changes only the alpha and keeps the border's current colour.
        border.Set("_Color", border.GetColor("_Color").WithAlpha(state ? 1 : 0));
    }

    public override void EngageScreenGrabMode(bool engage) { }

    public override void OnSelect(ZoneController? previous, UIToken.FailReason failReason)
    {
        ShowSelectionFill(true);
        // Ends a pulse left from an earlier selection. A new one starts only without a fail
        // reason; otherwise the zone is marked as selected but does not pulse.
        selectionPulse.Stop(-1);
        if (failReason == UIToken.FailReason.None)
            selectionPulse.Bounce();
        base.OnSelect(previous, failReason);
    }

    public override void OnDeselect(ZoneController? next)
    {
        base.OnDeselect(next);
        selectionPulse.Stop(-1);
        ShowSelectionFill(false);
    }

    public override void BeginHover() => hoverFader.FadeIn();

    public override void EndHover() => hoverFader.FadeOut();

    public override void ShowBars() => bars.Show();

    public override void ShowBars(float seconds) => bars.Show(seconds);

    public override void HideBars() => bars.Hide();

    public override void ShowScanner() => scanner.Show();

    public override void ShowScanner(float seconds) => scanner.Show(seconds);

    public override void HideScanner() => scanner.Hide();

    public override void ShowGrayscale(bool doShow) => grayfader.Fade(doShow);

    protected override void WhenCreated()
    {
        // Gives this zone its own copy, so that its grey does not spread to others. Sprites must
        // take the material after this step, or they keep the earlier one.
        grayscaleMaterial = grayscaleMaterial.Copy();
        selectionMeshfilter[0].Active = true;
        hoverFader = new Fader(selectionMeshrenderer[1], 0)
        {
            maxAlpha = 0.3f,
            showSpeed = 1,
            hideSpeed = 1,
        };
        ShowSelectionFill(false);
        SetSelectionFillColor(Color.White);
        ShowOutline(false);
    }

    protected override void EachFrame()
    {
        // Searches again each frame until a camera exists, then registers the listener once.
        if (touchCamera == null)
        {
            touchCamera = Scenes.Find<GameCamera2d>();
            touchCamera?.AddChangeListener(OnCameraChange);
        }
        scanner.Step();
        bars.Step();
        // The pulse changes only the alpha of white, up to the 0.35 given to the base class.
        if (StepPulse())
            SetSelectionFillColor(Color.White.WithAlpha(selectionPulse.current));
        // Leaves early while the grey is not changing, so steps needed in every frame belong above
        // this.
        if (!grayfader.Interpolate(Time.Delta))
            return;
        fillRenderer.OwnMaterial.Set("GRAYSCALE", true).Set("_GrayIntensity", grayfader.current);
        grayscaleMaterial.Set("GRAYSCALE", true).Set("_GrayIntensity", grayfader.current);
    }

    protected override void WhenDestroyed()
    {
        hoverFader.Destroy();
        // The camera may never have been found, in which case there is no listener to remove.
        touchCamera?.RemoveChangeListener(OnCameraChange);
    }
}
