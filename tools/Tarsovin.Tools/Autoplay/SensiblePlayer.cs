namespace Tarsovin.Tools;

/// <summary>
/// Plays as a thoughtful newcomer would. It knows only what the screen shows, and acts only through the checks that a
/// player meets.
/// </summary>
public sealed partial class SensiblePlayer(GameDriver game, TextWriter? diary, int seed = 1)
{
    const int TurnsBetweenOrders = 3;

    // Dice of its own, so that its whims do not disturb the game's.
    readonly Random whim = new(seed);

    WorldController World => game.World;
    WorldSimulation Region => World.simulation;

    public void TakeTurn()
    {
        AnswerDecisions();
        FundAnInitiative();
        DeployTrainees();
        if (World.launchdata.IsCoop)
            HelpPartner();
        if (!IsVeteran && game.Turn % TurnsBetweenOrders != 0)
            return;
        if (World.launchdata.IsVersus)
            HarmOpponent();
        OrderSoldiers();
        OrderExperts();
        AimAbilities();
    }

    void Note(string what) => diary?.WriteLine($"{game.Turn, 4}   {what}");
}
