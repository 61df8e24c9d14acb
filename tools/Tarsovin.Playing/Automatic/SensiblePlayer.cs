namespace Tarsovin.Playing;

/// <summary>
/// Plays as a thoughtful newcomer would. It knows only what the screen shows, and acts only through the checks that a
/// player meets.
/// </summary>
public partial class SensiblePlayer(GameDriver game, TextWriter? diary, int seed = 1)
{
    const int TurnsBetweenOrders = 3;

    // A random source of its own, so that its choices do not change the random numbers of the game.
    protected readonly Random random = new(seed);

    protected WorldController World => game.World;
    protected WorldSimulation Region => World.simulation;

    /// <summary>Chooses the zone for the headquarters; null leaves it to the map's recommendation.</summary>
    public virtual ZoneController? ChooseHeadquarters() => null;

    public virtual void TakeTurn()
    {
        AnswerDecisions();
        BuyInitiative();
        DeployTrainees();
        if (World.launchdata.IsCoop)
            SupportOtherPlayer();
        if (!IsVeteran && game.Turn % TurnsBetweenOrders != 0)
            return;
        if (World.launchdata.IsVersus)
            HarmOpponent();
        OrderSoldiers();
        OrderExperts();
        AimAbilities();
    }

    protected void Note(string what) => diary?.WriteLine($"{game.Turn, 4}   {what}");
}
