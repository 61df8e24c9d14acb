namespace vantor.ui;

/// <summary>The colours, text styles and controls that all screens are made of.</summary>
public static partial class Theme
{
    // The font sizes.
    public static float Small => DesktopOrTouch(16, 28);
    public static float Body => DesktopOrTouch(20, 32);
    public static float Large => DesktopOrTouch(24, 36);
    public static float Larger => DesktopOrTouch(32, 44);
    public static float Largest => DesktopOrTouch(48, 60);

    public static float ControlHeight => DesktopOrTouch(56, Interface.MinTouchSize);

    public const float Corner = 8;
    public const float PanelCorner = 12;

    /// <summary>The distance between the HUD's panels and the edge of the screen.</summary>
    public const float EdgeMargin = 16;

    public static readonly Color Desk = Color.Hex("#17130F");
    public static readonly Color Dark = Color.Hex("#221C17");
    public static readonly Color Raised = Color.Hex("#3A3129");
    public static readonly Color Track = Color.Hex("#4A4036");
    public static readonly Color Cream = Color.Hex("#FFF7E6");
    public static readonly Color Sand = Color.Hex("#B9AB95");
    public static readonly Color Parchment = Color.Hex("#EFE2C8");
    public static readonly Color Brown = Color.Hex("#3F2A17");

    /// <summary>For the main action, money and the selection.</summary>
    public static readonly Color Gold = Color.Hex("#E8B64C");
    public static readonly Color Stable = Color.Hex("#4FB22C");
    public static readonly Color Insurgent = Color.Hex("#DB2A4B");
    public static readonly Color Coalition = Color.Hex("#2FA8D8");
    public static readonly Color National = Color.Hex("#3E8E22");
    public static readonly Color Reputation = Color.Hex("#38D2A4");
    public static readonly Color Warning = Color.Hex("#FF8A3A");

    /// <summary>Light text and controls, for dark surfaces such as panels and the map.</summary>
    public static readonly Ink InkOnDark = new()
    {
        Text = Cream,
        Muted = Sand,
        Accent = Gold,
        Good = Color.Hex("#8CE06E"),
        Bad = Color.Hex("#FF7F94"),
        Surface = Dark,
        Raised = Raised,
        Track = Track,
        Line = Cream.WithAlpha(0.13f),
    };

    /// <summary>Dark text and controls, for light surfaces such as sheets of paper.</summary>
    public static readonly Ink InkOnPaper = new()
    {
        Text = Brown,
        Muted = Color.Hex("#7A6548"),
        Accent = Color.Hex("#9C6508"),
        Good = Color.Hex("#2B7A14"),
        Bad = Color.Hex("#BF1A3A"),
        Surface = Cream,
        Raised = Parchment,
        Track = Color.Hex("#DDCDAC"),
        Line = Brown.WithAlpha(0.16f),
    };

    /// <summary>Dark text and controls, for gold and other bright colours.</summary>
    public static readonly Ink InkOnGold = InkOnPaper with
    {
        Muted = Brown.WithAlpha(0.7f),
        Accent = Brown,
        Surface = Gold,
    };

    static Theme()
    {
        Ink.Default = InkOnDark;
    }

    /// <summary>Called when the player clicks a control, unless it is <see cref="Control.Silent"/>.</summary>
    public static Action? ClickSound
    {
        set => Control.Sound = value == null ? null : _ => value();
    }

    /// <summary>The root node of a screen. See <see cref="Order"/> for the sort orders.</summary>
    public static Canvas Canvas(int order, params IEnumerable<Node> children) => new(children) { SortOrder = order };

    /// <summary>The sort orders of the game's canvases, from back to front.</summary>
    public static class Order
    {
        public const int MapPins = -10;
        public const int Hud = 0;
        public const int Menu = 0;
        public const int Tutorial = 20;
        public const int Popup = 30;
        public const int Loading = 40;
        public const int Debug = 50;
    }
}
