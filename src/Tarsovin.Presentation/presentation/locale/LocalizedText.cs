namespace vantor.engine;

/// <summary>
/// The text of a <see cref="ToolTipComponent"/>; everything else uses a plain <see cref="Label"/>. It translates its
/// initial English text, also after the language is changed, and lays out Dari and Pashto from right to left. A text
/// that is set later must already be translated.
/// </summary>
public partial class LocalizedText : Label
{
    public bool neverLocalize;
    public bool disableBestFitForSomeLanguages;

    /// <summary>Converts the text to visual order, but does not break lines.</summary>
    public bool dontReformatRTL;
    public bool dontRightAlignRTL;

    /// <summary>
    /// In right-to-left languages, aligns right-aligned text to the left, and leaves other text unchanged.
    /// </summary>
    public bool leftAlignmentRTL;

    /// <summary>Whether the text is already in visual order.</summary>
    public bool dontReverseRTL;

    /// <summary>
    /// Breaks lines only at line feeds, without measuring them, unless <see cref="alreadyLineBrokenRTLMultiLine"/> is
    /// set too.
    /// </summary>
    public bool alreadyLineBrokenRTL;

    /// <summary>Breaks lines at line feeds, and also where they are too wide. This works for every text.</summary>
    public bool alreadyLineBrokenRTLMultiLine = true;

    /// <summary>Sets <see cref="alreadyLineBrokenRTL"/> as soon as a text has a line feed.</summary>
    public bool mightHaveNewLines;

    /// <summary>Whether the text is always Latin, such as a name or a number.</summary>
    public bool isEntirelyEnglish;

    Align initialAlign;
    string englishCache = "";
    bool? cacheBestFit;

    // This class aligns and reverses the text itself, so the engine must not mirror it again.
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
            // Set the original text first, so that the layout determines the width for the line breaks.
            InVisualOrder = false;
            base.Text = value;
            if (value == null || !isLocalized || !Locale.CurrentLanguage.rightToLeft)
                return;

            // English text that has no translation yet must not be reversed.
            bool isArabicScript = !isEntirelyEnglish && value.Any(ArabicShaper.IsArabicScript);
            base.Text = isArabicScript
                ? FormatRightToLeft(value).TrimEnd('\n', ' ')
                : RightToLeft.FixTarsovinMorbaltFormatting(value);
            InVisualOrder = isArabicScript;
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
            AlignX = initialAlign;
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
            (initialAlign, englishCache, isLocalized) = (AlignX, English ?? Text, true);
            ReLocalise();
        }
        base.WhenEnabled();
        ConfigureBestFit();
    }
}
