namespace Tarsovin.Playing;

/// <summary>
/// Plays like the sensible player, but also buys initiatives and chooses answers at random, to reach content that the
/// sensible player never does.
/// </summary>
public sealed class CuriousPlayer(GameDriver game, TextWriter? diary, int seed) : SensiblePlayer(game, diary, seed)
{
    const float ChanceOfRandomWish = 0.4f;
    const int MaxPrice = 40;
    const float ChanceOfPause = 0.003f;
    const int TurnsPerPause = 35;

    int pausedUntilTurn;
    int fundedLastTime = -1;
    string wish = "";

    protected override float Randomness => 60;

    // Sometimes does nothing for some turns, because reminders and some accidents only occur then.
    public override void TakeTurn()
    {
        if (random.NextSingle() < ChanceOfPause)
            pausedUntilTurn = Region.gameturn + TurnsPerPause;
        if (Region.gameturn >= pausedUntilTurn)
            base.TakeTurn();
    }

    /// <summary>Returns a random initiative at times. It stays on the list until it is bought.</summary>
    protected override IEnumerable<string> RandomWishes()
    {
        int funded = World.techs.lookup.Values.Count(tech => tech.is_applied);
        if (funded != fundedLastTime && NextStepTowards(wish) == null && random.NextSingle() < ChanceOfRandomWish)
            wish = AffordableInitiatives().MinBy(_ => random.Next()) ?? "";
        fundedLastTime = funded;
        return [wish];
    }

    IEnumerable<string> AffordableInitiatives() =>
        World.techs.lookup.Keys.Where(ident =>
            NextStepTowards(ident) is { } step && World.techs.GetCostToDo(step) < MaxPrice
        );
}
