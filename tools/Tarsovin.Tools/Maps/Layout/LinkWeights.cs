namespace Tarsovin.Tools;

/// <summary>How easy it is to cross between two zones, judged by their tags.</summary>
public static class LinkWeights
{
    const float BridgeFactor = 0.88f;

    public static float Terrain(string[] from, string[] to, BakedCrossing crossing)
    {
        bool Both(params string[] tags) => from.Intersect(tags).Any() && to.Intersect(tags).Any();

        float weight =
            Both(ZoneTags.Grassland, ZoneTags.Scrubland)
            || Both(ZoneTags.Desert, ZoneTags.Forest)
            || Both(ZoneTags.Mountain)
                ? 1
            : Both(ZoneTags.Valley, ZoneTags.Mountain) ? 0.5f
            : from.Concat(to).Contains(ZoneTags.Mountain) ? 0.1f
            : 0.7f;
        return crossing switch
        {
            BakedCrossing.None => 0,
            BakedCrossing.Bridge => weight * BridgeFactor,
            _ => weight,
        };
    }

    /// <summary>A link is as good as the worse of the two zones' roads.</summary>
    public static BakedLinkRoad Road(string[] from, string[] to)
    {
        bool Either(BakedRoadKind kind) => from.Concat(to).Contains(ZoneTags.Of(kind));
        return Either(BakedRoadKind.Trail) ? BakedLinkRoad.Trail
            : Either(BakedRoadKind.Road) ? BakedLinkRoad.Road
            : BakedLinkRoad.Tarmac;
    }
}
