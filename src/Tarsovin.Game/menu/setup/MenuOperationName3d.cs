namespace vantor.menu;

/// <summary>Names the operation, by two drawn words or by hand, then stamps its folder and starts the game.</summary>
public partial class MenuOperationName3d : MenuScreen3d
{
    const int MostDraws = 50;

    /// <summary>A word that was replaced.</summary>
    public record History(bool isLeft, string word);

    public readonly Stack<History> history = [];
    public readonly CardLayout<MenuOperationName3d> layout;
    public float gameStartDelay = 1;
    public float stampBlendTime = 2.5f;
    public Timeline? campaignForwardDirector;
    public Timeline? campaignBackwardDirector;
    public bool isCampaign;

    BlendBundle? stampBlend;
    Timer? stallTimer;

    string Left => leftWord.Label.Text;
    string Right => rightWord.Label.Text;

    public override void WillShowFirstTime()
    {
        leftWord.Label.Text = settings.leftOperationWord is { Length: > 0 } left ? left : mainMenu.leftWords.Random();
        rightWord.Label.Text = settings.rightOperationWord is { Length: > 0 } right
            ? right
            : mainMenu.rightWords.Random();
        ApplyRandomMode(string.IsNullOrEmpty(settings.customOperationWord), firstTime: true);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        stampBlend = null;
        stallTimer = null;
        allowBack = true;
        controls.Opacity = startButton.Opacity = 1;
        campaignDescription.Active = isCampaign = ActiveCampaign != null;
        startButton.Label.English = isCampaign ? "Next" : "Start Game";
        ignoredByBackButton &= isCampaign;
        FillInOrders();
        ReloadGui();
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        if (!forward && isCampaign)
            mainMenu.activeCampaign = null;
    }

    public override Timeline? GetForwardDirector(MenuScreen previous) =>
        ActiveCampaign != null ? campaignForwardDirector : forwardDirector;

    public override Timeline? GetBackwardDirector(MenuScreen next) =>
        isCampaign ? campaignBackwardDirector : backDirector;

    public bool IsRandomMode() => layout.Current("random");

    public string GetCombinedWord() => $"{Left} {Right}";

    public string GetOperationName() =>
        IsRandomMode() ? GetCombinedWord() : DovrexUtils.SanitizeOperationName(inputField.Text, doTrim: true);

    public void GoToggleMode()
    {
        SoundController.Click();
        ApplyRandomMode(!IsRandomMode(), firstTime: false);
        if (IsRandomMode())
            return;
        inputField.Focus();
        inputField.SelectAll();
    }

    public void ApplyRandomMode(bool showRandomMode, bool firstTime)
    {
        layout.Switch(showRandomMode ? "random" : "edit");
        if (!showRandomMode)
            inputField.Text = firstTime ? settings.customOperationWord : GetCombinedWord();
        modeButton.Label.English = showRandomMode ? "Write a name" : "Draw words";
        modeButton.Icon.Picture = Theme.Glyph(
            showRandomMode ? MaterialIconKind.Pencil : MaterialIconKind.ShuffleVariant
        );
        ReloadGui();
    }

    public void GoLeftWord() => Redraw(isLeft: true, GetRandomNameFromList(mainMenu.leftWords, Right));

    public void GoRightWord() => Redraw(isLeft: false, GetRandomNameFromList(mainMenu.rightWords, Left));

    public void GoUndo()
    {
        SoundController.Click();
        if (IsRandomMode() && history.TryPop(out var last))
            SetWord(last.isLeft, last.word);
    }

    public void GoValueChanged() => Sanitize(doTrim: false);

    public void GoEndEdit() => Sanitize(doTrim: true);

    public string GetRandomNameFromList(List<string> source, string otherName)
    {
        string word;
        int draws = 0;
        do word = source.Random();
        while (
            ++draws < MostDraws
            && (word == Left || word == Right || otherName.Length + 1 + word.Length > Constants.OperationCharacterLimit)
        );
        Log.Verbose("It took {0} attempt(s) to generate a random name.", draws);
        return word;
    }

    public void ReloadGui()
    {
        combinedWord.Text = Locale.Text("Operation: '{0}'", GetOperationName());
        undoButton.Active = IsRandomMode() && history.Count > 0;
    }

    public void GoStartGame()
    {
        if (ActiveCampaign is { } campaign)
        {
            campaign.campaignName = KeepName();
            settings.Save();
            mainMenu.GoForwardWithSound(mainMenu.difficultySelect);
            return;
        }
        allowBack = canvasGroup.BlocksPointer = false;
        controls.Opacity = startButton.Opacity = 0;
        SoundController.Play(Stamp.Sound);
        stampBlend = new(null, activeStamp.Press, 0, 1, stampBlendTime)
        {
            onBlendComplete = () =>
                (stampBlend, stallTimer) = (null, new Timer(gameStartDelay, TimerType.GUI, autostart: true)),
        };
    }

    public void StartGame()
    {
        if (ActiveCampaign != null)
            return;
        SoundController.Click();
        string name = KeepName();
        Analytics.Kibana(
            "gamestart",
            [Launch.meta.ident, (Launch.partner ?? Partner.Default).ident, Difficulty.ByName(Launch.difficulty)],
            [0, 0, Launch.difficulty]
        );
        if (IsRandomMode())
            Analytics.Kibana("opname", [Left, Right, name]);
        else
            Analytics.KibanaString("opname_typed", [name]);
        GameStart.Count(Launch, Launch.isCampaign);
        Session.games_started++;
        GameStart.ReportTeam(Launch);
        settings.Save();
        mainMenu.GoForward(mainMenu.preloader);
    }

    protected override void EachFrame()
    {
        stampBlend?.Update(Time.Delta);
        if (stallTimer?.Elapsed() != true)
            return;
        stallTimer = null;
        StartGame();
    }

    /// <summary>Writes the name into the launch record, and into the settings for the next time.</summary>
    string KeepName()
    {
        Launch.operationName = string.Concat(GetOperationName().Take(Constants.OperationCharacterLimit));
        (settings.leftOperationWord, settings.rightOperationWord) = (Left, Right);
        settings.customOperationWord = IsRandomMode() ? "" : Launch.operationName;
        return Launch.operationName;
    }

    void Redraw(bool isLeft, string word)
    {
        SoundController.Click();
        history.Push(new(isLeft, isLeft ? Left : Right));
        SetWord(isLeft, word);
    }

    void SetWord(bool isLeft, string word)
    {
        (isLeft ? leftWord : rightWord).Label.Text = word;
        ReloadGui();
    }

    void Sanitize(bool doTrim)
    {
        if (DovrexUtils.SanitizeOperationName(inputField.Text, doTrim) is var clean && clean != inputField.Text)
            inputField.SetWithoutNotify(clean);
        ReloadGui();
    }
}
