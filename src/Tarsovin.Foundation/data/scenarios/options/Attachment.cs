/*
 * Fills a dropdown with attachment types from TechVariables, registering each with a label to be
 * localised and an icon. A new type has to be added to the enum first and then registered here.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace com.vantorstudios.foundation;

/// <summary>The attachments that a scenario's initiative can give to soldiers.</summary>
public class Attachment : DropdownDataSource<AttachmentType>
{
    public Attachment()
    {
        AddLocalised(AttachmentType.None, "None", "categoryicons/none");
        AddLocalised(AttachmentType.UrbanSpecialist, "Urban Specialist", "icons/icon_urban3d");
        AddLocalised(AttachmentType.RuralSpecialist, "Rural Specialist", "icons/icon_rural3d");
        AddLocalised(AttachmentType.RemoteSpecialist, "Remote Specialist", "icons/icon_remote");
        AddLocalised(AttachmentType.Tank, "Tank", "icons/tank");
    }
}
