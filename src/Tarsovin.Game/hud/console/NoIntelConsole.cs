/*
 * Builds a console page with an eye, the zone's name and a terrain tile, and fills it from a
 * zone's controller. The constructor lays the widgets out once, and ShowForZone rewrites them on
 * each call, so the page does not follow the zone between calls. Styling the eyes is static and
 * takes its widgets as arguments, so it works without a page.
 */
namespace vantor.ui;

/// <summary>The console page for a zone on which the player does not have full intel.</summary>
public class NoIntelConsole : CenterConsole
{
    static float EyeSize => Theme.DesktopOrTouch(56, 88);

    public readonly Label zoneName = Theme.Subheading();
    public readonly FillImage intelEye = HudKit.IntelEye(EyeSize);
    public readonly Image noIntelEye = Theme.Icon(MaterialIconKind.EyeOff, EyeSize).Muted();
    public readonly Label centerText = Theme.Text().Muted();
    public readonly StateSprite terrain = HudKit.TerrainIcons(Theme.Larger);
    public readonly Label terrainTitle = Theme.Caption();
    public readonly ToolTip terrainToolTip;

    public NoIntelConsole()
    {
        var terrainTile = Column(terrain, terrainTitle).Gap(4).Centered().MinWidth(Theme.DesktopOrTouch(88, 140));
        terrainToolTip = HudKit.Tip(terrainTile, "The kind of zone.");
        Row(
                Stack(intelEye, noIntelEye).Tooltip("The eye fills as you gather Intel on this zone."),
                Column(zoneName, centerText).Gap(4).Grow(),
                Theme.UprightDivider().Height(72),
                terrainTile
            )
            .Gap(16)
            .Pad(24, 8, 16, 8)
            .AlignMiddle()
            .Named("NoIntelConsole")
            .With(this);
    }

    /// <summary>
    /// Exactly one of the two eyes is active. The fill is clamped to 0 to 1, so an intel of 1.2
    /// shows a full eye.
    /// </summary>
    public static void StyleNoIntelEye(ZoneController zone, FillImage intelEye, Image noIntelEye)
    {
        intelEye.Active = zone.simulation.some_intel;
        noIntelEye.Active = !intelEye.Active;
        intelEye.fill = Maths.Clamp01(zone.simulation.intel);
    }

    public override void OnClick() => gameView.zoneOverview.OpenWithSound();

    public void ShowForZone(ZoneController zone)
    {
        // The name serves twice: in lower case it selects the sprite, and unchanged it is the key
        // for the translated caption.
        string kind = EnumStringifier.ToString(zone.core_zone_type);
        zoneName.Text = zone.DisplayName;
        consoleBackground.SwitchState("solid");
        terrain.SwitchState(kind.ToLowerInvariant());
        terrainTitle.Text = Locale.Text(kind);
        StyleNoIntelEye(zone, intelEye, noIntelEye);
        // This reads the eye's state, so StyleNoIntelEye must run first.
        centerText.Text = intelEye.Active ? Locale.Text("- Gathering Intel -") : Locale.Text("- No Intel Available -");
    }
}
