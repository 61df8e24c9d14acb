namespace com.vantorstudios.foundation;

/// <summary>Whether something is required, forbidden or optional, as stated in a sheet.</summary>
public enum Requirement
{
    Optional = 0,
    Yes = 1,
    No = 2,
}
