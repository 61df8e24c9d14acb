using static vantor.game.BaseGameDecisions;

namespace Tarsovin.Game.Tests;

/// <summary>Triggers decisions in a test game, and answers them.</summary>
static class DecisionPlay
{
    extension(TestGame game)
    {
        public BaseGameDecisions Decisions => game.World.gameDecisions;
        public WorldSimulation Global => game.World.simulation;
        public ZoneController Home => Assert.IsType<ZoneController>(game.World.nexus?.zone, exactMatch: false);

        public EngagedDecision Ask(string ident, object? context = null) =>
            Assert.IsType<EngagedDecision>(game.Decisions.ForceDecision(ident, game.Home, context));

        public EngagedDecision Answer(EngagedDecision question, string option)
        {
            Assert.True(game.Decisions.TryDecide(question, question.Option(option)), $"'{option}' was refused");
            return question;
        }

        public EngagedDecision Answer(string ident, string option) => game.Answer(game.Ask(ident), option);

        /// <summary>Places a soldier at the headquarters.</summary>
        public T Deploy<T>()
            where T : Soldier => game.Place<T>(game.Home, $"prefabs/tokens/{typeof(T).Name}");

        /// <summary>Stops the turns, so that running frames does not change the world.</summary>
        public TestGame WithClockStopped()
        {
            GlobalState.IsSpeedPaused.Retain(nameof(DecisionPlay));
            game.DismissPopups();
            return game;
        }

        /// <summary>The event popup that is visible, and those in the queue.</summary>
        public EventPopup.Bundle[] Popups =>
            [
                .. game
                    .World.gameView.eventPopup.queue.Prepend(game.World.gameView.eventPopup.currentBundle)
                    .OfType<EventPopup.Bundle>(),
            ];

        public void Fire(string ident, ZoneController? zone = null) =>
            game.World.gameEvents.Fire(game.World.gameEvents.lookup[ident], zone);

        /// <summary>
        /// Treats the game as an official scenario, and returns the events that are registered for it.
        /// </summary>
        public GameEvents EventsOf(MetaVariables.OfficialScenario official)
        {
            var scenario = Scenario.CreateNew("scenario", root: Application.DataFolder);
            scenario.meta.officialScenario = official;
            game.World.launchdata.scenario = scenario;
            var engine = new GameEvents(game.World);
            engine.LoadEvents(scenario);
            return engine;
        }

        public void DismissPopups()
        {
            game.World.gameView.eventPopup.CloseAll();
            game.PlayFrames(20);
        }
    }

    extension(EngagedDecision question)
    {
        public OptionBlock Option(string ident) => question.options.Single(option => option.ident == ident);

        public EngagedDecision MakeOverdue()
        {
            question.engagedtime -= question.decision.meta.deadline + 1;
            return question;
        }
    }
}
