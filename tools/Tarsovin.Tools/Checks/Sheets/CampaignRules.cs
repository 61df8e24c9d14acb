namespace Tarsovin.Tools;

/// <summary>Checks that a campaign has five stages, and enough perks for every draw.</summary>
static class CampaignRules
{
    const int Stages = 5;
    const int PerksPerOffer = 3;
    const int MinorPerksPerMap = 3;

    public static IEnumerable<string> Faults(RuleSheets sheets)
    {
        if (!sheets.Stages.Select(stage => stage.map_number).SequenceEqual(Enumerable.Range(1, Stages)))
            yield return $"campaign: needs the stages 1 to {Stages}, in order";

        var unrewarded = sheets.Stages.Where(it => it.rebel_perk && !it.player_perk_minor && !it.player_perk_major);
        foreach (var stage in unrewarded)
            yield return $"campaign stage {stage.map_number}: owes an insurgent tactic without one of the player's";

        // The last stage gives no perk. Enough perks must be left for the last draw to be a full offer.
        int Owed(Func<Gauntlet.Preset, bool> owes) => sheets.Stages.SkipLast(1).Count(owes);
        (PerkType Type, int Least)[] draws =
        [
            (PerkType.PLAYER_MINOR, Owed(stage => stage.player_perk_minor) + PerksPerOffer - 1),
            (PerkType.PLAYER_MAJOR, Owed(stage => stage.player_perk_major) + PerksPerOffer - 1),
            (PerkType.REBEL, Owed(stage => stage.rebel_perk)),
            (PerkType.MAP_MINOR, Stages * MinorPerksPerMap),
            (PerkType.MAP_MAJOR, Stages),
        ];
        foreach (var (type, least) in draws)
        {
            var drawable = sheets.Perks.Where(perk => perk.perktype == type && !perk.disable && perk.odds > 0);
            if (drawable.Count() < least)
                yield return $"campaign: needs at least {least} perks of type {type}";
        }
    }
}
