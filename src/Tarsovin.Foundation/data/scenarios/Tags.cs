/*
 * Empty classes that serve only as type arguments, as in Locale.Text<Tags.ErrorBox>(...); they are
 * not static because C# does not accept static classes as type arguments.
 */
namespace com.vantorstudios.foundation;

/// <summary>Tags that tell translators where a text is shown.</summary>
public static class Tags
{
    public sealed class Button : LocalisationTag;

    public sealed class Dropdown : LocalisationTag;

    public sealed class ErrorBox : LocalisationTag;

    public sealed class LabTitle : LocalisationTag;

    public sealed class LabDescription : LocalisationTag;

    public sealed class PopupTitle : LocalisationTag;

    public sealed class PopupDescription : LocalisationTag;

    public sealed class SpecialOutcome : LocalisationTag;
}
