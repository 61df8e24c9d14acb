namespace vantor.game;

/// <summary>An initiative of the running game: its row of the sheet, its prerequisites and its progress.</summary>
public partial class Tech : TechVariables, Serializable
{
    /// <summary>Initiatives of this kind are read from the sheet but never offered.</summary>
    public const string RandomPerkKind = "perktechrand";
    const string PerkKind = "perktech";

    public int gameturn_applied = -1;

    // How many projects in the zones the initiative makes possible, and how many of them are completed. In each zone,
    // the possible projects of one action_family count as one.
    public byte num_actions_available;
    public byte num_actions_completed;

    /// <summary>Whether the news has reported on the initiative's progress.</summary>
    public bool num_actions_event_fired;

    /// <summary>The turn in which the initiative was last built in a zone.</summary>
    public int num_actions_last_completed;

    /// <summary>Subtracted from the price. If it is negative, the price is higher.</summary>
    public float dollar_cost_discount;

    /// <summary>Has no effect.</summary>
    [FromSpreadsheet]
    public bool disable_versus;

    /// <summary>Has no effect.</summary>
    [FromSpreadsheet]
    public bool disable_coop;

    /// <summary>
    /// Above 0, only one of the two players can have the initiative. Below 0, both get it when one buys it.
    /// </summary>
    [FromSpreadsheet]
    public int coop_player_exclusive;

    /// <summary>Has no effect.</summary>
    [FromSpreadsheet]
    public int versus_player_exclusive;

    public bool is_applied;
    public bool can_be_researched;

    // An entry is null if this game does not have an initiative with that ident.
    public Tech?[] required_initiatives_and_techs = [];
    public Tech?[] required_initiatives_or_techs = [];

    /// <summary>Whether the other player has reported buying or reverting the initiative.</summary>
    public bool isMultiplayerVisible;

    public float num_actions_progress =>
        num_actions_available == 0 ? 1 : (float)num_actions_completed / num_actions_available;

    /// <summary>Whether there is still something to build for the initiative, also before it is funded.</summary>
    public bool IsOngoing => num_actions_available != num_actions_completed;

    /// <summary>Whether the player can see the initiative. It is hidden until its prerequisites are met.</summary>
    public bool IsRevealed => is_applied || can_be_researched;

    public static Set<Category> GetCatagories(bool majorFilter) =>
        new(
            Enum.GetValues<Category>()
                .Where(category =>
                    !majorFilter
                    || category
                        is not (
                            Category.international
                            or Category.military
                            or Category.government
                            or Category.anticorruption
                        )
                )
        );

    public static void LoadTechs(Dictionary<string, Tech> lookup, string[] idents, ref Tech?[] techs) =>
        techs = Array.ConvertAll(idents, ident => lookup.GetValueOrDefault(ident));

    /// <summary>
    /// Whether the price is in reputation. The player must have that much reputation, but does not lose it.
    /// </summary>
    public bool IsPerkTech() => sub_classification is PerkKind or RandomPerkKind;

    public bool DependsOn(Tech other) =>
        required_initiatives_and_techs.Contains(other) || required_initiatives_or_techs.Contains(other);

    public bool AreDependenciesMet() =>
        Array.TrueForAll(required_initiatives_and_techs, IsInForce)
        && (required_initiatives_or_techs.Length == 0 || Array.Exists(required_initiatives_or_techs, IsInForce));

    public void LoadDependencies(Dictionary<string, Tech> lookup, string[] allOf, string[] anyOf)
    {
        LoadTechs(lookup, allOf, ref required_initiatives_and_techs);
        LoadTechs(lookup, anyOf, ref required_initiatives_or_techs);
    }

    public void RemoveDependency(Tech? other)
    {
        if (other == null)
            return;
        required_initiatives_and_techs = Without(required_initiatives_and_techs);
        required_initiatives_or_techs = Without(required_initiatives_or_techs);

        Tech?[] Without(Tech?[] techs) =>
            Array.IndexOf(techs, other) is var at and >= 0 ? [.. techs[..at], .. techs[(at + 1)..]] : techs;
    }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Serialize(ref can_be_researched).Serialize(ref is_applied).Serialize(ref gameturn_applied);
        context.Serialize(ref padlock);
        context.Serialize(ref num_actions_available).Serialize(ref num_actions_completed);
        context.Serialize(ref num_actions_last_completed);
        if (version > SerializationVersion.V3)
            context.Serialize(ref dollar_cost_discount);
    }

    public override string ToString() => ident;

    static bool IsInForce(Tech? tech) => tech is { is_applied: true };
}
