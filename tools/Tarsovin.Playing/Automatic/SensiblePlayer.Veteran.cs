namespace Tarsovin.Playing;

// Campaigns and challenges are for those who have won before, so in them the player knows a few things more.
public partial class SensiblePlayer
{
    const int TurnsOfWarBeforePolice = 60;
    const float AssaultPenalty = 3;
    const float PeaceBonus = 6;

    protected virtual bool IsVeteran => World.launchdata.isChallengeCampaign;

    /// <summary>Perks can bring the war forward.</summary>
    bool IsWarEarly => IsVeteran && World.zones.Any(IsLost);

    bool WantsPolice => IsVeteran && game.Turn >= armingSince + TurnsOfWarBeforePolice;

    // It is more urgent to hold attacked zones than to retake lost ones.
    float VeteranPenalty(ZoneController zone) =>
        IsVeteran && IsLost(zone) && InsurgentsShow(zone) && zone != World.nexus?.zone ? AssaultPenalty : 0;

    float VeteranBonus(Func<string, bool> says) =>
        IsVeteran && (says("begin negotiations") || says("compromise on the issue")) ? PeaceBonus : 0;
}
