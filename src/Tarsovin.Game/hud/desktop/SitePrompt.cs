/*
 * Shows a short instruction while the headquarters has yet to be placed, and checks the world each
 * frame to decide on its visibility and wording.
 */
namespace vantor.ui;

/// <summary>Says how to place the headquarters, until it stands. A tutorial gives its own directions.</summary>
public class SitePrompt : HudPart
{
    const string ChooseAZone = "Click a zone, then click the flag that appears there.";
    const string Confirm = "Click the flag to build here, or click another zone.";

    public readonly Box panel;
    public readonly Label step;

    public SitePrompt()
    {
        panel = HudKit.Strip(
            Theme.Icon(MaterialIconKind.FlagPlus, 40).Color(Tone.Accent),
            Column(Theme.Text("Choose a site for your headquarters").Bold(), step = Theme.Text(ChooseAZone).Muted())
                .AlignMiddle()
        );
        // The outer column carries this part and stays active; only the panel inside is switched.
        Column(panel.ClickThrough().Inactive()).Named("SitePrompt").With(this);
    }

    protected override void EachFrame()
    {
        // The pattern is also false while the world is null, so the panel stays hidden until a
        // built world exists.
        panel.Active = world is { IsBuilt: true, simulator.nexusSpawned: false, tutorial.isEnabled: false };
        // A Bubble among the tokens means that the flag is there to click.
        if (panel.Active)
            step.English = world.tokens.HasToken<Bubble>() ? Confirm : ChooseAZone;
    }
}
