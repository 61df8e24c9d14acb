namespace com.vantorstudios.foundation;

/// <summary>How densely a zone is built up.</summary>
public enum CoreZoneType
{
    Rural = 0,
    Urban = 1,
    Remote = 2,
}
