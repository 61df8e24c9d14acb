namespace vantor.game;

// The functions that scripts call to describe a decision and its options, and to report results.
public abstract partial class BaseGameDecisions
{
    EngagedDecision? contextEngagedDecision;
    OptionBlock? contextOption;

    /// <summary>The decision whose script is running.</summary>
    public EngagedDecision decision =>
        contextEngagedDecision ?? throw new InvalidOperationException("No decision is being presented or answered.");

    protected OptionBlock CurrentOption =>
        contextOption ?? throw new InvalidOperationException("No option is being described.");

    public void DecisionTitle(string text, params object[] args) => SetTexts(it => it.title = Text(text, args));

    public void DecisionDescription(string text, params object[] args) =>
        SetTexts(it => it.description = Text(text, args));

    public void DecisionIcon(string image) => decision.image = image;

    /// <summary>Makes the token follow a node on the map.</summary>
    public void SetPosition(Node transform) => decision.transformToTrack = transform;

    public void AddOption(string ident, Action<bool> action) => AddOption(null, ident, action);

    public void AddOption(Achievement achievement, Action<bool> action) => AddOption(achievement, null, action);

    /// <summary>
    /// Adds an option. Its action describes the option each time it is called, and carries it out if called with true.
    /// </summary>
    public void AddOption(Achievement? achievement, string? ident, Action<bool> action) =>
        decision.options.Add(new OptionBlock(action, ident, decision.options.Count) { achievement = achievement });

    public void OptionTitle(string text, params object[] args) => CurrentOption.title = Text(text, args);

    public void OptionDescription(string text, params object[] args) => CurrentOption.description = Text(text, args);

    /// <summary>Adds a line about an effect of the option.</summary>
    public void Flavour(string text, params object[] args)
    {
        CurrentOption.flavours.Add(Text(text, args));
        CurrentOption.sources.Add((text, args));
    }

    /// <summary>Locks the option, unless the message is null. Both texts must be translated already.</summary>
    public void Locked(string? title, string? message)
    {
        CurrentOption.lockedTitle = title;
        CurrentOption.lockedMessage = message;
    }

    /// <summary>Options with a higher priority are listed first; the default is 5.</summary>
    public void Priority(float priority) => CurrentOption.priority = priority;

    // The texts of these results must be translated already. If a governor is given, their portrait is shown.
    public void ResultGood(string title, string body, Partner? governor = null) =>
        AddResult("good", title, body, governor);

    public void ResultBad(string title, string body, Partner? governor = null) =>
        AddResult("bad", title, body, governor);

    public void ResultNeutral(string title, string body, Partner? governor = null) =>
        AddResult("neutral", title, body, governor);

    public void ResultSpecial(string title, string body, Partner? governor = null) =>
        AddResult("special", title, body, governor);

    // Unlike DecisionTitle and DecisionDescription, these only return the translated text.
    public string DecisionOutcomeTitle(string text, params object[] args) => Text(text, args);

    public string DecisionOutcomeDescription(string text, params object[] args) => Text(text, args);

    /// <summary>How often a decision has appeared on the map.</summary>
    public int NumFired(string decision) =>
        Find(decision)?.numfired
        ?? Unknown("Can't determine NumFired({0}). Decision does not exist. Returning 0.", decision);

    /// <summary>How often a decision has been answered.</summary>
    public int DecisionOption(string decision) =>
        Find(decision)?.numchosen
        ?? Unknown("Can't determine DecisionOption({0}). Decision does not exist. Returning 0.", decision);

    /// <summary>How often an option has been chosen. A choice does not count until it has been carried out.</summary>
    public int DecisionOption(string decision, string option) =>
        Find(decision)?.optionsChosen[option]
        ?? Unknown("Can't determine DecisionOption({0}, {1}). Decision does not exist.", decision, option);

    /// <summary>The turn in which a decision was last answered; -9999 if it never was.</summary>
    public int LastDecisionMade(string decision) =>
        Find(decision)?.last_decision_made
        ?? Unknown("Can't determine LastDecisionMade({0}). Decision does not exist. Returning 0.", decision);

    /// <summary>Sets the decision's title, description and picture. The arguments are inserted in both texts.</summary>
    protected void Present(string title, string description, string icon, params object[] args)
    {
        DecisionTitle(title, args);
        DecisionDescription(description, args);
        DecisionIcon(icon);
    }

    /// <summary>Sets the option's title and adds a line, in which the arguments are inserted.</summary>
    protected void Describe(string title, string flavour, params object[] args)
    {
        OptionTitle(title);
        Flavour(flavour, args);
    }

    /// <summary>Locks the option. Both texts are English, and the arguments are inserted in the message.</summary>
    protected void Lock(string title, string message, params object[] args) => Locked(Text(title), Text(message, args));

    /// <summary>Adds a good result. Both texts are English, and the arguments are inserted in both.</summary>
    protected void Good(string title, string body, params object[] args) =>
        ResultGood(Text(title, args), Text(body, args));

    /// <summary>Adds a bad result. Both texts are English, and the arguments are inserted in both.</summary>
    protected void Bad(string title, string body, params object[] args) =>
        ResultBad(Text(title, args), Text(body, args));

    /// <summary>Adds a neutral result. Both texts are English, and the arguments are inserted in both.</summary>
    protected void Neutral(string title, string body, params object[] args) =>
        ResultNeutral(Text(title, args), Text(body, args));

    /// <summary>How often an option of the current decision has been chosen before.</summary>
    protected int TimesChosen(string option) => decision.decision.optionsChosen[option];

    // Also stores the function, so that Refresh can set the texts again after the language has changed.
    void SetTexts(Action<EngagedDecision> texts)
    {
        decision.setTexts += texts;
        texts(decision);
    }

    void AddResult(string kind, string title, string body, Partner? governor)
    {
        var result = new DecisionResult(kind, title, body, governor?.sprite);
        decision.results.Add(result);
        // The first result after a roll also shows how the roll went, even if the effect did not come true.
        if (contextOption?.chances is [.., { cameTrue: not null, result: null } roll] chances)
            chances[^1] = roll with { result = result };
    }

    static int Unknown(string message, params object[] idents)
    {
        Log.Info(message, idents);
        return 0;
    }

    ScriptContext Enter(EngagedDecision engagement, OptionBlock? option = null)
    {
        var outer = new ScriptContext(this, contextEngagedDecision, contextOption, zone);
        contextEngagedDecision = engagement;
        contextOption = option;
        return outer;
    }

    // Restores the previous context at the end, because an outcome can run the scripts of other decisions.
    readonly struct ScriptContext(
        BaseGameDecisions engine,
        EngagedDecision? engagement,
        OptionBlock? option,
        ZoneController? zone
    ) : IDisposable
    {
        public void Dispose()
        {
            engine.contextEngagedDecision = engagement;
            engine.contextOption = option;
            engine.SetZoneContext(zone);
        }
    }
}
