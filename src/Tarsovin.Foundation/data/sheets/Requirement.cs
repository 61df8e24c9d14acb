namespace com.vantorstudios.foundation;

/// <summary>A sheet's answer to whether something is needed, ruled out, or fine either way.</summary>
public enum Requirement
{
    Optional = 0,
    Yes = 1,
    No = 2,
}
