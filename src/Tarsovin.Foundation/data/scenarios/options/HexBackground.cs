/*
 * Builds the colour choices for an initiative's tile, each with a preview picture. The hex_style
 * field of TechVariables stores the chosen enum value, and the titles here describe the colour
 * that the member name often leaves open.
 */
namespace com.vantorstudios.foundation;

/// <summary>The background colours of an initiative's tile.</summary>
public class HexBackground : DropdownDataSource<HexBackground.Type>
{
    public enum Type
    {
        /// <summary>
        /// An initiative whose hex_style is never set has this value, since it is zero.
        /// </summary>
        StandardHex = 0,
        BlueHex = 1,
        HalfHex = 2,
        military_type = 3,
        governor_hex_blue_half = 4,
        governor_hex = 5,
        Red = 6,
        BrownHex = 7,
        GreyHex = 8,
        /// <summary>
        /// Has no option, as is also true of governor_hex_blue, so GetOption returns null for both.
        /// </summary>
        HazardHex = 9,
        OrangeHex = 10,
        PinkHex = 11,
        PurpleHex = 12,
        YellowHex = 13,
        UltramarineHex = 14,
        governor_hex_blue = 15,
    }

    public HexBackground()
    {
        AddLocalised(Type.StandardHex, "Green", "hexpreviews/hex_on3d");
        AddLocalised(Type.BlueHex, "Blue", "hexpreviews/hex_blue_on3d");
        AddLocalised(Type.HalfHex, "Green/Blue Gradient", "hexpreviews/hex_half_on3d");
        // Shows the same preview as StandardHex. Only the title and the stored value, 3 instead of
        // 0, tell the two apart.
        AddLocalised(Type.military_type, "Green 2", "hexpreviews/hex_on3d");
        AddLocalised(Type.governor_hex_blue_half, "Green/Blue", "hexpreviews/hex_governor_half_on3d");
        AddLocalised(Type.governor_hex, "Green 3", "hexpreviews/hex_governor_on3d");
        AddLocalised(Type.Red, "Red", "hexpreviews/hex_rebel_on3d");
        // Listed here to follow the order of the colours, not its number, 14.
        AddLocalised(Type.UltramarineHex, "Dark Blue", "hexpreviews/hex_ultramarine_on3d");
        AddLocalised(Type.BrownHex, "Brown", "hexpreviews/hex_brown_on3d");
        AddLocalised(Type.GreyHex, "Grey", "hexpreviews/hex_grey_on3d");
        AddLocalised(Type.OrangeHex, "Orange", "hexpreviews/hex_orange_on3d");
        AddLocalised(Type.PinkHex, "Pink", "hexpreviews/hex_pink_on3d");
        AddLocalised(Type.PurpleHex, "Purple", "hexpreviews/hex_purple_on3d");
        AddLocalised(Type.YellowHex, "Yellow", "hexpreviews/hex_yellow_on3d");
    }
}
