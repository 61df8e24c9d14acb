/*
 * Turns a campaign into a map. ConfigureWithCampaign picks a layout, pairs its zones with the
 * stages by position, marks each zone, outlines the won and the lost areas and paints the land
 * into rt. The borders and markers live in cam, which starts inactive, so Show(true) must be
 * called before they appear. SelectGauntlet moves the selection later without painting the land
 * again.
 */
namespace vantor.menu;

/// <summary>
/// A map of the campaign, on which each stage is a province. <see cref="rt"/> is the picture of the land. <see
/// cref="ShowOn"/> puts the borders and markers on a sheet that shows this picture.
/// </summary>
public partial class MenuCampaignMinimap : Component
{
    const float GroupOutline = 20;

    static readonly Vector2 MapSize = new(1920, 1080);

    /// <summary>
    /// Has the same 16:9 shape as MapSize, so PaintLand can use one factor for both axes: 1440 /
    /// 1920 = 0.75.
    /// </summary>
    public readonly RenderTexture rt = new(1440, 810);
    public readonly UiMeshRenderer zoneGroupWon = new UiMeshRenderer().Color(Theme.Stable.WithAlpha(0.8f)).Fill();
    public readonly UiMeshRenderer zoneGroupLost = new UiMeshRenderer().Color(Theme.Insurgent.WithAlpha(0.8f)).Fill();
    public readonly MenuMinimapPreset[] minimaps = [.. MinimapLayouts.All.Select(MenuMinimapPreset.Of)];

    /// <summary>Contains the borders and markers. Measured in map units, and scaled to the sheet's picture.</summary>
    public readonly Widget cam;

    public MenuCampaignMinimap()
    {
        cam = Stack(zoneGroupWon, zoneGroupLost)
            .Containing(minimaps.Select(layout => layout.Node))
            .Size(MapSize.X, MapSize.Y)
            .At(0, 0)
            .Inactive();
        Stack(cam).Named("Minimap").Fill().ClickThrough().With(this);
    }

    public static void SetupZoneGroup(UiMeshRenderer renderer, List<SvgPolygon> polygons, List<Matrix4x4> matrices)
    {
        List<MutableMesh> bands =
        [
            .. SvgPolygon
                .Merge(polygons, matrices)
                .Select(merged => new MeshTool2d(merged).GenerateOutline(GroupOutline)),
        ];
        // An empty group gets no mesh, which also removes the outline of an earlier campaign.
        renderer.sharedMesh = bands.Count == 0 ? null : MutableMesh.Merge(bands);
    }

    public void ShowOn(MapSheet sheet) => sheet.picture.Add(Node);

    public void Show(bool active) => cam.Active = active;

    public void ConfigureWithCampaign(Campaign campaign)
    {
        var chosen = campaign.PickMinimap(minimaps);
        foreach (var layout in minimaps)
            layout.Node.Active = layout == chosen;
        // Without a layout there is nothing to pair. The loop above has then hidden all layouts.
        if (chosen == null)
            return;

        // Zip stops at the shorter list: with 7 stages and 5 zones, the last two stages get no
        // province.
        var provinces = campaign.gauntlets.Zip(chosen.zones, (stage, zone) => (stage, zone)).ToList();
        foreach (var (stage, zone) in provinces)
            Mark(zone, stage);
        Outline(zoneGroupWon, stage => stage.IsWon);
        // A stage that was not completed belongs to neither group.
        Outline(zoneGroupLost, stage => stage.completed && !stage.IsWon);
        // Painting must follow Mark, because PaintProvince reads isLocked to decide which
        // provinces are grey. A headless run skips only the painting, so the marks and outlines
        // are still set.
        if (!Application.IsHeadless)
            rt.Paint(canvas => PaintLand(canvas, provinces));

        // All zones use the same coordinates, so no transforms are needed.
        void Outline(UiMeshRenderer group, Predicate<Gauntlet> belongs)
        {
            var polygons = provinces.FindAll(it => belongs(it.stage)).ConvertAll(it => it.zone.svgPolygon);
            SetupZoneGroup(group, polygons, polygons.ConvertAll(_ => Matrix4x4.Identity));
        }
    }

    public void SelectGauntlet(Gauntlet g, Campaign campaign)
    {
        // A stage that is not in the campaign gives -1, which matches no zone, so the selection is
        // cleared everywhere.
        int index = campaign.gauntlets.IndexOf(g);
        foreach (var (i, zone) in (campaign.PickMinimap(minimaps)?.zones ?? []).Index())
            zone.SetSelected(i == index);
    }

    /// <summary>
    /// Fits the map units to the width of the parent: 960 wide gives a scale of 0.5. Without a
    /// parent the scale is 0.
    /// </summary>
    protected override void LateFrame() => cam.Scale = new((cam.ParentWidget?.Rect.Width ?? 0) / MapSize.X);

    protected override void WhenDestroyed() => rt.Release();

    static void Mark(MenuMinimapZone zone, Gauntlet stage)
    {
        bool isPlayable = stage.campaign.IsPlayable(stage);
        zone.title.English = stage.gauntletName;
        // Playable stages start out selected. SelectGauntlet later narrows this to one.
        zone.SetSelected(isPlayable);
        if (stage.IsWon)
            zone.MarkCompleted();
        else if (stage.completed)
            zone.MarkDefeated();
        else
            zone.MarkUncompleted(isPlayable);
    }
}
