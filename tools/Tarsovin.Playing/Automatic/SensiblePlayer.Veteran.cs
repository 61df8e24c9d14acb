namespace Tarsovin.Playing;

// Campaigns and challenges are for those who have won before, so in them the player knows a few things more.
public partial class SensiblePlayer
{
    const int TurnsOfWarBeforePolice = 60;
    const float ReluctanceToAssault = 3;
    const float LoveOfPeace = 6;

    protected virtual bool IsVeteran => World.launchdata.isChallengeCampaign;

    /// <summary>Perks can bring the war forward.</summary>
    bool IsWarEarly => IsVeteran && World.zones.Any(IsLost);

    bool WantsPolice => IsVeteran && game.Turn >= warRumouredOn + TurnsOfWarBeforePolice;

    // Holding what is attacked comes before retaking what has fallen.
    float VeteransCaution(ZoneController zone) =>
        IsVeteran && IsLost(zone) && InsurgentsShow(zone) && zone != World.nexus?.zone ? ReluctanceToAssault : 0;

    float VeteransLeaning(Func<string, bool> says) =>
        IsVeteran && (says("begin negotiations") || says("compromise on the issue")) ? LoveOfPeace : 0;
}
