/*
 * Lists the local concerns as options, with the choice of none first and the others in
 * alphabetical order. Unlike most of the sources beside it, this class declares no enum of its
 * own: it uses ZoneActionPriorityType, which is also the type of the priority_type field of
 * TechVariables. A new concern therefore needs a member there and a call here.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace com.vantorstudios.foundation.sources;

/// <summary>The local concerns that a zone action can address.</summary>
public class ZoneActionPriority : DropdownDataSource<ZoneActionPriorityType>
{
    public ZoneActionPriority()
    {
        // Without this entry, a user could not go back from a concern to none.
        AddLocalised(ZoneActionPriorityType.None, "None", "categoryicons/none");
        AddLocalised(ZoneActionPriorityType.Education, "Education", "icons/education");
        AddLocalised(ZoneActionPriorityType.Electric, "Electric", "icons/electric");
        AddLocalised(ZoneActionPriorityType.Health, "Health", "icons/health");
        AddLocalised(ZoneActionPriorityType.Highway, "Highway", "icons/highway");
        AddLocalised(ZoneActionPriorityType.Jobs, "Jobs", "icons/jobs");
        AddLocalised(ZoneActionPriorityType.Main_roads, "Main Roads", "icons/main_roads");
        AddLocalised(ZoneActionPriorityType.Minor_roads, "Minor Roads", "icons/minor_roads");
        AddLocalised(ZoneActionPriorityType.Security, "Security", "icons/security");
        AddLocalised(ZoneActionPriorityType.Telecom, "Telecom", "icons/telecom");
        AddLocalised(ZoneActionPriorityType.Water, "Water", "icons/water");
    }
}
