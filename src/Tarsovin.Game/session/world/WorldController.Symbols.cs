/*
 * Registers with Locale the placeholders that texts can contain, each as a fixed text or as a
 * getter. SetupLocaleSymbols adds them group by group; a getter runs when its symbol is used, so
 * turns, dates and scores follow the running game. Such getters hold on to this controller, so
 * WhenDestroyed calls FreezeLocaleSymbols, which overwrites the ones in LiveSymbols with plain
 * strings. A new symbol whose getter reads the simulation, the simulator or the score card has to
 * be added to LiveSymbols as well.
 */
namespace vantor.game;

public partial class WorldController
{
    /// <summary>The symbols whose getters refer to the world.</summary>
    static readonly string[] LiveSymbols =
    [
        "{date}",
        "{month}",
        "{year}",
        "{negturns}",
        "{turns}",
        "{bestturn}",
        "{SCORE}",
        "{other_region}",
        "{other_player}",
        "{opponent_operation}",
    ];

    /// <summary>Sets the symbols that texts can contain, such as "{operation}". The next game replaces them.</summary>
    public void SetupLocaleSymbols()
    {
        AddNameSymbols();
        AddDateSymbols();
        AddRandomSymbols();
        AddResultSymbols();
        AddOpponentSymbols();
    }

    /// <summary>
    /// Replaces the <see cref="LiveSymbols"/> by their final texts. The menu still uses them after the game, and the
    /// getters would keep the whole world in memory.
    /// </summary>
    void FreezeLocaleSymbols()
    {
        // FormatString expands the symbol through the getter that is still registered, and
        // AddSymbol then puts the result under the same key. The simulation must therefore still
        // be readable here.
        foreach (string symbol in LiveSymbols)
            Locale.AddSymbol(symbol, Locale.FormatString(symbol));
    }

    void AddNameSymbols()
    {
        // The getters below capture these locals and not the controller, which is why none of
        // their symbols is in LiveSymbols.
        var launch = launchdata;
        string name = simulation.opname;
        var overview = launch.scenario?.overview;
        // The custom name counts only if the scenario has a governor selection and the name is not
        // empty. Without a scenario, the partner's title is used.
        string governor = overview is { scenario_governor_selection: not 0, custom_gov_name.Length: > 0 }
            ? overview.custom_gov_name
            : partner.title;

        // Translated on each access, because the language can change during a game.
        string Quoted(string format) => Locale.Text(format, Locale.SingleQuoteStart(), name, Locale.SingleQuoteEnd());
        // With the name Dawn, "{0}{1}'s{2}" gives Dawn's between the two quotation marks.
        Locale.AddSymbol("{operation}", () => Quoted("{0}{1}{2}"));
        Locale.AddSymbol("{operation_noquote}", Locale.Text("{0}", name));
        Locale.AddSymbol("{operation_s}", () => Quoted("{0}{1}'s{2}"));
        Locale.AddSymbol("{zone}", "N/A");
        Locale.AddSymbol("{visual_population}", launch.meta.visual_population);
        Locale.AddSymbol("{int_partner}", () => Locale.Text("Coalition"));
        Locale.AddSymbol("{governor}", () => Locale.Text(governor));
        Locale.AddSymbol("{region}", launch.GetActualRegionName);
        Locale.AddSymbol("{lip_name}", () => Locale.Text(launch.meta.lip_name));
        Locale.AddSymbol(
            "{challenge_type}",
            () => Locale.Text(launch.difficulty == Difficulty.Brutal ? "Brutal Challenge" : "Standard Challenge")
        );
    }

    void AddDateSymbols()
    {
        Locale.AddSymbol("{date}", () => Locale.Date(simulator.GetDate()));
        Locale.AddSymbol("{month}", () => Locale.Month(simulator.GetDate()));
        Locale.AddSymbol("{year}", () => simulator.GetDate().year.ToString());
    }

    /// <summary>
    /// Each call of a getter draws anew, so two texts with the same symbol can show different
    /// values. No world state is used, so these may stay registered after the game.
    /// </summary>
    static void AddRandomSymbols()
    {
        static void Number(string key, int min, int max) => Locale.AddSymbol(key, () => Rand.Int(min, max).ToString());
        // The word is picked first and translated afterwards, so the lists hold English keys.
        static void Word(string key, string first, params string[] others) =>
            Locale.AddSymbol(key, () => Locale.Text(Rand.Default.PickOne(first, others)));

        Number("{perc_low}", 25, 35);
        Number("{perc_med}", 35, 55);
        Number("{perc_high}", 55, 75);
        Number("{num_single}", 2, 10);
        Number("{number_tens}", 10, 100);
        Number("{number_hundreds}", 100, 1000);
        Word("{crop}", "wheat", "saffron");
        Word("{livestock}", "cattle", "sheep", "poultry", "goat", "camel");
        Word("{remote_crop}", "pistachios", "cucumbers", "pigeon pea", "hing", "flax", "walnut", "chickpea");
        Word("{exported_products}", "pistachios", "carpets", "vehicle parts");
    }

    void AddResultSymbols()
    {
        // A result below 1 is treated as no record: "{negturns}" is then 0 and "{bestturn}" a
        // dash.
        int BestTurn() => partner.GetBestSpeedrunForLevel(launchdata.meta);
        // The score card's turn takes precedence once it is above 0; until then the running
        // simulation's turn is shown.
        float Turns() => playerScoreCard is { gameturn: > 0 } card ? card.gameturn : simulation.gameturn;

        // Turns above the record: with a best of 40, finishing in 52 gives 12, and finishing in 35
        // gives -5.
        Locale.AddSymbol("{negturns}", () => Locale.Number(BestTurn() >= 1 ? Turns() - BestTurn() : 0, 0));
        Locale.AddSymbol("{turns}", () => Locale.Number(Turns(), 0));
        Locale.AddSymbol("{bestturn}", () => BestTurn() >= 1 ? Locale.Number(BestTurn(), 0) : "-");
        Locale.AddSymbol("{SCORE}", () => Locale.Number(playerScoreCard?.score ?? 0, 0));
    }

    void AddOpponentSymbols()
    {
        Locale.AddSymbol(
            "{other_region}",
            () => simulation.opponentWorld is { } other ? Locale.Text(other.mapName) : ""
        );
        Locale.AddSymbol(
            "{other_player}",
            () => launchdata.isMultiplayer ? Locale.Text("{0}", Multiplayer?.cachedOpponentName) : ""
        );
        // Empty outside versus matches, and also in one as long as the opponent's data is null.
        Locale.AddSymbol(
            "{opponent_operation}",
            () =>
                launchdata is { isMultiplayer: true, multiplayerMetadata.isVersus: true, opponentData: { } opponent }
                    ? Locale.Text("{0}", opponent.operationName)
                    : ""
        );
    }
}
