/*
 * Keeps one Bundle for each cause of lost or gained reputation, with an ident for saved games, a
 * function that reads the total from WorldSimulation, and a graph line. Loss and Gain build the
 * bundles, and AddMultiplayerBundles appends two more when Setup finds a multiplayer game. When
 * the window is simulated, the bundles run first and PlotLosses then adds points to the loss
 * lines. Serialize matches records to bundles by ident, while the bundle_ properties read them by
 * position, so both idents and order matter.
 */
using static vantor.game.CustomColors.Graphs;
using Bundle = vantor.ui.AuthorityCard.Bundle;

namespace vantor.game;

// The causes that change the player's reputation. The advice on lost reputation and the tooltip of the reputation refer
// to them by index.
public abstract partial class RegionWindow
{
    /// <summary>
    /// Serves both as the length of separateCauses and as the test for whether the multiplayer
    /// causes were added, so it must equal the number of entries in the initial list.
    /// </summary>
    const int SinglePlayerCauses = 8;

    /// <summary>Eight causes, plus two in a multiplayer game.</summary>
    public Bundle[] bundles =
    [
        Loss(
            "IDENT-A",
            "Insurgent Activity:",
            "Loss due to Insurgent Activity",
            authLossInsurgent,
            global => global.rebel_activity_authority
        ),
        Loss(
            "IDENT-B",
            "Coalition Soldier Deployment:",
            "Loss due to Coalition Soldier Deployment",
            authLossDeployment,
            global => global.total_maintenance
        ),
        Loss(
            "IDENT-C",
            "Corruption:",
            "Loss due to Corruption",
            authLossCorruption,
            global => global.total_corruption_authority
        ),
        Loss(
            "IDENT-D",
            "Lack of Stability:",
            "Loss due to Lack of Stability",
            authLossStability,
            global => global.no_progress_auth
        ),
        Loss(
            "IDENT-E",
            "Government Actions:",
            "Loss due to Government Actions",
            authLossGov,
            global => global.total_other_negative
        ),
        Gain(
            "IDENT-F",
            "Government Actions:",
            "Gain due to Government Actions",
            authGainGov,
            global => MathF.Max(global.total_other, 0)
        ),
        Gain(
            "IDENT-G",
            "Zones Stability:",
            "Gain due to increased Zone Stability",
            authGainZone,
            global => MathF.Max(global.total_afghan, 0)
        ),
        Loss(
            "IDENT-H",
            "Opium Trade:",
            "Loss due to Opium Trade",
            authLossInsurgent,
            global => global.total_opium_negative
        ),
    ];

    /// <summary>
    /// The causes that do not overlap. The two additional causes of a match are already included in these.
    /// </summary>
    public Bundle[] separateCauses => bundles[..SinglePlayerCauses];

    /// <summary>
    /// These positions mirror the order of the initial list. Inserting, removing or moving a cause
    /// there means changing these numbers too.
    /// </summary>
    public Bundle bundle_rebel_activity_authority => bundles[0];
    public Bundle bundle_total_maintenance => bundles[1];
    public Bundle bundle_total_corruption_authority => bundles[2];
    public Bundle bundle_no_progress_auth => bundles[3];
    public Bundle bundle_total_other => bundles[4];
    public Bundle bundle_total_opium => bundles[7];
    /// <summary>
    /// Null in a single-player game, where the list ends at index 7.
    /// </summary>
    public Bundle? bundle_total_online_coop_loss => bundles.ElementAtOrDefault(8);
    public Bundle? bundle_total_online_perk_tech_auth_change => bundles.ElementAtOrDefault(9);

    public virtual List<Bundle> GetMajorCausesOfReputationLoss(WorldSimulation global) =>
        authority.GetMajorCausesOfReputationChange(global, loss: true);

    public void AddMultiplayerBundles()
    {
        // Ten bundles are more than eight, so a second call does nothing. Without this test it
        // would append the same two idents again.
        if (bundles.Length > SinglePlayerCauses)
            return;
        // The new causes go at the end, which keeps indices 0 to 7 valid. This replaces the array,
        // so a reference taken earlier still sees only the first eight.
        bundles =
        [
            .. bundles,
            Loss("IDENT-I", "Other Player:", "Loss due to the Other Player", Theme.Coalition, LossCausedByOtherPlayer),
            Loss(
                "IDENT-J",
                "Multiplayer Initiatives:",
                "Loss due to Multiplayer Initiatives",
                authLossPerkTechs,
                global => MathF.Min(global.auth_change_perk_tech_purchases, 0)
            ),
        ];
    }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Serialize(stats);
        // Loading goes by the count in the record, which can differ from the number of bundles
        // this window has.
        int count = context.SerializeCount(bundles.Length);
        for (int i = 0; i < count; i++)
        {
            // The ident is written ahead of its bundle, because loading must know which bundle to
            // fill before it reads the contents. Renaming an ident makes records saved under the
            // old name go to a discarded bundle.
            if (phase == Phase.Saving)
                context.Write(bundles[i].ident).Write(bundles[i]);
            else
                context.Serialize(BundleToLoad(context.ReadString()));
        }
    }

    static Bundle Loss(string ident, string title, string lineText, Color color, Func<WorldSimulation, float> total)
    {
        var loss = new Bundle(ident, title, total, LineFor(lineText, color), indicatesLoss: true);
        // Losses are held as negative values but drawn upwards on a line that runs from 0 to 100,
        // so a lastValue of -3 shows as 3. The function reads lastValue when it is called, and can
        // only be set once the bundle exists.
        loss.line.Now = () => -loss.lastValue;
        return loss;
    }

    static Bundle Gain(string ident, string title, string lineText, Color color, Func<WorldSimulation, float> total) =>
        new(ident, title, total, LineFor(lineText, color), indicatesLoss: false);

    static Line LineFor(string english, Color color) =>
        new(min: 0, max: 100, thickness: 2, color, english) { English = english };

    /// <summary>
    /// Nets the other player's two amounts and keeps the result only if it is a loss: 2 and -5 give
    /// -3, while 5 and -2 give 0. Without an opponent's world the result is 0.
    /// </summary>
    static float LossCausedByOtherPlayer(WorldSimulation global) =>
        global.opponentWorld is { } other
            ? MathF.Min(other.coop_auth_gain_recieve + other.coop_auth_loss_recieve, 0)
            : 0;

    /// <summary>If the cause is unknown, its record is still read, into a bundle that is then discarded.</summary>
    Bundle BundleToLoad(string ident)
    {
        if (Array.Find(bundles, bundle => bundle.ident == ident) is { } known)
            return known;
        Log.Error("Couldn't find bundle ident '{0}' for loading.", ident);
        return new Bundle(
            "dummy",
            "dummy",
            null,
            new Line(0, 100, 2, Colors.Red, Colors.Black, "dummy"),
            indicatesLoss: false
        );
    }

    void PlotLosses(int turn)
    {
        // Turns for which StatsCard gives no sample position add no points.
        if (StatsCard.SampleAt(turn) is not { } x)
            return;
        foreach (var bundle in bundles.Where(bundle => bundle.indicatesLoss))
            bundle.line.AddPoint(x, -bundle.lastValue);
    }
}
