namespace Tarsovin.Tools;

/// <summary>
/// Plays as a thoughtful newcomer would. It knows only what the screen shows, and acts only through the checks that a
/// player meets.
/// </summary>
public sealed partial class SensiblePlayer(GameDriver game, TextWriter? diary)
{
    WorldController World => game.World;
    WorldSimulation Region => World.simulation;

    public void TakeTurn()
    {
        AnswerDecisions();
        FundAnInitiative();
        DeployTrainees();
        OrderSoldiers();
        OrderExperts();
    }

    void Note(string what) => diary?.WriteLine($"{game.Turn,4}   {what}");
}
