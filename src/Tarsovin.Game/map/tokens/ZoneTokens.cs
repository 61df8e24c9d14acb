namespace vantor.game;

/// <summary>The tokens that stand in one zone.</summary>
public class ZoneTokens(ZoneController? zone) : AbstractTokenSystem
{
    /// <summary>Never null in the game.</summary>
    public readonly ZoneController? zone = zone;

    public Vector2 GetOptimalTokenPosition(Vector2 worldpos)
    {
        if (zone != null)
            return KeepClearOfBorder(zone, worldpos);
        Log.Warning("Can't ask the token instance in the world for optimal token position.");
        return worldpos;
    }

    /// <summary>Arranges up to four soldiers around the zone's centre, smaller if there are several.</summary>
    public void ApplyTriforceLayout()
    {
        if (zone == null)
        {
            Log.Error(
                "Not allowed to apply Triforce Layout to tokens in the WorldController. Only works for ZoneControllers"
            );
            return;
        }

        var soldiers = GetTokens<Soldier>();
        float scale = soldiers.Count > 1 ? 0.75f : 1;
        for (int i = 0; i < soldiers.Count; i++)
        {
            soldiers[i].Relocate(zone.position + Utils.TriforceLayout(i, soldiers.Count, scale * 80));
            soldiers[i].SetScale(scale);
        }
    }
}
