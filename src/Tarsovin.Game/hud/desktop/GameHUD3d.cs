/*
 * Turns the region's simulation values into the texts of the figures. ReloadGui rewrites them all
 * and can be called at any time once the world has a simulation. SimulateQ0 calls it and, in
 * co-op, also sets the reputation bar's scale; Serialize calls it after loading. GameView3d calls
 * it too, when the headquarters is placed and when texts are reloaded.
 */
namespace vantor.ui;

/// <summary>The desktop's figures, and the bars that <see cref="BottomBar3d"/> updates.</summary>
public partial class GameHUD3d : HudPart, ISimulateQ0, IReloadGui, Serializable
{
    const float MaxCoopReputation = 200;
    const float MutedOpacity = 0.3f;

    public readonly PeaceBar peaceBar;
    public readonly ProgressIndicator authorityBar;
    public readonly ProgressIndicator stabilityBar;
    public readonly ProgressIndicator payday;
    public readonly ProgressIndicator paydayfill;
    public readonly FlyingText flyingTextAuthority;
    public readonly FlyingText flyingTextMoney;
    public readonly FlyingText flyingTextBubble;
    public readonly Animator authorityBarProgressAnimator;
    public readonly Label moneyTeamCapacityText;
    public readonly Label corruptionText;
    public readonly Label inflationText;
    public readonly Label rebelFightersText;
    public readonly Label rebelNegotiateText;

    readonly Widget willToTalk;

    public void ReloadGui()
    {
        var global = world.simulation;
        moneyTeamCapacityText.Text = Locale.Money((int)global.dollar_currency);
        corruptionText.Text = Locale.Percent(global.corruption_max);
        inflationText.Text = Figures.Inflation(global.total_inflation);
        rebelFightersText.Text = Figures.Insurgents(global, global.total_rebels);
        rebelNegotiateText.Text = Figures.WillToTalk(global);
        // Peace being ruled out is tested first for the tooltip, so it wins even when the
        // insurgency has started. Full opacity needs a started insurgency and a peace that is
        // still possible; otherwise the reading is dimmed to 0.3.
        bool isPeaceRuledOut = Figures.IsPeaceRuledOut(global);
        willToTalk.Opacity = global.insurgency_started && !isPeaceRuledOut ? 1 : MutedOpacity;
        willToTalk.Tooltip =
            isPeaceRuledOut ? Figures.NoPeace
            : global.insurgency_started ? Figures.WillToTalkExplained
            : Figures.NobodyToTalkTo;
    }

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        ReloadGui();
        if (!world.launchdata.IsCoop)
            return;
        // The doubled braces leave a placeholder for the bar to fill, while the maximum is
        // inserted now: a reputation of 75 reads 75/200. The limit below uses the same constant,
        // so text and scale agree.
        authorityBar.format = $"{{0:F0}}<size=16>/{MaxCoopReputation}</size>";
        authorityBar.Limit(0, MaxCoopReputation);
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        // The figures' texts are not serialized here. They are derived from the simulation, so
        // loading only has to refresh them.
        gameView.bottomBar.SerializeDisplayedValues(context, version, phase);
        if (phase == Phase.Loading)
            ReloadGui();
    }

    protected override void WhenCreated()
    {
        // An event or a lesson shows the bars later.
        if (!Tutorial.IsActive)
            stabilityBar.Node.Active = false;
        // Unlike the stability bar, this one starts hidden in a tutorial too.
        authorityBar.Node.Active = false;
    }
}
