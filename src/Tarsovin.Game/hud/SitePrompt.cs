namespace vantor.ui;

/// <summary>
/// Tells the player how to place the headquarters, until that has been done. Hidden in tutorials, which explain it
/// themselves.
/// </summary>
public class SitePrompt : HudPart
{
    static string ChooseAZone =>
        FrontEnd.IsTouch
            ? Locale.T("Tap a zone, then tap the flag that appears there.")
            : Locale.T("Click a zone, then click the flag that appears there.");
    static string Confirm =>
        FrontEnd.IsTouch
            ? Locale.T("Tap the flag to build here, or tap another zone.")
            : Locale.T("Click the flag to build here, or click another zone.");

    public readonly Box panel;
    public readonly Label step;

    public SitePrompt()
    {
        panel = Theme.Strip(
            Theme.Icon(MaterialIconKind.FlagPlus, Theme.DesktopOrTouch(40, 64)).Color(Tone.Accent),
            Column(
                    Theme.Text("Choose a site for your headquarters").Bold(),
                    step = Theme.Text(ChooseAZone).Muted().Wrapped()
                )
                .AlignMiddle()
        );
        Column(panel.MinHeight(HudKit.StripHeight).MaxWidth(820).ClickThrough().Inactive())
            .Named("SitePrompt")
            .With(this);
    }

    protected override void EachFrame()
    {
        panel.Active = world is { IsBuilt: true, simulator.nexusSpawned: false, tutorial.isEnabled: false };
        if (panel.Active)
            // The bubble is the flag that appears in the chosen zone.
            step.English = world.tokens.HasToken<Bubble>() ? Confirm : ChooseAZone;
    }
}
