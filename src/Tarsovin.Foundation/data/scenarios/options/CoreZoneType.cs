namespace com.vantorstudios.foundation.sources;

/// <summary>The values of <see cref="foundation.CoreZoneType"/>, as options of a dropdown.</summary>
public class CoreZoneType : DropdownDataSource<CoreZoneType.Type>
{
    public enum Type
    {
        Rural = 0,
        Urban = 1,
        Remote = 2,
    }

    public CoreZoneType()
    {
        const string Icon = "icons/bullet";
        AddLocalised(Type.Rural, "Rural", Icon);
        AddLocalised(Type.Urban, "Urban", Icon);
        AddLocalised(Type.Remote, "Remote", Icon);
    }
}
