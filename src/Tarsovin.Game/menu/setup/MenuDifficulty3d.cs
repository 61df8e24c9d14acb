/*
 * Lets the player pick a difficulty, which is kept in the launch data, and leads on to the name
 * screen or creates the campaign. A click goes through Mark, which stores the value and has
 * AnimateButton select the folder. For a campaign, GoNext first plays the stamp on the chosen
 * folder, and Create runs when that ends. OnWillBecomeVisible rebuilds the state of the screen at
 * each showing, since a campaign, a scenario or cheats may have changed it.
 */
namespace vantor.menu;

/// <summary>
/// The choice of difficulty for a game or a new campaign. The folders of Brutal and Mega Brutal share a place, and a
/// switch shows one or the other.
/// </summary>
public class MenuDifficulty3d : MenuScreen3d
{
    /// <summary>
    /// Indexed by difficulty like the buttons, with which it is paired by position.
    /// </summary>
    public static readonly string[][] Descriptions =
    [
        ["Easy to engage locals", "Corruption slowed by positive thinking", "Insurgents struggle to co-operate"],
        ["Challenging to engage locals", "Corruption opportunities everywhere", "Insurgents morale high"],
        [
            "Extremely difficult to engage locals",
            "Corruption impossible to stamp out",
            "Insurgents backed by powerful sponsors",
        ],
        ["Exceptionally demanding locals", "Rampant Corruption and Inflation", "Relentless Insurgent onslaught"],
    ];

    /// <summary>Indexed by difficulty.</summary>
    public readonly MenuButtonDifficulty3d[] buttons;
    public readonly Toggle megabrutalSwitch;
    public readonly Button cheatButton;
    public readonly Button nextButton;
    public readonly Image cheatPadlock = Theme.Icon(MaterialIconKind.Lock).Muted();
    public readonly Widget cheatWarning = Theme.Chip("Cheats Enabled", Theme.Warning, MaterialIconKind.Alert);

    /// <summary>Turns the folders of Brutal and Mega Brutal red while the switch is on.</summary>
    readonly Interpolator<float> redness = new(0, 1, 1.75f);

    public MenuDifficulty3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        var group = new ToggleGroup();
        // The order sets each button's index, so it has to agree with the values in Difficulty.
        Action[] choices = [GoCasual, GoNormal, GoBrutal, GoMegaBrutal];
        buttons = [.. choices.Select((choose, difficulty) => new MenuButtonDifficulty3d(difficulty, group, choose))];
        megabrutalSwitch = Theme
            .Switch("Mega Brutal", isOn: false, _ => ToggleMegaBrutal())
            .Color(Theme.Dark)
            .Pad(16, 0)
            .Width(240);
        MenuLook
            .Step(
                DoZOR3d.Step.Difficulty,
                "Select a Difficulty",
                OnBack,
                Row(
                        buttons[0],
                        buttons[1],
                        Stack(buttons[2], buttons[3], megabrutalSwitch.Anchor(Anchor.Bottom, 0, -64))
                    )
                    .Gap(48)
                    .Centered(),
                cheatButton = Theme.QuietButton("Cheats", GoCheats, MaterialIconKind.Cards).Containing(cheatPadlock),
                cheatWarning,
                Spacer(),
                nextButton = MenuLook.NextButton(GoNext)
            )
            .With(this);
        redness.FadeOut();
    }

    /// <summary>The difficulty that the scenario requires, or null.</summary>
    int? Fixed => Launch.scenario?.overview.difficulty is { } chosen and not 0 ? (int)chosen - 1 : null;

    /// <summary>
    /// A normal map has to be won once before its cheats open; a scenario has no such condition.
    /// </summary>
    bool MayCheat => Launch.meta.gamesWon > 0 || Launch.isScenario;

    DifficultyFolder ChosenFolder => buttons[Maths.Clamp(Launch.difficulty, 0, buttons.Length - 1)].approval;

    public override void WillShowFirstTime() => Launch.difficulty = Difficulty.Normal;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        bool isCampaign = ActiveCampaign != null;
        allowBack = nextButton.Interactable = megabrutalSwitch.Active = true;
        cheatWarning.Active = Launch.cheats.NumItems > 0;
        // Only ever clears the flag, and only outside a campaign. Within one, the value that
        // Create has set stays.
        ignoredByBackButton &= isCampaign;
        nextButton.Label.English = isCampaign ? "Create Campaign" : "Next";
        cheatButton.Active = !isCampaign;
        cheatPadlock.Active = !MayCheat;
        cheatButton.Interactable = Launch.scenario?.overview.enable_cheats ?? true;
        foreach (var (button, lines) in buttons.Zip(Descriptions))
        {
            button.Init(string.Join("\n", lines.Select(line => " - " + Locale.Text(line))));
            button.MakeAvailable();
        }
        // Has to come after the loop, which makes all folders available again, and before
        // ShowMegaBrutal, which reads the difficulty that may be forced here. A scenario value of
        // 3 gives a Fixed of 2, the index of Brutal, while 0 leaves the choice free.
        HandleScenarioDifficulty();
        ShowMegaBrutal(Launch.difficulty == Difficulty.MegaBrutal);
        AnimateButton(Fixed ?? Launch.difficulty);
    }

    public override void OnDidBecomeHidden(MenuScreen? next, bool forward)
    {
        // Waits until the screen is hidden, so the player does not see the stamp disappear.
        // Nothing happens if the folder was not stamped.
        if (ActiveCampaign != null)
            ChosenFolder.HideStamp();
    }

    public override Timeline? GetForwardDirector(MenuScreen previous) =>
        ActiveCampaign == null ? forwardDirector : null;

    public override Timeline? GetBackwardDirector(MenuScreen next) => ActiveCampaign == null ? backDirector : null;

    // If a scenario fixes the difficulty, this screen only appears if cheats are allowed.
    public void HandleScenarioDifficulty()
    {
        if (Fixed is not { } difficulty || Launch.scenario?.overview.enable_cheats != true)
            return;
        megabrutalSwitch.Active = false;
        Launch.difficulty = difficulty;
        foreach (var other in buttons.Where((_, index) => index != difficulty))
            other.MakeUnavailable();
    }

    /// <summary>Selects a difficulty's folder. The name screen then uses its transitions.</summary>
    public void AnimateButton(int difficulty)
    {
        var marked = buttons[Maths.Clamp(difficulty, 0, buttons.Length - 1)];
        marked.Toggle(true);
        // The name screen has no transitions of its own for this step; it takes those of the
        // selected folder, so they have to be replaced with each selection.
        mainMenu.nameSelect.forwardDirector = marked.timelineForward;
        mainMenu.nameSelect.backDirector = marked.timelineBackward;
    }

    public void GoCasual() => Mark(Difficulty.Casual);

    public void GoNormal() => Mark(Difficulty.Normal);

    public void GoBrutal() => Mark(Difficulty.Brutal);

    public void GoMegaBrutal() => Mark(Difficulty.MegaBrutal);

    public void ToggleMegaBrutal()
    {
        // The switch can be used while a lower difficulty is selected. From Normal, turning it on
        // first goes to Brutal, 2, with its click and log entry, and then to Mega Brutal, 3.
        // Turning it off again gives 2.
        if (Launch.difficulty < Difficulty.Brutal)
            GoBrutal();
        ShowMegaBrutal(megabrutalSwitch.IsOn);
        Launch.difficulty = megabrutalSwitch.IsOn ? Difficulty.MegaBrutal : Difficulty.Brutal;
        AnimateButton(Launch.difficulty);
    }

    public void GoCheats()
    {
        if (MayCheat)
            mainMenu.OpenOnTop(mainMenu.cheats);
        else
            MenuPopup.Show(
                Locale.Text("Locked!"),
                Locale.Text(
                    "Beat {0} without cheats to enable the use of them in this region!",
                    Locale.Text(Launch.meta.region_name)
                )
            );
    }

    public void GoNext()
    {
        if (ActiveCampaign is not { } campaign)
        {
            mainMenu.GoOnTo(DoZOR3d.Step.Name);
            return;
        }

        // Block all input until the animation of the selected folder has finished.
        allowBack = nextButton.Interactable = canvasGroup.ReceivesPointer = false;
        // The campaign is captured now, and Create is called by the folder once stamp, seal and
        // pause are over.
        ChosenFolder.OnSelect(() => Create(campaign));
    }

    protected override void EachFrame()
    {
        if (redness.Interpolate(Time.Delta))
            buttons[Difficulty.Brutal].folder.SetRedness(redness.current);
        // Only Brutal's folder is tinted directly. The other copies its colour, so the two look
        // alike when one takes the other's place.
        buttons[Difficulty.MegaBrutal].folder.CoverColor = buttons[Difficulty.Brutal].folder.CoverColor;
    }

    void Mark(int difficulty)
    {
        if (difficulty != Difficulty.MegaBrutal)
            SoundController.Click();
        Log.Info("Selected difficulty {0} ({1})", difficulty, Difficulty.ByName(difficulty));
        Launch.difficulty = difficulty;
        AnimateButton(difficulty);
    }

    void ShowMegaBrutal(bool isShown)
    {
        // Set without notifying, because the switch's handler is ToggleMegaBrutal, which calls
        // this method.
        megabrutalSwitch.SetWithoutNotify(isShown);
        buttons[Difficulty.Brutal].toggle.Active = !isShown;
        buttons[Difficulty.MegaBrutal].toggle.Active = isShown;
        if (isShown)
            redness.FadeIn();
        else
            redness.FadeOut();
    }

    void Create(Campaign campaign)
    {
        canvasGroup.ReceivesPointer = true;
        // Stored before the campaign is saved, so that the save contains the chosen difficulty.
        campaign.difficulty = Launch.difficulty;
        if (campaign.GenerateGauntlets(Campaign.PresetSheet))
        {
            campaign.Save();
            // The campaign's name and difficulty are final now.
            ignoredByBackButton = mainMenu.nameSelect.ignoredByBackButton = true;
            mainMenu.GoForwardWithSound(mainMenu.NextCampaignChoice(campaign));
        }
        // Reached whether or not the gauntlets could be generated. After a failure the player
        // stays here and can use the buttons again.
        allowBack = nextButton.Interactable = true;
    }
}
