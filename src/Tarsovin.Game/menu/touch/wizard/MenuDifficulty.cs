/*
 * Stores the chosen difficulty in Launch and routes the player onward, for a single game, a
 * scenario or a new campaign. On each appearance it works out which cards a scenario permits; a
 * tap then runs through Choose and SelectDifficulty to the next screen. With an active campaign,
 * the choice also completes the campaign, which is generated, saved and closed to later changes.
 * The Brutal and Mega Brutal cards are stacked, and one of them is active at a time, in step with
 * the switch.
 */
namespace vantor.menu;

/// <summary>The choice of difficulty for a game or a new campaign. Brutal and Mega Brutal share a place.</summary>
public class MenuDifficulty : MenuScreen2d
{
    public readonly DifficultySelectButton casual;
    public readonly DifficultySelectButton normal;
    public readonly DifficultySelectButton brutal;
    public readonly DifficultySelectButton megaBrutal;
    public readonly Label title = Theme.Title();
    public readonly Button cheats;
    public readonly Button cheatWarning = MenuCheats.WarningMark();
    public readonly Toggle brutalToggle;

    public MenuDifficulty(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        casual = new(Difficulty.Casual, GoCasual);
        normal = new(Difficulty.Normal, GoNormal);
        brutal = new(Difficulty.Brutal, GoBrutal);
        megaBrutal = new(Difficulty.MegaBrutal, GoMegaBrutal);
        Layout(
            new WizardTrail(mainMenu, WizardTrail.Step.Difficulty, title),
            TouchLook.Tiles(casual.button, normal.button, Stack(brutal.button, megaBrutal.button.Inactive())),
            cheatWarning,
            cheats = Theme.QuietButton(
                "Cheats",
                () => mainMenu.GoForwardWithSound(mainMenu.cheats),
                MaterialIconKind.Cards
            ),
            brutalToggle = Theme
                .Switch("Mega Brutal", isOn: false, _ => ToggleMegaBrutal())
                .Color(Tone.Raised)
                .Pad(32, 0)
                .Gap(24)
        );
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        var scenario = Launch.scenario?.overview;
        allowBack = true;
        // The &= can clear the flag but not set it: outside a campaign it becomes false, and
        // within one it keeps the value that Create gave it.
        ignoredByBackButton &= ActiveCampaign != null;
        title.English = ActiveCampaign != null ? "Select a Campaign Difficulty" : "Select a Difficulty";
        // A scenario's own setting decides. Without a scenario, cheats are offered unless a
        // campaign is active.
        cheats.Active = scenario?.enable_cheats ?? ActiveCampaign == null;
        // A return from the cheats screen must keep what was chosen there; arriving from any other
        // screen starts with no cheats.
        if (previous != mainMenu.cheats)
            Launch.cheats.Clear();

        // The scenario stores its difficulty plus one, with 0 for a free choice: 3 becomes 2,
        // which offers the third card, brutal, and 0 becomes null, which offers all four. The loop
        // compares this with the position in the array, so the array must follow the Difficulty
        // numbers.
        int? prescribed = scenario is { difficulty: not 0 } ? (int)scenario.difficulty - 1 : null;
        foreach (var (difficulty, card) in new[] { casual, normal, brutal, megaBrutal }.Index())
            card.Offer(prescribed == null || prescribed == difficulty);
        // Undoes an earlier Prescribe, which hides the switch so that a fixed Brutal or Mega
        // Brutal cannot be swapped for the other.
        brutalToggle.Active = true;
        if (prescribed == Difficulty.MegaBrutal)
            ShowScenarioMegaBrutal();
        else if (prescribed == Difficulty.Brutal)
            ShowScenarioBrutal();
        mainMenu.cheats.ReloadCheatWarnings();
    }

    public override void GoBack()
    {
        base.GoBack();
        ignoredByBackButton = false;
    }

    public void GoCasual() => Choose(Difficulty.Casual);

    public void GoNormal() => Choose(Difficulty.Normal);

    public void GoBrutal() => Choose(Difficulty.Brutal);

    public void GoMegaBrutal() => Choose(Difficulty.MegaBrutal);

    /// <summary>
    /// An active Brutal card means that mega is off, so its state is just the new value for mega.
    /// </summary>
    public void ToggleMegaBrutal() => ShowInSharedPlace(mega: brutal.button.Active);

    public void ShowScenarioBrutal() => Prescribe(mega: false);

    public void ShowScenarioMegaBrutal() => Prescribe(mega: true);

    public void SelectDifficulty(int difficulty)
    {
        Log.Info("Selected difficulty {0} ({1})", difficulty, Difficulty.ByName(difficulty));
        // Must be set before the branches below, because Create copies it into the campaign.
        Launch.difficulty = difficulty;
        if (ActiveCampaign is { } campaign)
            Create(campaign);
        else if (Launch.isScenario)
            mainMenu.GoForwardWithSound(mainMenu.FirstOpenStep(WizardTrail.Step.Advisers));
        else if (mainMenu.OffersAdvisers)
            mainMenu.GoForward(mainMenu.staff);
        else
            mainMenu.GoForward(mainMenu.pickName);
    }

    void Choose(int difficulty)
    {
        SoundController.Click();
        SelectDifficulty(difficulty);
    }

    void Prescribe(bool mega)
    {
        brutalToggle.Active = false;
        ShowInSharedPlace(mega);
    }

    void ShowInSharedPlace(bool mega)
    {
        (brutal.button.Active, megaBrutal.button.Active) = (!mega, mega);
        // The switch's callback is ToggleMegaBrutal, so a notification here would flip the two
        // cards straight back.
        brutalToggle.SetWithoutNotify(mega);
    }

    void Create(Campaign campaign)
    {
        campaign.difficulty = Launch.difficulty;
        // If generation fails, nothing is saved, both screens can still be reached with the back
        // button, and the player stays here to choose again.
        if (!campaign.GenerateGauntlets(Campaign.PresetSheet))
            return;
        campaign.Save();
        // The campaign's name and difficulty are final now.
        ignoredByBackButton = mainMenu.pickName.ignoredByBackButton = true;
        bool isPerkDue = campaign.IsPlayerTacticDue || campaign.IsRevealDue;
        mainMenu.GoForwardWithSound(isPerkDue ? mainMenu.perk : mainMenu.campaignMapSelect);
    }
}
