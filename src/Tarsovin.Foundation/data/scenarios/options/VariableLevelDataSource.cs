namespace com.vantorstudios.foundation;

/// <summary>The values of <see cref="VariableLevel"/>, as options of a dropdown.</summary>
public class VariableLevelDataSource : DropdownDataSource<VariableLevel>
{
    public VariableLevelDataSource()
    {
        AddLocalised(VariableLevel.Recommended, "Recommended", "icons/recommended");
        AddLocalised(VariableLevel.Advanced, "Advanced", "icons/advanced");
    }
}
