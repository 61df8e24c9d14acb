namespace Tarsovin.Playing;

/// <summary>
/// Plays like the sensible player, but also buys initiatives and chooses answers at random, to find what that one never
/// does.
/// </summary>
public sealed class CuriousPlayer(GameDriver game, TextWriter? diary, int seed) : SensiblePlayer(game, diary, seed)
{
    const float ChanceOfARandomWish = 0.4f;
    const int MaxPrice = 40;
    const float ChanceOfABreak = 0.003f;
    const int TurnsOfABreak = 35;

    int backOnTurn;
    int purchases = -1;
    string wish = "";

    protected override float Randomness => 60;

    // Sometimes it does nothing for a turn, because reminders and some accidents only occur then.
    public override void TakeTurn()
    {
        if (random.NextSingle() < ChanceOfABreak)
            backOnTurn = Region.gameturn + TurnsOfABreak;
        if (Region.gameturn >= backOnTurn)
            base.TakeTurn();
    }

    /// <summary>Sometimes a random initiative, which stays on the list until it is bought.</summary>
    protected override IEnumerable<string> RandomWishes()
    {
        int funded = World.techs.lookup.Values.Count(tech => tech.is_applied);
        if (funded != purchases && NextStepTowards(wish) == null && random.NextSingle() < ChanceOfARandomWish)
            wish = WithinReach().MinBy(_ => random.Next()) ?? "";
        purchases = funded;
        return [wish];
    }

    IEnumerable<string> WithinReach() =>
        World.techs.lookup.Keys.Where(ident =>
            NextStepTowards(ident) is { } step && World.techs.GetCostToDo(step) < MaxPrice
        );
}
