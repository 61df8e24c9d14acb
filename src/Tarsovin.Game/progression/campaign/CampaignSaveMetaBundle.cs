/*
 * Turns the summary stored with a quick save into texts and a picture that a screen can show as
 * they are. The region's name and mirroring come from the campaign's selected map instead.
 */
namespace vantor.game;

/// <summary>The description of a campaign's quick save, for the campaign screens.</summary>
public sealed record CampaignSaveMetaBundle(
    Launcher? launcher,
    string mapName,
    string partnerName,
    string difficulty,
    string reputation,
    string stability,
    string peaceProgress,
    Picture? preview,
    bool isMirrored,
    string dateTimeMeta
)
{
    public static CampaignSaveMetaBundle GetCampaignMeta(SaveMeta meta, Campaign? campaign)
    {
        var map = Launcher.GetByIdent(meta.mapIdent);
        // An unknown map identifier gives no picture. Without a selected map, the name is
        // "Unknown" and nothing is mirrored.
        return new(
            map,
            campaign?.gauntlet?.gauntletName ?? "Unknown",
            Partner.GetByIdent(meta.partnerIdent).title,
            Locale.Text(Difficulty.ByName(meta.difficulty)),
            Locale.Number(meta.reputation, 0),
            Figures.Stability(meta.stability / 100),
            Locale.Percent(meta.peaceProgress),
            map == null ? null : Resources.Load<Picture>(map.preview_image),
            campaign?.gauntlet is { flip_map: true },
            meta.DescribeDate()
        );
    }
}
