/*
 * Holds read-only colours and two opacities that are plain numbers or named colours, so a change
 * to the theme's own colours does not reach them. The numbers are fractions, and many are steps of
 * 255: 0.3215686 is 82 / 255. The fourth number is the opacity, where 1 hides what lies behind and
 * a lower value lets it show through. The CenterConsole and News entries form sets, whose members
 * are best changed together.
 */
namespace vantor.game;

/// <summary>Colours that are not part of the theme, such as those of arrows, dots and news.</summary>
public static partial class CustomColors
{
    public static readonly Color IntSoldierSupportArrow = new(0, 1, 1, 0.7f);
    public static readonly Color NatSoldierSupportArrow = new(0.3215686f, 0.9529412f, 0.1176471f, 0.7f);
    /// <summary>
    /// In steps of 255, this is (77, 224, 30) against (82, 243, 30) for NatSoldierSupportArrow, so
    /// the two greens are close and differ mainly in brightness.
    /// </summary>
    public static readonly Color FortSupportArrow = new(0.3019608f, 0.8784314f, 0.1176471f, 0.7f);
    public static readonly Color RebelDot = new(1, 1, 1, 1);
    public static readonly Color ArmyDot = new(0, 1, 0, 1);
    /// <summary>
    /// Only an opacity, without a colour: the code that uses it must supply one.
    /// </summary>
    public const float SoldierMovementAlpha = 0.75f;
    public const float SoldierWithdrawAlpha = 0.5f;
    /// <summary>
    /// Each console background has an opacity of 0.4 and is paired with an opaque icon colour, so a
    /// further state needs both.
    /// </summary>
    public static readonly Color CenterConsoleRedBackground = new(0.7764706f, 0.0196078f, 0.2156863f, 0.4f);
    public static readonly Color CenterConsoleRedIcon = new(0.5283019f, 0.1073548f, 0.1803922f, 1);
    public static readonly Color CenterConsoleGreenBackground = new(0.2705882f, 0.9490196f, 0.3529412f, 0.4f);
    public static readonly Color CenterConsoleGreenIcon = new(0.1882353f, 0.5333334f, 0.1019608f, 1);
    public static readonly Color CenterConsoleNeutralBackground = new(0.5471698f, 0.4486229f, 0.2761659f, 0.4f);
    public static readonly Color CenterConsoleNeutralIcon = new(0.5283019f, 0.5283019f, 0.2217871f, 1);
    public static readonly Color CenterConsoleLessDark = new(0.5f, 0.5f, 0.5f, 1);
    public static readonly Color IntelEyeColor1 = new(0, 0.5254902f, 0.5882353f, 1);
    public static readonly Color IntelEyecolor2 = new(0.3137255f, 0.8235294f, 0.8862745f, 1);

    // The red is above 1, and drawn as 1.
    public static readonly Color InflationHigh = new(1.9830508f, 0.4941176f, 0.5254902f, 1);
    public static readonly Color InflationMed = new(1, 0.3686275f, 0, 1);
    public static readonly Color InflationLow = new(0.3372549f, 0.4941176f, 0.2901961f, 1);
    public static readonly Color ZoneBorderColor = new(1, 1, 1, 0.75f);
    public static readonly Color NewsBackgroundLowPriority = new(1, 1, 1, 1);
    public static readonly Color NewsBackroundMediumPriority = new(1, 0.9098039f, 0.4392157f, 1);
    public static readonly Color NewsBackgroundHighPriority = new(1, 0.2117647f, 0.3254902f, 1);
    public static readonly Color NewsBackgroundRealPriority = new(0.4f, 0.8509804f, 1, 1);
    /// <summary>
    /// The text is black for all four priorities, so their backgrounds must stay light enough to
    /// read it on.
    /// </summary>
    public static readonly Color NewsTextLowPriority = new(0, 0, 0, 1);
    public static readonly Color NewsTextMediumPriority = new(0, 0, 0, 1);
    public static readonly Color NewsTextHighPriority = new(0, 0, 0, 1);
    public static readonly Color NewsTextRealPriority = new(0, 0, 0, 1);
    public static readonly Color PeaceIcon = new(0.2588235f, 0.1764706f, 0.1019608f, 1);
    public static readonly Color PositivePeace = new(1, 0.9686275f, 0.9019608f, 0.8f);
    public static readonly Color AuthorityIcon = Colors.White;
    public static readonly Color PositiveAuthority = new(0.2196078f, 0.8235294f, 0.6431373f, 0.8f);
    public static readonly Color NegativePopup = Colors.Red;
    public static readonly Color DOZorTextColor = new(0.2470588f, 0.1647059f, 0.0901961f, 1);
    public static readonly Color RebelSupport = new(0.9254902f, 0.2235294f, 0.2901961f, 1);
}
