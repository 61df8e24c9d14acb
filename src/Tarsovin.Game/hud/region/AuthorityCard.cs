/*
 * Shows the current reputation, advice, the causes that have cost most, and a graph over time. The
 * constructor lays out the widgets once, and OnReload fills them from the world's simulation,
 * doing nothing while the card has no parent or world. The causes are the Region window's bundles:
 * GetSortedBundles filters and orders them, and PickMajorCauses cuts them to the number of rows.
 * The same list then feeds both the text rows and the graph, so the two agree.
 */
namespace vantor.ui;

/// <summary>The Region window's card about reputation: its value, and what has reduced it most.</summary>
public partial class AuthorityCard : Card<RegionWindow>
{
    /// <summary>
    /// Sets how many row labels are created. OnReload takes its limit from the length of titles, so
    /// changing this number is enough to list more or fewer causes.
    /// </summary>
    const int CausesShown = 4;

    /// <summary>Indexed by the reputation as a fraction of its maximum.</summary>
    static readonly RangeCollection<string> titleRanges = new()
    {
        { 0.1f, Locale.T("Reputation: dangerously low") },
        { 0.3f, Locale.T("Reputation: very low") },
        { 0.5f, Locale.T("Reputation: low") },
        { 0.8f, Locale.T("Reputation: adequate") },
        { float.MaxValue, Locale.T("Reputation: high") },
    };

    public readonly Label authorityTitle = Theme.Heading();
    public readonly Label authorityValue = Theme.Subheading();
    public readonly FillImage authorityFill = HudKit.FillBar(Theme.Reputation);

    /// <summary>Advice on what to do about reputation.</summary>
    public readonly Label authorityEnd = Theme.Paragraph().Muted();

    /// <summary>The rows that list the major causes of loss.</summary>
    public readonly Label[] titles =
    [
        .. Enumerable.Range(0, CausesShown).Select(_ => Theme.Paragraph().FontSize(Theme.DesktopOrTouch(24, 30))),
    ];

    // No layout has these labels.
    public Label? averageRepChangeText;
    public Label[] gainTitles = [];

    /// <summary>
    /// Takes the place of the rows when there is no cause to list.
    /// </summary>
    readonly Widget noCauses = Theme.EmptyState(MaterialIconKind.StarCheckOutline, "None").Grow();
    readonly HistoryPanel history = new();
    readonly FillImage surplus = HudKit.FillBar(HudKit.SurplusColor(Theme.Reputation));

    public AuthorityCard()
    {
        surplus.fromColor = Color.Clear;
        // The text is worked out by a delegate because the card may have no parent yet while its
        // constructor runs. Without one the tooltip is empty.
        authorityValue.Tooltip(() =>
            parent is { } window ? Reasons.Reputation(window.gameView, isOnItsPage: true) : ""
        );
        // Lies over the main bar to show reputation above 100.
        authorityFill.Add(surplus.Fill());
        Row(
                Column(
                        Theme
                            .Card(
                                HudKit.Headline(
                                    MaterialIconKind.Star,
                                    Theme.Reputation,
                                    "YOUR STANDING",
                                    authorityTitle
                                ),
                                authorityFill,
                                authorityValue,
                                authorityEnd
                            )
                            .Pad(Theme.DesktopOrTouch(32, 24))
                            .Gap(24),
                        HudKit
                            .Section("MAJOR CAUSES OF REPUTATION LOSS", [.. titles, noCauses])
                            .Pad(Theme.DesktopOrTouch(32, 24))
                            .Gap(Theme.DesktopOrTouch(24, 12))
                            .Grow()
                    )
                    .Gap(24)
                    .Width(Theme.DesktopOrTouch(720, 960)),
                HudKit.Section("REPUTATION OVER TIME", history).Pad(Theme.DesktopOrTouch(32, 24)).Gap(24).Grow()
            )
            .Gap(24)
            .Grow()
            .Named("AuthorityCard")
            .With(this);
    }

    /// <summary>Does nothing, because the <see cref="Bundle"/> of each cause records its changes itself.</summary>
    public virtual void SimulateQ0(WorldSimulation global, WorldController world) { }

    public override void OnReload()
    {
        if (parent?.world is not { } world)
            return;
        var global = world.simulation;
        // The title depends on the share of max_authority, but the bars below count in hundreds.
        // With a maximum of 200, a reputation of 100 is a share of 0.5 and a full main bar.
        authorityTitle.Text = Locale.Text(titleRanges.Get(global.authority / global.max_authority));
        authorityValue.Text = Locale.Text("Total Reputation: {0:F0}", global.authority);
        authorityFill.fill = global.authority / 100;
        // The part above 100: 130 gives 0.3, 80 is clamped from -0.2 to 0, and 200 or more fills
        // the bar.
        surplus.fill = Maths.Clamp01(global.authority / 100 - 1);

        var reason = global.GetLoseTip();
        // Either a minor main reason or a small overall loss is enough. Once playerScoreCard is
        // set, the tip about losing is shown regardless.
        bool isDoingWell = reason.proportion_of_loss < 0.1f || global.scale_of_loss < 0.15f;
        authorityEnd.Text =
            isDoingWell && world.playerScoreCard == null
                ? Locale.Text("Stabilise zones to increase your Reputation")
                : reason.lose_tip;
        // The text was assigned afresh just above, so this line does not pile up over repeated
        // reloads.
        if (global.peace_complete)
            authorityEnd.Text += "\n" + Locale.Text("Since the peace deal, stabilising a zone earns little.");

        var causes = GetMajorCausesOfReputationChange(global, loss: true);
        foreach (var (i, row) in titles.Index())
        {
            // Rows beyond the number of causes are hidden and emptied. Testing Active first also
            // keeps causes[i] within the list.
            row.Active = i < causes.Count;
            row.Text = row.Active ? Describe(causes[i]) : "";
        }
        noCauses.Active = causes.Count == 0;
        parent.stats.LocaleLines();
        history.Show([parent.stats.reputation, .. causes.Select(cause => cause.line)], parent.world.simulator);
    }

    /// <summary>
    /// Without a parent the list is empty. The sort is stable, so causes that compare as equal keep
    /// the window's order.
    /// </summary>
    public List<Bundle> GetSortedBundles(bool loss) =>
        [
            .. (parent?.bundles ?? [])
                .Where(bundle => bundle.indicatesLoss == loss)
                .Order(Comparer<Bundle>.Create(GetMostRecentLoss)),
        ];

    /// <summary>
    /// Passes on the reputation missing from the maximum, which sets how large an old loss must be
    /// to count as major.
    /// </summary>
    public List<Bundle> GetMajorCausesOfReputationChange(WorldSimulation global, bool loss) =>
        PickMajorCauses(GetSortedBundles(loss), titles.Length, global.max_authority - global.authority);

    /// <summary>
    /// Compares two causes by their loss over the last month, and then by their total loss. The larger one comes first.
    /// </summary>
    public static int GetMostRecentLoss(Bundle a, Bundle b)
    {
        // Losses are negative, so ascending order puts the largest first. A monthly change above
        // -0.01 counts as 0, so a trace does not outrank a large total: with changes of 0 and
        // -0.005 and totals of -8 and -3, the -8 comes first.
        static (float recent, float total) Losses(Bundle cause) =>
            (cause.RecentChange() is var change and < -0.01f ? change : 0, cause.lastValue);

        return Losses(a).CompareTo(Losses(b));
    }

    /// <summary>
    /// Returns the causes to list. If they fill all rows, the last row goes to another cause whose total loss is larger
    /// than that of the first, if there is one.
    /// </summary>
    public static List<Bundle> PickMajorCauses(List<Bundle> sorted, int rows, float reputationLost)
    {
        // A cause is major if it lost more than 0.1 in the last month or has a large total. With
        // 50 reputation lost, the total must be below -5. With 10 lost, the limit is -2 and not
        // -1.
        var major = sorted
            .Where(cause => cause.RecentChange() < -0.1f || cause.lastValue < MathF.Min(-2, -0.1f * reputationLost))
            .Take(rows)
            .ToList();
        // The check for at least one row protects major[0] and major[^1], since with zero rows an
        // empty list would also count as full.
        if (
            rows >= 1
            && major.Count == rows
            && sorted.FindLast(cause => !major.Contains(cause) && cause.lastValue < major[0].lastValue) is { } heavier
        )
            major[^1] = heavier;
        return major;
    }

    /// <summary>
    /// Signs are flipped so that losses read as positive amounts: a recent change of -1.5 and a
    /// total of -12 give "1.50 last month (12.0 total)".
    /// </summary>
    static string Describe(Bundle cause) =>
        Locale.Text(
            "{0} {1:F2} last month ({2:F1} total)",
            Locale.Text(cause.title),
            -cause.RecentChange(),
            -cause.lastValue
        );
}
