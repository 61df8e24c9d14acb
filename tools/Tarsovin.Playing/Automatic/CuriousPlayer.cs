namespace Tarsovin.Playing;

/// <summary>Sees to what is pressing, and otherwise wants to know what every initiative and every answer does.</summary>
public sealed class CuriousPlayer(GameDriver game, TextWriter? diary, int seed) : SensiblePlayer(game, diary, seed)
{
    const float ShareOfFancies = 0.4f;
    const int DearestFancy = 40;
    const float ChanceOfABreak = 0.003f;
    const int TurnsOfABreak = 35;

    int backOnTurn;
    int purchases = -1;
    string fancy = "";

    protected override float Doubt => 60;

    // Now and then it only watches, as the reminders and some mishaps wait for that.
    public override void TakeTurn()
    {
        if (whim.NextSingle() < ChanceOfABreak)
            backOnTurn = Region.gameturn + TurnsOfABreak;
        if (Region.gameturn >= backOnTurn)
            base.TakeTurn();
    }

    /// <summary>Now and then any initiative at all, which is wanted until it is funded.</summary>
    protected override IEnumerable<string> Fancies()
    {
        int funded = World.techs.lookup.Values.Count(tech => tech.is_applied);
        if (funded != purchases && NextStepTowards(fancy) == null && whim.NextSingle() < ShareOfFancies)
            fancy = WithinReach().MinBy(_ => whim.Next()) ?? "";
        purchases = funded;
        return [fancy];
    }

    IEnumerable<string> WithinReach() =>
        World.techs.lookup.Keys.Where(ident =>
            NextStepTowards(ident) is { } step && World.techs.GetCostToDo(step) < DearestFancy
        );
}
