namespace vantor.menu;

/// <summary>Widgets that the campaign and challenge screens of both front ends share.</summary>
public static class CampaignLook
{
    public static Image RegionPicture() => Theme.Picture().Cover().Set(image => image.Radius = Theme.Corner);

    /// <summary>Shows how much of a region each side controls at the start.</summary>
    public static Widget ZoneControl(Label government, Label insurgents) =>
        Column(
            Theme.StatLine("Government control", government.Color(Tone.Good), MaterialIconKind.AccountGroup),
            Theme.StatLine("Insurgent control", insurgents.Color(Tone.Bad), MaterialIconKind.AccountAlert)
        );

    /// <summary>The card that announces the insurgents' new tactic.</summary>
    public static Box IntelligenceReport(PerkInfoStatic tactic)
    {
        tactic.title.FontSize = Theme.Largest;
        tactic.description.FontSize(Theme.Large).Color(Tone.Text);
        return Theme
            .Paper(
                Row(
                        Column(
                                Theme.Overline("INTELLIGENCE REPORT"),
                                Theme.Heading("The Insurgents have adapted").Color(Tone.Bad)
                            )
                            .Gap(8)
                            .Grow(),
                        new Stamp("URGENT", Theme.Larger).Opacity(0.85f)
                    )
                    .Gap(32)
                    .AlignMiddle(),
                Theme.Divider(),
                Column(tactic).Margin(0, 24),
                Theme.Paragraph("They will use this tactic in every region from now on.").Muted().Italic()
            )
            .Pad(48)
            .Width(Theme.DesktopOrTouch(1040, 1500));
    }
}
