/*
 * Creates a fixed number of panels once and then only fills, shows or hides them. The owner puts
 * Nodes into its layout a single time and calls Configure whenever another challenge is shown. The
 * function passed in decides which kind of panel is made, with the icon alone or with text beside
 * it.
 */
namespace vantor.menu;

/// <summary>Shows the perks of one kind that a challenge has.</summary>
public class ChallengeModePerkPanelParent(int places, Func<ChallengeModePerkInfoPanel> newPanel)
{
    public readonly ChallengeModePerkInfoPanel[] panels = [.. Enumerable.Range(0, places).Select(_ => newPanel())];
    public readonly Widget noContentObject = FrontEnd.IsTouch
        ? Theme.Text("None").Muted().Italic()
        : Theme.EmptyState(MaterialIconKind.CardsOutline, "None").Grow();

    /// <summary>
    /// Contains the hidden panels too, because Configure can only show what is already in the
    /// layout.
    /// </summary>
    public IEnumerable<Node> Nodes => [.. panels.Select(panel => panel.Node), noContentObject];

    public void Configure(List<Perk> perks, PerkIconProcessor processor)
    {
        // The loop runs over the places, not the perks. With 5 places and 2 perks, panels 0 and 1
        // are filled and 2 to 4 are hidden; with 7 perks, the last two are not shown.
        foreach (var (i, panel) in panels.Index())
        {
            panel.Node.Active = i < perks.Count;
            if (panel.Node.Active)
                panel.Configure(perks[i], processor);
        }
        noContentObject.Active = perks.Count == 0;
    }
}

public abstract class ChallengeModePerkInfoPanel(float size) : Component
{
    public readonly PerkIcon icon = new(size, hasTooltip: false);

    public virtual void Configure(Perk perk, PerkIconProcessor processor) =>
        icon.Init(perk, processor, PerkIconProcessor.IconScale.Small);
}

/// <summary>Shows only the icon.</summary>
public class ChallengePerkIcon2D : ChallengeModePerkInfoPanel
{
    public ChallengePerkIcon2D()
        : base(104) => Stack(icon).With(this);
}

/// <summary>Shows the icon, the title and the description.</summary>
public class ChallengePerkIcon3D : ChallengeModePerkInfoPanel
{
    public readonly Label title = Theme.Subheading();
    public readonly Label description = Theme.Caption().Wrapped();

    public ChallengePerkIcon3D()
        : base(80) =>
        Row(icon, Column(title, description).Gap(2).AlignMiddle().Grow())
            .Gap(16)
            .MinHeight(88)
            .AlignMiddle()
            .With(this);

    /// <summary>
    /// The base call is needed for the icon, which would otherwise still show the previous perk
    /// beside the new text.
    /// </summary>
    public override void Configure(Perk perk, PerkIconProcessor processor)
    {
        base.Configure(perk, processor);
        (title.English, description.English) = (perk.title, perk.description);
    }
}
