namespace com.vantorstudios.foundation;

/// <summary>The modes of the scenario editor.</summary>
public class VariableLevelDataSource : DropdownDataSource<VariableLevel>
{
    public VariableLevelDataSource()
    {
        AddLocalised(VariableLevel.Recommended, "Recommended", "icons/recommended");
        AddLocalised(VariableLevel.Advanced, "Advanced", "icons/advanced");
    }
}
