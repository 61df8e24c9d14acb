/*
 * Each simulation update, SimulateQ0 either shows the project's health or closes the bar and, if
 * its place is free, hands that place to the peace bar. Init supplies the project, and until then
 * the bar behaves as on a map without one. ShowProgress feeds the number and the gauge, and passes
 * a project that is finished or destroyed to HideAfterDelay. That method clears active when its
 * timer runs out, which sends later updates down the closing path. A click opens a dialog instead,
 * built from the project's texts and the convoy figures.
 */
namespace vantor.game;

/// <summary>
/// The progress of the map's large project. It stays for a while after the project has been finished or destroyed.
/// </summary>
public class ProgressBarLIP : SideBar, ISimulateQ0
{
    const int FirstTurnShown = 5;

    public readonly FlyingText flyingtext = new();
    public readonly Animator animator;
    public readonly Timer timer = new(10, TimerType.GameTurns, autostart: false);
    public int turnsHideSinceBreak = 6;
    public int turnsHideSinceRepair = 12;
    public Infrastructure? lip;

    public ProgressBarLIP()
        : base(
            MaterialIconKind.Crane,
            Theme.Gold,
            "Project",
            "Progress of the region's large project. Click for details."
        )
    {
        button.OnClick(ShowPopUp);
        Node.Add(HudKit.TextOrigin(flyingtext, Anchor.Left, -48));
        // The sine swells the icon from 1 to 1.3 at t = 0.5 and brings it back to 1 at t = 1, so
        // it ends at its normal size.
        animator = icon.Attach(
            new Animator().State("complete", 0.8f, t => icon.Scale = new Vector3(1 + 0.3f * MathF.Sin(t * MathF.PI)))
        );
    }

    /// <summary>False once the project is over and the bar has been hidden for good.</summary>
    public bool active { get; set; } = true;

    public AnimatorHelper helper => field ??= new(animator, alwaysActive: true);

    public void Init(Infrastructure lip)
    {
        this.lip = lip;
        icon.Picture = lip.iconProgressBar ?? icon.Picture;
        if (lip is Dam)
            caption.English = "Dam";
    }

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        if (lip.Exists() && active && global.gameturn >= FirstTurnShown)
        {
            world.gameEvents.Trigger(
                world.launchdata.meta.ident == Launcher.AzureDam.ident ? "dam_intro" : "lip_intro"
            );
            ShowProgress(lip.health);
            return;
        }

        // Once the project has been introduced, this is only reached when it is over. Then, or on a map without a
        // project, the peace bar gets this bar's place.
        bool isPlaceFree = global.dam_introduced || !lip.Exists();
        // Before the project has been introduced, the bar is closed but its container stays
        // active, so the peace bar does not get the place yet.
        SetOpen(false);
        ShowContainer(!isPlaceFree);
        if (isPlaceFree)
            gameView.peaceButton.MakeActive();
    }

    public void ShowPopUp()
    {
        if (!lip.Exists() || !gameView.CanShowDialog())
            return;
        var global = world.simulation;
        string details = global.lip_started
            ? Locale.Text(lip.popupPostBuild) + ConvoyDetails(global)
            : Locale.Text(lip.popupPreBuild);
        gameView.ShowDialog(
            Locale.Text(lip.popupTitle),
            $"{lip.GetTopBarStatus()?.text} {details}",
            lip.popupImage,
            lip.zone
        );
    }

    static string ConvoyDetails(WorldSimulation global)
    {
        int trucks =
            global.convoy_base_num_trucks
            + global.convoy_num_trucks_mod
            + global.convoy_additional_supplies.ToInt()
            + 1;
        // The cast to float keeps a begun month from being lost before rounding up: if a month had
        // 4 turns, 5 turns left would show as 2 months. The longer of the spawn wait and the delay
        // is shown.
        return Locale.Text(
            " Materials per convoy: ~{0:F1}.\nMonths until next convoy: {1}, Total number of trucks lost: {2}.",
            global.convoy_truck_actual_value * trucks * 100,
            Math.Max(
                Maths.CeilToInt(global.convoy_turns_until_spawn / (float)Simulator.TurnsPerMonth),
                global.convoy_delay_count / Simulator.TurnsPerMonth
            ),
            global.convoy_num_trucks_destroyed_total
        );
    }

    void ShowProgress(float health)
    {
        // Rounding down keeps 100 for a project that is really finished: a health of 0.999 shows
        // 99.
        int percent = Maths.FloorToInt(Maths.Clamp01(health) * 100);
        flyingtext.SetValue(percent, fromOtherPlayer: false);
        if (health is > 0 and < 1)
        {
            ShowContainer(true);
            SetOpen(true);
            cross.Active = false;
        }
        else
            HideAfterDelay(isFinished: health >= 1);
        progressIndicator.SetValue(percent);
    }

    void HideAfterDelay(bool isFinished)
    {
        if (isFinished)
            helper.Play("complete");
        // This runs on every update once the project is over, so restarting a running timer would
        // put off the hiding forever. By default a finished project stays for 12 turns and a
        // destroyed one for 6.
        if (!timer.running)
            timer.Restart(isFinished ? turnsHideSinceRepair : turnsHideSinceBreak);
        if (timer.Elapsed())
            active = false;
    }
}
