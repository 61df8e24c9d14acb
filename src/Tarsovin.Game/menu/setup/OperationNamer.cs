/*
 * Holds an operation's name in two forms, a pair of random words and a typed text, of which the
 * layout shows one at a time. LoadLastName fills both words from the settings and picks the form.
 * Each later change, by drawing, undoing, typing or switching, ends in ReloadGui, which updates
 * the combined text and the undo button and raises Changed. StoreName finally writes the name to
 * the launch data and the settings, and RecordStart adds the statistics.
 */
namespace vantor.menu;

/// <summary>
/// The controls for naming an operation, with two random words or the player's own text. The screen places them.
/// </summary>
public class OperationNamer
{
    /// <summary>
    /// Bounds the search in GetRandomNameFromList, which could otherwise run forever on a short
    /// list or beside a long word.
    /// </summary>
    const int MaxAttempts = 50;

    /// <summary>A word that has been replaced.</summary>
    public record History(bool isLeft, string word);

    public readonly Stack<History> history = [];
    public readonly CardLayout<OperationNamer> layout;
    public readonly Label combinedWord = Theme.Title();
    public readonly Widget controls;
    public readonly TextField inputField;
    public readonly Button leftWord;
    public readonly Button rightWord;
    public readonly Button editButton;
    public readonly Button undoButton;

    readonly DoZOR mainMenu;

    public OperationNamer(DoZOR mainMenu)
    {
        this.mainMenu = mainMenu;
        inputField = Theme
            .Field("Operation name", _ => GoValueChanged(), Constants.OperationCharacterLimit)
            .Height(WordHeight);
        inputField.FontSize = Theme.Larger;
        inputField.EditEnded += _ => GoEndEdit();
        var randomBox = Grid(2, leftWord = Word(GoLeftWord), rightWord = Word(GoRightWord)).Gap(16).LeftToRight();
        var nameBox = Column(inputField);
        controls = Column(
                randomBox,
                nameBox,
                Row(
                    editButton = Theme.QuietButton("Write a name", GoToggleMode, MaterialIconKind.Pencil),
                    Spacer(),
                    undoButton = Theme.QuietButton("Undo", GoUndo, MaterialIconKind.Undo)
                )
            )
            .Gap(24);

        // The names "edit" and "random" are the keys that ApplyRandomMode and IsRandomMode use, so
        // they must be changed together.
        layout = new(this);
        layout.Add("edit", nameBox);
        layout.Add("random", randomBox);
    }

    /// <summary>Raised when the name changes, or when the player switches between random words and typing.</summary>
    public event Action? Changed;

    static float WordHeight => Theme.DesktopOrTouch(80, 144);
    static GameSettings settings => App.sharedSettings;
    LaunchData Launch => mainMenu.launcher;
    string Left => leftWord.Label.Text;
    string Right => rightWord.Label.Text;

    /// <summary>Restores the name of the last game. If there is none, draws random words.</summary>
    public void LoadLastName()
    {
        // Each word falls back to a random one on its own. Both must be set before
        // ApplyRandomMode, which displays them.
        leftWord.Label.Text = settings.leftOperationWord is { Length: > 0 } left ? left : mainMenu.leftWords.Random();
        rightWord.Label.Text = settings.rightOperationWord is { Length: > 0 } right
            ? right
            : mainMenu.rightWords.Random();
        // A non-empty custom word means that the last name was typed, so the text field opens
        // instead of the words.
        ApplyRandomMode(string.IsNullOrEmpty(settings.customOperationWord), firstTime: true);
    }

    public bool IsRandomMode() => layout.Current("random");

    public string GetCombinedWord() => $"{Left} {Right}";

    /// <summary>
    /// Trimmed even while the player is still typing, so the result can differ from the field's
    /// text by its outer spaces.
    /// </summary>
    public string GetOperationName() =>
        IsRandomMode() ? GetCombinedWord() : DovrexUtils.SanitizeOperationName(inputField.Text, doTrim: true);

    public void GoToggleMode()
    {
        SoundController.Click();
        ApplyRandomMode(!IsRandomMode(), firstTime: false);
        if (IsRandomMode())
            return;
        // With the whole text selected, the first key typed replaces the suggested name.
        inputField.Focus();
        inputField.SelectAll();
    }

    public void ApplyRandomMode(bool showRandomMode, bool firstTime)
    {
        layout.Switch(showRandomMode ? "random" : "edit");
        // The first time, the field gets the saved name. On a later switch it gets the two current
        // words, which overwrite whatever was typed before.
        if (!showRandomMode)
            inputField.Text = firstTime ? settings.customOperationWord : GetCombinedWord();
        editButton.Label.English = showRandomMode ? "Write a name" : "Draw words";
        editButton.Icon.Picture = Theme.Glyph(
            showRandomMode ? MaterialIconKind.Pencil : MaterialIconKind.ShuffleVariant
        );
        ReloadGui();
    }

    /// <summary>
    /// The word on the other side is passed along because both must fit the character limit
    /// together.
    /// </summary>
    public void GoLeftWord() => ReplaceWord(isLeft: true, GetRandomNameFromList(mainMenu.leftWords, Right));

    public void GoRightWord() => ReplaceWord(isLeft: false, GetRandomNameFromList(mainMenu.rightWords, Left));

    public void GoUndo()
    {
        SoundController.Click();
        // SetWord is used rather than ReplaceWord, so an undo adds nothing to the history and
        // repeated undos walk further back.
        if (IsRandomMode() && history.TryPop(out var last))
            SetWord(last.isLeft, last.word);
    }

    /// <summary>
    /// Does not trim while typing, since that would remove the space after a word before the next
    /// one can be typed. GoEndEdit trims once editing is over.
    /// </summary>
    public void GoValueChanged() => Sanitize(doTrim: false);

    public void GoEndEdit() => Sanitize(doTrim: true);

    public string GetRandomNameFromList(List<string> source, string otherName)
    {
        string word;
        int draws = 0;
        do word = source.Random();
        // Draws again if the word is already on either side, or if both words and the space
        // between them exceed the limit. A 9-letter word beside an 8-letter one counts as 8 + 1 +
        // 9 = 18 characters. After 50 draws the last word is accepted even if it breaks these
        // rules.
        while (
            ++draws < MaxAttempts
            && (word == Left || word == Right || otherName.Length + 1 + word.Length > Constants.OperationCharacterLimit)
        );
        Log.Verbose("It took {0} attempt(s) to generate a random name.", draws);
        return word;
    }

    public void ReloadGui()
    {
        combinedWord.Text = Locale.Text("Operation: '{0}'", GetOperationName());
        undoButton.Active = IsRandomMode() && history.Count > 0;
        Changed?.Invoke();
    }

    /// <summary>Stores the name, and updates the statistics for the game that is about to start.</summary>
    public void RecordStart()
    {
        // Comes first because it fills the launch data and the settings, which are written to disk
        // by the Save at the end.
        string name = StoreName();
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
    }

    /// <summary>Stores the name in the launch record, and in the settings for the next game.</summary>
    public string StoreName()
    {
        // Take cuts the name at the limit, which two random words can exceed when the draws ran
        // out.
        Launch.operationName = string.Concat(GetOperationName().Take(Constants.OperationCharacterLimit));
        (settings.leftOperationWord, settings.rightOperationWord) = (Left, Right);
        // The empty string marks random mode for LoadLastName. The two words are saved in both
        // modes, so they are still there when the player switches back from a typed name.
        settings.customOperationWord = IsRandomMode() ? "" : Launch.operationName;
        return Launch.operationName;
    }

    void ReplaceWord(bool isLeft, string word)
    {
        SoundController.Click();
        // The old word has to be pushed before SetWord overwrites it. SetWord then reloads the
        // controls, and the undo button appears because the history is no longer empty.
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
        // Writes only if sanitising changed something, and without notification, so that
        // GoValueChanged is not triggered again by its own correction.
        if (DovrexUtils.SanitizeOperationName(inputField.Text, doTrim) is var clean && clean != inputField.Text)
            inputField.SetWithoutNotify(clean);
        ReloadGui();
    }

    static Button Word(Action onClick) =>
        Theme.QuietButton("", onClick).Height(WordHeight).Set(button => button.Label.FontSize(Theme.Larger));
}
