namespace com.vantorstudios.foundation;

/// <summary>The kinds of row in the scenario editor.</summary>
public enum WidgetType
{
    Unknown = 0,
    TextInput = 1,
    ImageSelect = 2,
    Header = 3,
    SecondarySection = 4,
    ImageUpload = 5,
    LongTextInput = 6,
    Divider = 7,
    Integer = 8,
    Toggle = 9,
    Video = 10,
    Float = 11,
    DropDown = 12,
    Button = 13,

    /// <summary>A paragraph of text.</summary>
    Copy = 14,
    Scenario = 15,
    Spinner = 16,
    ButtonMenu = 17,
    MapSelect = 18,
    SubHeader = 19,
    Grid = 20,
    DividerLight = 21,
    HexGrid = 22,
    Minimap = 23,
    SingleImage = 24,

    /// <summary>A paragraph with an icon beside it.</summary>
    Contextual = 25,
    CopyDescription = 26,
}
