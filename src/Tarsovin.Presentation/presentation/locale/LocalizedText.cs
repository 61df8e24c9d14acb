namespace vantor.engine;

/// <summary>
/// A label that translates the English it was made with, follows changes of language, and lays Dari and Pashto out
/// from right to left. A text set on it later is taken to be translated already.
/// </summary>
public partial class LocalizedText : Label
{
    public bool neverLocalize;
    public bool disableBestFitForSomeLanguages;

    /// <summary>Only shapes the words, and breaks no lines.</summary>
    public bool dontReformatRTL;
    public bool dontRightAlignRTL;

    /// <summary>Turns a right alignment into a left one, instead of the reverse.</summary>
    public bool leftAlignmentRTL;

    /// <summary>The text is in display order already.</summary>
    public bool dontReverseRTL;

    /// <summary>Breaks at the text's own line feeds instead of measuring.</summary>
    public bool alreadyLineBrokenRTL;

    /// <summary>
    /// Breaks at the text's own line feeds and measures each of those lines too, which suits any text.
    /// </summary>
    public bool alreadyLineBrokenRTLMultiLine = true;
    public bool mightHaveNewLines;

    /// <summary>The text is always Latin, such as a name or a number.</summary>
    public bool isEntirelyEnglish;

    Align defaultAnchor;
    string englishCache = "";
    bool? cacheBestFit;

    public LocalizedText() => IsLeftToRight = true;

    public LocalizedText(string english)
        : this() => base.Text = english;

    public bool isLocalized { get; private set; }

    [AllowNull]
    public override string Text
    {
        get => base.Text;
        set
        {
            // Shown as it stands first, so that the layout gives the width that its lines must be broken to.
            InDisplayOrder = false;
            base.Text = value;
            if (value == null || !isLocalized || !Locale.CurrentLanguage.rightToLeft)
                return;

            // English that nobody has translated yet must not have its lines turned round.
            bool isArabicScript = !isEntirelyEnglish && value.Any(ArabicShaper.IsArabicScript);
            base.Text = isArabicScript
                ? FormatRightToLeft(value).TrimEnd('\n', ' ')
                : RightToLeft.FixTarsovinMorbaltFormatting(value);
            InDisplayOrder = isArabicScript;
        }
    }

    [AllowNull]
    public string text
    {
        get => Text;
        set => Text = value;
    }

    public void SetEnglishText(string text)
    {
        englishCache = text;
        if (!isLocalized)
            Text = text;
        ReLocalise();
    }

    public void ReLocalise()
    {
        if (isLocalized && !neverLocalize)
        {
            Text = Locale.Text(English ?? englishCache);
            UpdateAlignment();
        }
        ConfigureBestFit();
    }

    public void UpdateAlignment()
    {
        bool mirrors = Locale.CurrentLanguage.rightToLeft;
        if (mirrors && leftAlignmentRTL)
            AlignX = AlignX == Align.End ? Align.Start : AlignX;
        else if (mirrors && !dontRightAlignRTL)
            AlignX = AlignX == Align.Center ? AlignX : Align.End;
        else
            AlignX = defaultAnchor;
    }

    public void ConfigureBestFit()
    {
        if (disableBestFitForSomeLanguages && !Locale.CurrentLanguage.prefers_best_fit)
        {
            cacheBestFit ??= ShrinksToFit;
            ShrinksToFit = false;
        }
        else
            ShrinksToFit = cacheBestFit ?? ShrinksToFit;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        alreadyLineBrokenRTL |= alreadyLineBrokenRTLMultiLine;
        ConfigureBestFit();
    }

    protected override void WhenEnabled()
    {
        if (!isLocalized && !neverLocalize)
        {
            (defaultAnchor, englishCache, isLocalized) = (AlignX, English ?? Text, true);
            ReLocalise();
        }
        base.WhenEnabled();
        ConfigureBestFit();
    }
}
