/*
 * Shows the region's stability against its insecurity in two bars and a headline, between the
 * counts of supporters and hostile people. The constructor only lays the widgets out. ReloadGui
 * computes every value afresh from the world's simulation and its zones, and keeps nothing between
 * calls.
 */
namespace vantor.ui;

/// <summary>
/// The console page for the whole region. It is never shown: while the whole region is selected, the console shows the
/// news instead.
/// </summary>
public class RegionConsole : CenterConsole, IReloadGui
{
    public readonly ProgressIndicator greenIndicator = HudKit.NamedBar("Stability", Theme.Stable);
    public readonly ProgressIndicator redIndicator = HudKit.NamedBar("Insecurity", Theme.Insurgent);
    public readonly Label textIndicator = Theme.Subheading();
    public readonly Label leftText = Theme.Figure().Color(Tone.Good);
    public readonly Label rightText = Theme.Figure().Color(Tone.Bad);
    public readonly Widget LeftSectionsupportersBox;

    public RegionConsole() =>
        Row(
                LeftSectionsupportersBox = Theme.Stat("Supporters", leftText).Width(Theme.DesktopOrTouch(120, 180)),
                Column(textIndicator, greenIndicator, redIndicator).Gap(2).Grow(),
                Theme.Stat("Hostile", rightText).Width(Theme.DesktopOrTouch(120, 180))
            )
            .Gap(16)
            .Pad(16, 8)
            .AlignMiddle()
            .Named("RegionConsole")
            .With(this);

    public override void OnClick() => gameView.region.OpenWithSound();

    public virtual void ReloadGui()
    {
        consoleBackground.SwitchState("hollow");

        var global = world.simulation;
        // Insecurity is one minus the mean security of the zones, each counting equally. With 0.5,
        // 0.7 and 0.9 the mean is 0.7, so the red bar gets 0.3.
        float insecurity = 1 - world.zones.Sum(zone => zone.simulation.security_level_perc) / world.zones.Length;
        greenIndicator.SetValue(Figures.Progress(global));
        redIndicator.SetValue(insecurity);
        // The headline is net stability: progress of 0.6 with insecurity of 0.25 passes 0.35 to
        // ShortOfFull, and P0 formats the result as a whole percentage.
        textIndicator.Text = Locale.Text(
            "Region Stability: {0:P0}",
            ProgressIndicator.ShortOfFull(Figures.Progress(global) - insecurity)
        );
        leftText.Text = Locale.Number(global.gov_supporter);
        rightText.Text = Locale.Number(global.hostile_supporter);
    }
}
