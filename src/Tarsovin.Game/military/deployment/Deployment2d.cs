/*
 * Refreshes the touch panel from the list of trainees. ReloadGui first drops the pause event, lets
 * idle soldiers raise it again through their own timers, and then calls ShowTrainees, which
 * updates the count, the pulse and the progress bar. The reminder state lives on the trainee, so
 * it carries over from one reload to the next.
 */
namespace vantor.ui;

/// <summary>
/// The touch panel. It reminds the player of soldiers that wait to be deployed. While a finger is on a unit that is
/// still in training, a bar shows the progress of the unit that is furthest ahead.
/// </summary>
public partial class Deployment2d : Deployment
{
    const string ForcePause = "SoldierForcePause";
    const int TurnsBeforeHint = 6;

    public override void ReloadGui()
    {
        // Dropped before the loop, so that the pause event outlasts a reload only if a soldier
        // triggers it again below.
        world.gameEvents.UnTrigger(ForcePause);
        foreach (var trainee in trainees)
            if (!trainee.isTraining && trainee.isSoldier)
                RemindOfIdleSoldier(trainee);
        ShowTrainees();
    }

    protected override void ShowTrainees()
    {
        ShowCount();
        if (trainees.Exists(trainee => !trainee.isTraining))
            animHelper.Loop("DeploymentPulse", int.MaxValue);
        var fills = new Extrema<Trainee>();
        foreach (var trainee in trainees)
            fills.Consider(trainee.fill, trainee);
        ShowProgress(fills.maximaData.FirstOrDefault());
    }

    static string ColorStateOf(Trainee trainee)
    {
        // Checked first because the party test below turns whatever is not International into
        // "nat".
        if (trainee.isExpert)
            return "expert";
        string party = trainee.party == Partisan.International ? "int" : "nat";
        return trainee.attachments.Contains(TechVariables.AttachmentType.Tank) ? $"{party}_tank" : party;
    }

    void ShowCount()
    {
        if (!HasTrainees())
        {
            numberFader.FadeOut();
            if (!fader.IsFullyVisible())
                return;
            animHelper.Play("Do Nothing");
            fader.FadeOut();
            return;
        }

        number?.Text = $"{trainees.Count}";
        numberFader.FadeIn();
        // A refresh during the opening animation, or once the panel is fully visible, must not
        // start it again.
        if (animHelper.currentState == "DeploymentBegin" || fader.IsFullyVisible())
            return;
        animHelper.Play("DeploymentBegin");
        fader.FadeIn();
    }

    void RemindOfIdleSoldier(Trainee trainee)
    {
        var timer = trainee.deployTimer;
        if (!timer.running)
            timer.Restart();
        // Equality raises the hint at an elapsed time of 6 and not at 5 or 7. The announcement
        // waits for the timer's own limit.
        if (timer.elapsedTime == TurnsBeforeHint)
            world.gameEvents.Trigger("SoldierReadyDeploy");
        // Past this point the first reload announces the soldier, and later ones force the pause
        // again only on Casual.
        if (!timer.Elapsed())
            return;

        // Announce sets this, so each soldier is announced only once.
        if (!trainee.hasWaitedForSomeTime)
            Announce(trainee);
        else if (world.simulation.difficulty == Difficulty.Casual)
            world.gameEvents.Trigger(ForcePause);
    }

    void Announce(Trainee trainee)
    {
        string icon = trainee.party == Partisan.International ? "decision_int" : "decision_nat";
        string text = Locale.Text("You have a soldier ready for deployment!");
        gameView.infoBox.Show(ref trainee.notificationHandle, icon, text, null);
        trainee.hasWaitedForSomeTime = true;
        world.gameEvents.Trigger(ForcePause);
    }

    void ShowProgress(Trainee? leader)
    {
        float fill = leader?.fill ?? 0;
        progressFill.FirstOrDefault()?.image?.FillAmount = fill;
        if (fill >= 1)
            finishedFader.FadeIn();
        else
            finishedFader.FadeOut();
        // Without a leader the title and colours keep their last values, while the bar and tick
        // have already been reset above.
        if (leader == null)
            return;

        title?.Text = fill >= 1 ? Locale.Text("READY") : Locale.Text("TRAINING");
        string state = ColorStateOf(leader);
        foreach (var bar in progressFill)
            bar.SwitchState(state);
        finished?.SwitchState(state);
    }
}
