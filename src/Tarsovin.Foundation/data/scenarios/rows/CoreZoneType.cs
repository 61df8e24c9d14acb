namespace com.vantorstudios.foundation;

/// <summary>How built-up a zone is.</summary>
public enum CoreZoneType
{
    Rural = 0,
    Urban = 1,
    Remote = 2,
}
