namespace com.vantorstudios.foundation;

/// <summary>Marks that tell translators what kind of text they are given.</summary>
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
